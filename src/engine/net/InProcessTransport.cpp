#include "engine/net/InProcessTransport.h"

#include "engine/base/Codec.h"
#include "engine/base/Pool.h"

namespace engine {

// Turns a server's answer into what a client would receive over a network: decompressed, cut off, or refused
// as too large.
static HttpAnswer Deliver(InProcessAnswer sent, std::int64_t sizeLimit)
{
  const auto fail = [&](std::string reason) {
    return HttpAnswer{.failure = HttpFailure::Connection, .error = std::move(reason)};
  };
  if (sent.cutAfter >= 0 && sent.cutAfter < std::int64_t(sent.body.size()))
    return fail("The connection was cut");
  if (FindHeader(sent.headers, "Content-Encoding") == "gzip") {
    Decoded unpacked = Gzip::Unpack(sent.body, sizeLimit);
    if (!unpacked)
      return fail(std::move(unpacked.error));
    sent.body = std::move(unpacked.bytes);
  }
  if (std::int64_t(sent.body.size()) > sizeLimit)
    return fail("The answer is too large");
  return sent;
}

void InProcessTransport::Start(const std::shared_ptr<HttpTransfer>& transfer)
{
  Pool::Run([handler = m_handler, transfer] {
    InProcessAnswer sent;
    try {
      sent = (*handler)(transfer->request);
    } catch (const std::exception& error) {
      sent.status = 500;
      sent.body = error.what();
    }
    const double delay = sent.delay;
    transfer->Finish(Deliver(std::move(sent), transfer->request.sizeLimit), delay);
  });
}

}  // namespace engine
