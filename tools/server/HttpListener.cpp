#include "server/HttpListener.h"

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/http/empty_body.hpp>
#include <boost/beast/http/parser.hpp>
#include <boost/beast/http/string_body.hpp>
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
  asio::awaitable<void> Wait(double seconds);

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
    // Errors of a connection are ignored, since clients may disconnect at any time.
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

// Parses as much of the text as possible and removes it. Returns false if the request is incomplete.
static bool Parse(std::string& text, http::request_parser<http::string_body>& parser)
{
  while (!text.empty() && !parser.is_done()) {
    boost::system::error_code error;
    text.erase(0, parser.put(asio::buffer(std::as_const(text)), error));
    if (error == http::error::need_more)
      return false;
    if (error)
      throw boost::system::system_error(error);
  }
  return parser.is_done();
}

// Returns the answer as HTTP text, or "" to close the connection without an answer.
static std::string ToText(const InProcessAnswer& answer, bool keepAlive)
{
  if (answer.status == 0)
    return "";
  http::response<http::empty_body> response(http::status(answer.status), 11);
  for (const auto& [name, value] : answer.headers)
    response.set(name, value);
  response.content_length(answer.body.size());
  response.keep_alive(keepAlive);
  std::string text =
      "HTTP/1.1 " + std::to_string(answer.status) + ' ' + std::string(response.reason()) + "\r\n";
  for (const auto& field : response)
    text += std::string(field.name_string()) + ": " + std::string(field.value()) + "\r\n";
  return text + "\r\n" + answer.body.substr(0, answer.cutAfter < 0 ? std::string::npos : answer.cutAfter);
}

// Handles the requests of one connection. Only reading and writing bytes depends on the type of the stream;
// parsing works on text, since the library's templates for whole messages would take half a minute to
// compile.
template <class Stream>
asio::awaitable<void> HttpListener::Server::Serve(Stream& stream)
{
  std::string received, answer;
  do {
    http::request_parser<http::string_body> parser;
    parser.eager(true);
    while (!Parse(received, parser)) {
      char more[16384];
      received.append(more, co_await stream.async_read_some(asio::buffer(more), use_awaitable));
    }
    const InProcessAnswer given = m_handler(ToRequest(parser.get()));
    if (given.delay > 0)
      co_await Wait(given.delay);
    answer = ToText(given, parser.get().keep_alive());
    co_await asio::async_write(stream, asio::buffer(answer), use_awaitable);
    if (given.status == 0 || given.cutAfter >= 0 || !parser.get().keep_alive())
      co_return;
  } while (true);
}

asio::awaitable<void> HttpListener::Server::Wait(double seconds)
{
  constexpr double forever = 1e6;
  asio::steady_timer timer(m_context,
                           std::chrono::milliseconds(std::int64_t(std::min(seconds, forever) * 1000)));
  co_await timer.async_wait(use_awaitable);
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
