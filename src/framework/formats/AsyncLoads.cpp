/*
 * Sends web requests and hands the outcome to the callback as a plain value, so a caller sees a
 * failure only as an empty text or a null texture. Requests with a time limit go through
 * StaticTool, which also ends them. The others go straight to HttpClient, and their HttpCall is
 * returned so that the caller can abort them.
 */
#include "framework/formats/AsyncLoads.h"

#include "engine/base/Pool.h"
#include "engine/base/Utf8.h"
#include "engine/drawing/Texture.h"
#include "engine/net/HttpClient.h"
#include "engine/pictures/Pixels.h"

namespace vessa {

static constexpr float postTimeout = 5;

// Drops the error, so the callback can't tell a failed request from an empty answer.
static StaticTool::TextAnswer PassText(std::function<void(std::string)> callback)
{
  return [callback = std::move(callback)](const Result<std::string>& text) { callback(text.value_or("")); };
}

void AsyncTaskHelper::LoadWeb_Get(Ref<const Tracked> owner, const std::string& url,
                                  std::function<void(std::string)> callback, float timeout)
{
  StaticTool::Get(std::move(owner), url, timeout, PassText(std::move(callback)));
}

void AsyncTaskHelper::LoadWeb_Post(Ref<const Tracked> owner, const std::string& url,
                                   const HttpRequest::Fields& form, std::function<void(std::string)> callback)
{
  StaticTool::Post(std::move(owner), url, form, postTimeout, PassText(std::move(callback)));
}

HttpCall AsyncTaskHelper::LoadWeb_Get(Ref<const Tracked> owner, const std::string& url,
                                      std::function<void(std::string)> callback)
{
  return HttpClient::Send(std::move(owner), HttpRequest::Get(url), [callback](const HttpAnswer& answer) {
    callback(answer ? utf8::Mend(answer.body) : "");
  });
}

HttpCall AsyncTaskHelper::LoadWebPicture(Ref<const Tracked> owner, const std::string& url,
                                         std::function<void(std::shared_ptr<Texture>)> callback)
{
  // The owner is copied, not moved, because the decoding job needs it again once the answer is
  // there.
  return HttpClient::Send(owner, HttpRequest::Get(url), [owner, callback](const HttpAnswer& answer) {
    Pool::Run(
        owner, [file = answer ? answer.body : ""] { return DecodeImage(file); },
        [callback](std::optional<Pixels> pixels) {
          callback(pixels ? std::make_shared<Texture>(std::move(*pixels)) : nullptr);
        });
  });
}

}  // namespace vessa
