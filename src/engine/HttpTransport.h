#pragma once

#include <atomic>
#include <memory>

#include "engine/HttpAnswer.h"

namespace engine {

// A request on its way. The transport fills it from any thread; the client reads it in each frame.
struct HttpTransfer {
  explicit HttpTransfer(HttpRequest request) : request(std::move(request)) {}

  const HttpRequest request;
  std::atomic<std::int64_t> received = 0;
  std::atomic<std::int64_t> expected = 0;  // 0: the server has not told
  std::atomic<bool> isUnwanted = false;    // the client has given up; the answer goes nowhere

  // Once. The answer may be read from then on.
  void Finish(HttpAnswer result)
  {
    answer = std::move(result);
    isFinished = true;
  }
  HttpAnswer answer;
  std::atomic<bool> isFinished = false;
};

// Carries requests to those hosts that it is in charge of.
class HttpTransport {
public:
  virtual ~HttpTransport() = default;
  virtual bool HasNetwork(const std::string& host) = 0;
  virtual void Start(const std::shared_ptr<HttpTransfer>& transfer) = 0;
  virtual void Stop(const std::shared_ptr<HttpTransfer>&) {}  // it has become unwanted
};

}  // namespace engine
