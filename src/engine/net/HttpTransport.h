#pragma once

#include <atomic>
#include <memory>

#include "engine/net/HttpAnswer.h"

namespace engine {

// A request in progress. The transport updates it from any thread; HttpClient checks it in each frame.
struct HttpTransfer {
  explicit HttpTransfer(HttpRequest request) : request(std::move(request)) {}

  const HttpRequest request;
  std::atomic<bool> isUnwanted = false;    // true if HttpClient has given up and ignores the answer
  std::atomic<std::int64_t> sent = 0;      // bytes of the request's body sent so far
  std::atomic<std::int64_t> received = 0;  // bytes of the answer's body received so far
  std::atomic<std::int64_t> expected = 0;  // size of the answer's body in bytes; 0 if unknown

  // Called once by the transport, with the answer. HttpClient delivers it no earlier than "delay" seconds
  // (real time) after the start of the request.
  void Finish(HttpAnswer result, double delay = 0)
  {
    answer = std::move(result);
    arrivesAfter = delay;
    isFinished = true;
  }
  std::atomic<bool> isFinished = false;
  HttpAnswer answer;  // HttpClient reads answer and arrivesAfter only once isFinished is true
  double arrivesAfter = 0;
};

// Interface for sending requests, over the network or to a server inside this program. See
// HttpClient::SetTransport().
class HttpTransport {
public:
  virtual ~HttpTransport() = default;
  virtual bool HasNetwork(const std::string& host) = 0;
  virtual void Start(const std::shared_ptr<HttpTransfer>& transfer) = 0;
  virtual void Stop() {}  // called after isUnwanted was set for a transfer, which can then be ended
};

}  // namespace engine
