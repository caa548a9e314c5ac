#include "engine/HttpClient.h"

#include "engine/InProcessTransport.h"
#include "engine/PostToMain.h"

namespace engine {

struct HttpCall::State {
  HttpAnswer answer;
  bool isDone = false;
};

static const HttpAnswer noAnswer;

bool HttpCall::IsDone() const
{
  return !m_state || m_state->isDone;
}

float HttpCall::GetProgress() const
{
  return IsDone() ? 1 : 0;
}

const HttpAnswer& HttpCall::GetAnswer() const
{
  return m_state ? m_state->answer : noAnswer;
}

void HttpCall::Abort() {}

HttpCall HttpClient::Send(Ref<const Tracked> owner, HttpRequest, std::function<void(const HttpAnswer&)> done,
                          std::function<void(float)>)
{
  const auto state = std::make_shared<HttpCall::State>();
  PostToMain(std::move(owner), [state, done] {
    state->isDone = true;
    state->answer.failure = HttpFailure::NoNetwork;
    state->answer.error = "No Internet Connection";
    if (done)
      done(state->answer);
  });
  return HttpCall(state);
}

bool HttpClient::HasNetwork(const std::string&)
{
  return false;
}

void HttpClient::SetTransport(const std::string&, std::shared_ptr<HttpTransport>) {}
void HttpClient::Trust(const std::string&) {}
void HttpClient::SetOffline(bool) {}
int HttpClient::CountRunning()
{
  return 0;
}

void InProcessTransport::Start(const std::shared_ptr<HttpTransfer>&) {}

}  // namespace engine
