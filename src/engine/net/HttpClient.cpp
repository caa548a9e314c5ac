#include "engine/net/HttpClient.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Routine.h"
#include "engine/base/Workers.h"
#include "engine/net/CurlTransport.h"

namespace engine {

// State that all copies of an HttpCall share.
struct HttpCall::State {
  std::shared_ptr<HttpTransfer> transfer;
  std::shared_ptr<HttpTransport> transport;
  Ref<const Tracked> owner;
  bool isOwned = false;
  std::function<void(HttpAnswer&)> done;
  std::function<void(float)> progress;

  std::int64_t startFrame = Clock::FrameNumber();
  double startTime = Clock::RealTime();
  double lastPieceTime = startTime;
  std::int64_t sent = 0;
  std::int64_t received = 0;
  bool isAborted = false;
  bool isDone = false;
  HttpAnswer answer;
};

bool HttpCall::IsDone() const
{
  return !m_state || m_state->isDone;
}

static float ProgressOf(const HttpCall::State& call)
{
  const double received = double(call.received), expected = double(call.transfer->expected);
  constexpr double half = 65536;
  return float(expected > 0 ? std::min(received / expected, 1.0) : received / (received + half));
}

float HttpCall::GetProgress() const
{
  return IsDone() ? 1 : ProgressOf(*m_state);
}

const HttpAnswer& HttpCall::GetAnswer() const
{
  static const HttpAnswer none;
  return m_state && m_state->isDone ? m_state->answer : none;
}

void HttpCall::Abort()
{
  if (m_state)
    m_state->isAborted = true;
}

namespace {

// Requests and settings of HttpClient in the present run.
struct Client {
  std::vector<std::shared_ptr<HttpCall::State>> running;
  Routine watch;
  std::vector<std::pair<std::string, std::shared_ptr<HttpTransport>>> transports;
  std::shared_ptr<CurlTransport> network;
  std::string certificates;
  bool isOffline = false;
};
PerRun<Client> client;

std::shared_ptr<HttpTransport> FindTransport(const std::string& host)
{
  for (std::size_t i = client->transports.size(); i-- > 0;) {
    if (host.ends_with(client->transports[i].first))
      return client->transports[i].second;
  }
  if (!client->network)
    client->network = std::make_shared<CurlTransport>(client->certificates);
  return client->network;
}

HttpAnswer Failed(HttpFailure failure)
{
  const char* const error = failure == HttpFailure::NoNetwork ? "No Internet Connection"
                            : failure == HttpFailure::Timeout ? "Request timeout"
                                                              : "Request aborted";
  return {.failure = failure, .error = error};
}

// Calls a function of the request's sender. An exception is logged, so that it doesn't affect other requests.
template <class... Args>
void CallBack(const HttpCall::State& call, const std::function<void(Args...)>& function,
              std::type_identity_t<Args>... args)
{
  if (!function || !call.owner)
    return;
  try {
    function(args...);
  } catch (const std::exception& error) {
    Log::Error("Error in a callback for an answer from " + HostOf(call.transfer->request.url) + ": " +
               error.what());
  }
}

void Finish(HttpCall::State& call, HttpAnswer answer)
{
  if (answer.failure == HttpFailure::None && answer.status >= 400) {
    answer.failure = HttpFailure::Status;
    answer.error = "HTTP status " + std::to_string(answer.status);
  }
  call.answer = std::move(answer);
  call.isDone = true;
  CallBack(call, call.done, call.answer);
}

void GiveUp(HttpCall::State& call, HttpFailure failure)
{
  call.transfer->isUnwanted = true;
  call.transport->Stop();
  Finish(call, Failed(failure));
}

void TakeAnswer(HttpCall::State& call)
{
  const std::string host = HostOf(call.transfer->request.url);
  const bool hasFailed = call.transfer->answer.failure == HttpFailure::Connection;
  if (hasFailed && !call.transport->HasNetwork(host))
    Finish(call, Failed(HttpFailure::NoNetwork));
  else
    Finish(call, std::move(call.transfer->answer));
}

// Checks one request for progress, its answer and timeouts. Does nothing in the frame in which the request
// was sent.
void Step(HttpCall::State& call)
{
  if (call.isDone || Clock::FrameNumber() == call.startFrame)
    return;
  const double now = Clock::RealTime() + 1e-6;  // allows for rounding errors in the sum of many frame times
  if (const std::int64_t sent = call.transfer->sent; sent != call.sent) {
    call.sent = sent;
    call.lastPieceTime = now;
  }
  if (const std::int64_t received = call.transfer->received; received != call.received) {
    call.received = received;
    call.lastPieceTime = now;
    CallBack(call, call.progress, ProgressOf(call));
  }
  const HttpRequest& request = call.transfer->request;
  const auto isOver = [now](double start, double limit) { return limit > 0 && now - start > limit; };
  if (call.isAborted || (call.isOwned && !call.owner))
    GiveUp(call, HttpFailure::Aborted);
  else if (client->isOffline)
    GiveUp(call, HttpFailure::NoNetwork);
  else if (call.transfer->isFinished && now >= call.startTime + call.transfer->arrivesAfter)
    TakeAnswer(call);
  else if (isOver(call.startTime, request.timeLimit) || isOver(call.lastPieceTime, request.silenceLimit))
    GiveUp(call, HttpFailure::Timeout);
}

// Iterates by index up to the present count, since callbacks may send new requests.
void StepRequests()
{
  for (std::size_t i = 0, count = client->running.size(); i < count; ++i) {
    const auto call = client->running[i];
    Step(*call);
  }
  std::erase_if(client->running, [](const auto& call) { return call->isDone; });
}

Routine Watch()
{
  while (!client->running.empty()) {
    co_yield Frames{1};
    if (client->network && workers::AreAwaited())
      client->network->WaitForNews();
    StepRequests();
  }
}

}  // namespace

HttpCall HttpClient::Send(Ref<const Tracked> owner, HttpRequest request,
                          std::function<void(HttpAnswer&)> done, std::function<void(float)> progress)
{
  const auto call = std::make_shared<HttpCall::State>();
  call->transport = FindTransport(HostOf(request.url));
  call->transfer = std::make_shared<HttpTransfer>(std::move(request));
  call->isOwned = bool(owner);
  call->owner = std::move(owner);
  call->done = std::move(done);
  call->progress = std::move(progress);
  if (!client->isOffline)
    call->transport->Start(call->transfer);
  client->running.push_back(call);
  if (client->watch.IsDone())
    client->watch = Watch().Start();
  return HttpCall(call);
}

bool HttpClient::HasNetwork(const std::string& url)
{
  const std::string host = HostOf(url);
  return !client->isOffline && FindTransport(host)->HasNetwork(host);
}

void HttpClient::SetTransport(const std::string& hostEnding, std::shared_ptr<HttpTransport> transport)
{
  client->transports.emplace_back(hostEnding, std::move(transport));
}

void HttpClient::Trust(const std::string& certificate)
{
  client->certificates += certificate + "\n";
  client->network = nullptr;  // the next request creates a new transport, with all certificates
}

void HttpClient::SetOffline(bool offline)
{
  client->isOffline = offline;
}

int HttpClient::CountRunning()
{
  return int(client->running.size());
}

}  // namespace engine
