#pragma once

#include <functional>

#include "engine/net/HttpTransport.h"

namespace engine {

// Answer of a server that is part of this program, with a simulated delay or broken connection.
struct InProcessAnswer : HttpAnswer {
  double delay = 0;            // delay in seconds of real time; infinite if the answer never arrives
  std::int64_t cutAfter = -1;  // bytes of the body after which the connection breaks; -1 if it doesn't
};

// Answers requests by calling a function on the thread pool, possibly from several threads at once. The
// answer arrives after its delay, in the next frame at the earliest.
class InProcessTransport : public HttpTransport {
public:
  using Handler = std::function<InProcessAnswer(const HttpRequest&)>;
  explicit InProcessTransport(Handler handler) : m_handler(std::make_shared<Handler>(std::move(handler))) {}

  bool HasNetwork(const std::string&) override { return true; }
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override;

private:
  std::shared_ptr<const Handler> m_handler;
};

}  // namespace engine
