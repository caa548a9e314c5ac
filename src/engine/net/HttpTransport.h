#pragma once

#include <atomic>
#include <memory>

#include "engine/net/HttpAnswer.h"

namespace engine {

// A request on its way. The transport fills it from any thread; the client looks at it in each frame.
struct HttpTransfer {
  explicit HttpTransfer(HttpRequest request) : request(std::move(request)) {}

  const HttpRequest request;
  std::atomic<bool> isUnwanted = false;    // the client has given up; the answer goes nowhere
  std::atomic<std::int64_t> sent = 0;      // bytes of the request
  std::atomic<std::int64_t> received = 0;  // bytes of the answer
  std::atomic<std::int64_t> expected = 0;  // 0: the server has not told

  // Once. Where a delay is given, the answer arrives so many seconds after the start, of the engine's real
  // clock.
  void Finish(HttpAnswer result, double delay = 0)
  {
    answer = std::move(result);
    arrivesAfter = delay;
    isFinished = true;
  }
  std::atomic<bool> isFinished = false;
  HttpAnswer answer;  // this and the next belong to the client from then on
  double arrivesAfter = 0;
};

// Carries requests to those hosts that it is in charge of.
class HttpTransport {
public:
  virtual ~HttpTransport() = default;
  virtual bool HasNetwork(const std::string& host) = 0;
  virtual void Start(const std::shared_ptr<HttpTransfer>& transfer) = 0;
  virtual void Stop() {}  // some have become unwanted
};

}  // namespace engine
