/*
 * Sends a request and starts a routine beside it that aborts the same call after the timeout,
 * which ReadAnswer() then turns into an empty text without an error.
 */
#include "framework/formats/HttpText.h"

#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/base/Utf8.h"
#include "engine/net/HttpClient.h"

namespace vessa {

static Routine AbortAfter(HttpCall call, float seconds)
{
  co_yield Seconds{seconds};
  // Nothing stops this routine when the answer comes first, so Abort() is called on finished calls
  // too.
  call.Abort();
}

static Result<std::string> ReadAnswer(const HttpAnswer& answer, const std::string& url)
{
  if (answer)
    return utf8::Mend(answer.body);
  if (answer.failure != HttpFailure::Aborted)
    return Result<std::string>::Failed(answer.error);
  Log::Info("HttpPost " + url + " be canceled!");
  return std::string();
}

void StaticTool::SendWebRequest(Ref<const Tracked> owner, HttpRequest request, float timeout, TextAnswer done)
{
  // Copied first, because the request is moved away before the answer needs its URL for the log.
  const std::string url = request.url;
  const HttpCall call = HttpClient::Send(
      owner, std::move(request), [url, done](const HttpAnswer& answer) { done(ReadAnswer(answer, url)); });
  AbortAfter(call, timeout).Start(owner.Get());
}

void StaticTool::Get(Ref<const Tracked> owner, const std::string& url, float timeout, TextAnswer done)
{
  SendWebRequest(std::move(owner), HttpRequest::Get(url), timeout, std::move(done));
}

void StaticTool::Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form,
                      float timeout, TextAnswer done)
{
  SendWebRequest(std::move(owner), HttpRequest::PostForm(url, form), timeout, std::move(done));
}

}  // namespace vessa
