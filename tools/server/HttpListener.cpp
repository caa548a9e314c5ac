#include "server/HttpListener.h"

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <thread>

#include "server/Certificate.h"

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;
using engine::HttpRequest;
using engine::InProcessAnswer;

class HttpListener::Server {
public:
  Server(engine::InProcessTransport::Handler handler, const Options& options);
  ~Server()
  {
    m_context.stop();
    m_thread.join();
  }

  int GetPort() const { return m_acceptor.local_endpoint().port(); }
  const std::string& GetCertificate() const { return m_certificate.certificate; }

private:
  asio::awaitable<void> Accept();
  asio::awaitable<void> ServePlain(tcp::socket socket);
  asio::awaitable<void> ServeTls(tcp::socket socket);
  template <class Stream>
  asio::awaitable<void> Serve(Stream& stream);
  template <class Stream>
  asio::awaitable<bool> Send(Stream& stream, const InProcessAnswer& answer, bool keepAlive);

  const engine::InProcessTransport::Handler m_handler;
  Certificate m_certificate;
  asio::io_context m_context;
  asio::ssl::context m_tls{asio::ssl::context::tls_server};
  tcp::acceptor m_acceptor;
  const bool m_usesTls;
  std::thread m_thread;
};

HttpListener::Server::Server(engine::InProcessTransport::Handler handler, const Options& options)
    : m_handler(std::move(handler)),
      m_acceptor(m_context, tcp::endpoint(asio::ip::address_v4::loopback(), std::uint16_t(options.port))),
      m_usesTls(options.useTls)
{
  if (m_usesTls) {
    m_certificate = Certificate::Make();
    m_tls.use_certificate(asio::buffer(m_certificate.certificate), asio::ssl::context::pem);
    m_tls.use_private_key(asio::buffer(m_certificate.key), asio::ssl::context::pem);
  }
  asio::co_spawn(m_context, Accept(), asio::detached);
  m_thread = std::thread([this] { m_context.run(); });
}

asio::awaitable<void> HttpListener::Server::Accept()
{
  for (;;) {
    tcp::socket socket = co_await m_acceptor.async_accept(use_awaitable);
    // A connection that ends early is of no interest.
    asio::co_spawn(m_context, m_usesTls ? ServeTls(std::move(socket)) : ServePlain(std::move(socket)),
                   [](std::exception_ptr) {});
  }
}

asio::awaitable<void> HttpListener::Server::ServePlain(tcp::socket socket)
{
  co_await Serve(socket);
}

asio::awaitable<void> HttpListener::Server::ServeTls(tcp::socket socket)
{
  asio::ssl::stream<tcp::socket> stream(std::move(socket), m_tls);
  co_await stream.async_handshake(asio::ssl::stream_base::server, use_awaitable);
  co_await Serve(stream);
}

static HttpRequest ToRequest(const http::request<http::string_body>& received)
{
  HttpRequest request{
      .url = "http://" + std::string(received[http::field::host]) + std::string(received.target()),
      .method = std::string(received.method_string()),
      .body = received.body()};
  for (const auto& field : received)
    request.headers.emplace_back(field.name_string(), field.value());
  return request;
}

template <class Stream>
asio::awaitable<void> HttpListener::Server::Serve(Stream& stream)
{
  boost::beast::flat_buffer buffer;
  for (bool goesOn = true; goesOn;) {
    http::request<http::string_body> received;
    co_await http::async_read(stream, buffer, received, use_awaitable);
    const InProcessAnswer answer = m_handler(ToRequest(received));
    goesOn = co_await Send(stream, answer, received.keep_alive());
  }
}

// False: the connection has to end.
template <class Stream>
asio::awaitable<bool> HttpListener::Server::Send(Stream& stream, const InProcessAnswer& answer,
                                                 bool keepAlive)
{
  if (answer.delay > 0) {
    constexpr double forever = 1e6;  // seconds
    asio::steady_timer timer(m_context,
                             std::chrono::milliseconds(std::int64_t(std::min(answer.delay, forever) * 1000)));
    co_await timer.async_wait(use_awaitable);
  }
  if (answer.status == 0)
    co_return false;
  http::response<http::string_body> response(http::status(answer.status), 11);
  for (const auto& [name, value] : answer.headers)
    response.set(name, value);
  response.body() = answer.body;
  response.keep_alive(keepAlive);
  response.prepare_payload();
  if (answer.cutAfter < 0) {
    co_await http::async_write(stream, response, use_awaitable);
    co_return keepAlive;
  }
  http::response_serializer<http::string_body> serializer(response);
  co_await http::async_write_header(stream, serializer, use_awaitable);
  co_await asio::async_write(stream, asio::buffer(answer.body, std::size_t(answer.cutAfter)), use_awaitable);
  co_return false;
}

HttpListener::HttpListener(engine::InProcessTransport::Handler handler, Options options)
    : m_server(std::make_unique<Server>(std::move(handler), options))
{
}

HttpListener::~HttpListener() = default;

std::string HttpListener::GetHost() const
{
  return "127.0.0.1:" + std::to_string(m_server->GetPort());
}

const std::string& HttpListener::GetCertificate() const
{
  return m_server->GetCertificate();
}
