#pragma once

#include <functional>

#include "engine/net/HttpTransport.h"

namespace engine {

// An answer of a server that is part of this program, and how it arrives.
struct InProcessAnswer : HttpAnswer {
  double delay = 0;            // seconds of the real clock; infinite: it never comes
  std::int64_t cutAfter = -1;  // bytes of the body after which the connection breaks
};

// Answers from a function, which runs on the pool and may be called by several threads at once. The answer
// arrives in the frame that its delay names, at the earliest in the next.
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
