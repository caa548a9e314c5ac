#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <limits>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/net/HttpClient.h"
#include "engine/net/InProcessTransport.h"

using namespace engine;

namespace {

constexpr double never = std::numeric_limits<double>::infinity();

// A minimal HTTP server on a local port. It never answers "/silent". Every other answer contains the method
// and body of the request.
class EchoServer {
public:
  EchoServer()
  {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
    listen(m_socket, 50);
    m_url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    m_thread = std::thread([this] { Listen(); });
  }
  ~EchoServer()
  {
    shutdown(m_socket, SHUT_RDWR);
    m_thread.join();
    close(m_socket);
    for (const int line : m_silent)
      close(line);
  }
  const std::string& GetUrl() const { return m_url; }

private:
  void Listen()
  {
    for (int line; (line = accept(m_socket, nullptr, nullptr)) >= 0;) {
      const std::string request = ReadRequest(line);
      if (request.find(" /silent ") != request.npos) {
        m_silent.push_back(line);
        continue;
      }
      if (request.find("\r\n\r\n") == request.npos) {  // the client has closed the connection
        close(line);
        continue;
      }
      const bool isMissing = request.find(" /missing ") != request.npos;
      const std::string body =
          request.substr(0, request.find(' ')) + " " + request.substr(request.find("\r\n\r\n") + 4);
      const std::string packed = Gzip::Pack(body);
      const std::string answer =
          std::string("HTTP/1.1 ") + (isMissing ? "404 Not Found" : "200 OK") +
          "\r\nX-Echo: yes\r\nContent-Encoding: gzip\r\nConnection: close\r\nContent-Length: " +
          std::to_string(packed.size()) + "\r\n\r\n" + packed;
      send(line, answer.data(), answer.size(), MSG_NOSIGNAL);
      close(line);
    }
  }

  static std::string ReadRequest(int line)
  {
    std::string request;
    char piece[65536];
    for (ssize_t size; (size = recv(line, piece, sizeof piece, 0)) > 0;) {
      request.append(piece, size);
      const std::size_t length = request.find("Content-Length: "), end = request.find("\r\n\r\n");
      const std::size_t body = length < end ? std::atoi(request.c_str() + length + 16) : 0;
      if (end != request.npos && request.size() >= end + 4 + body)
        break;
    }
    return request;
  }

  const int m_socket = socket(AF_INET, SOCK_STREAM, 0);
  std::string m_url;
  std::vector<int> m_silent;
  std::thread m_thread;
};

InProcessAnswer Echo(const HttpRequest& request)
{
  if (request.url.ends_with("/silent"))
    return {.delay = never};
  InProcessAnswer answer;
  answer.status = request.url.ends_with("/missing") ? 404 : 200;
  answer.headers = {{"x-echo", "yes"}, {"Content-Encoding", "gzip"}};
  answer.body = Gzip::Pack(request.method + " " + request.body);
  return answer;
}

}  // namespace

TEST(Http, InProcessServerBehavesLikeARealOne)
{
  const EchoServer server;
  const std::string form = "name=a+b%26%C3%A9", long_ = std::string(300'000, 'x');
  for (const std::string& host : {std::string("https://echo.test"), server.GetUrl()}) {
    SCOPED_TRACE(host);
    Application app;
    const Tracked owner;
    HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>(Echo));
    EXPECT_TRUE(HttpClient::HasNetwork(host));

    const auto play = [&](HttpRequest request) {
      int calls = 0;
      const HttpCall call = HttpClient::Send(&owner, std::move(request), [&](const HttpAnswer&) { ++calls; });
      EXPECT_FALSE(call.IsDone());
      EXPECT_TRUE(app.StepUntil([&] { return call.IsDone(); }, 90));
      EXPECT_EQ(calls, 1);
      return call.GetAnswer();
    };
    const HttpAnswer got = play(HttpRequest::Get(host + "/a"));
    EXPECT_TRUE(got) << got.error;
    EXPECT_EQ(got.status, 200);
    EXPECT_EQ(got.body, "GET ");
    EXPECT_EQ(FindHeader(got.headers, "X-ECHO"), "yes");
    EXPECT_EQ(play(HttpRequest::PostForm(host, {{"name", "a b&\u00e9"}})).body, "POST name=a%20b%26%C3%A9");
    EXPECT_EQ(play(HttpRequest::PostJson(host, long_)).body, "POST " + long_);

    const HttpAnswer missing = play(HttpRequest::Get(host + "/missing"));
    EXPECT_EQ(missing.failure, HttpFailure::Status);
    EXPECT_EQ(missing.status, 404);

    HttpRequest small = HttpRequest::PostJson(host, long_);
    small.sizeLimit = 1000;
    EXPECT_EQ(play(small).failure, HttpFailure::Connection);

    HttpRequest limited = HttpRequest::Get(host + "/silent");
    limited.timeLimit = 2;
    const double start = Clock::RealTime();
    EXPECT_EQ(play(limited).error, "Request timeout");
    EXPECT_NEAR(Clock::RealTime() - start, 2, 0.05);
    EXPECT_EQ(HttpClient::CountRunning(), 0);

    HttpCall call = HttpClient::Send(&owner, HttpRequest::Get(host + "/silent"));
    app.Step();
    call.Abort();
    app.Step();
    EXPECT_EQ(call.GetAnswer().failure, HttpFailure::Aborted);
  }
}

TEST(Http, InProcessAnswersArriveAfterTheirDelay)
{
  Application app;
  const Tracked owner;
  const auto answer = [](const HttpRequest& request) {
    return InProcessAnswer{{.status = 200}, std::atof(request.url.c_str() + request.url.rfind('/') + 1)};
  };
  HttpClient::SetTransport("test", std::make_shared<InProcessTransport>(answer));
  std::vector<std::pair<std::string, std::int64_t>> answers;
  for (const std::string delay : {"0.05", "0", "0.0501", "0.01"}) {
    HttpClient::Send(&owner, HttpRequest::Get("http://test/" + delay),
                     [&, delay](const HttpAnswer&) { answers.emplace_back(delay, Clock::FrameNumber()); });
  }
  const std::int64_t start = Clock::FrameNumber();
  for (int i = 0; i < 10; ++i)
    app.Step();
  EXPECT_EQ(answers, (std::vector<std::pair<std::string, std::int64_t>>{
                         {"0", start + 1}, {"0.01", start + 1}, {"0.05", start + 3}, {"0.0501", start + 4}}));
}

TEST(Http, UnansweredRequestTimesOutWithoutBlockingOthers)
{
  Application app;
  const Tracked owner;
  HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>(Echo));
  int answered = 0;
  const HttpCall silent = HttpClient::Send(&owner, HttpRequest::Get("http://a.test/silent"));
  for (int i = 0; i < 20; ++i)
    HttpClient::Send(&owner, HttpRequest::Get("http://a.test/"), [&](const HttpAnswer&) { ++answered; });
  app.Step();
  EXPECT_EQ(answered, 20);
  EXPECT_EQ(HttpClient::CountRunning(), 1);
  for (int second = 0; second < 59; ++second)
    app.Step(1);
  EXPECT_FALSE(silent.IsDone());
  app.Step(1);
  EXPECT_EQ(silent.GetAnswer().failure, HttpFailure::Timeout);
}

// Lets the test decide when bytes arrive.
struct SlowTransport : HttpTransport {
  std::shared_ptr<HttpTransfer> transfer;
  bool hasNetwork = true;
  bool HasNetwork(const std::string&) override { return hasNetwork; }
  void Start(const std::shared_ptr<HttpTransfer>& started) override { transfer = started; }
};

TEST(Http, OwnerMayBeDestroyedInTheProgressCallback)
{
  Application app;
  const auto line = std::make_shared<SlowTransport>();
  HttpClient::SetTransport("test", line);
  auto owner = std::make_unique<Tracked>();
  std::vector<float> progress;
  HttpClient::Send(
      owner.get(), HttpRequest::Get("http://test/"),
      [](const HttpAnswer&) { FAIL() << "the dead were called"; },
      [&](float share) {
        progress.push_back(share);
        if (progress.size() == 2)
          owner = nullptr;
      });
  line->transfer->expected = 100;
  for (const int received : {25, 25, 50, 100}) {
    line->transfer->received = received;
    app.Step();
  }
  EXPECT_EQ(progress, (std::vector{0.25f, 0.5f}));
  EXPECT_TRUE(line->transfer->isUnwanted);
  EXPECT_EQ(HttpClient::CountRunning(), 0);
}

TEST(Http, ErrorsSayWhenThereIsNoNetwork)
{
  Application app;
  const Tracked owner;
  const auto line = std::make_shared<SlowTransport>();
  HttpClient::SetTransport("test", line);
  const auto fail = [&] {
    const HttpCall call = HttpClient::Send(&owner, HttpRequest::Get("http://test/"));
    line->transfer->Finish({.failure = HttpFailure::Connection, .error = "refused"});
    app.Step();
    return call.GetAnswer().error;
  };
  EXPECT_EQ(fail(), "refused");
  line->hasNetwork = false;
  EXPECT_EQ(fail(), "No Internet Connection");
  line->hasNetwork = true;
  HttpClient::SetOffline(true);
  EXPECT_FALSE(HttpClient::HasNetwork("http://test/"));
  EXPECT_EQ(fail(), "No Internet Connection");
}

TEST(Http, EncodesFormsAndParsesUrls)
{
  const HttpRequest parts = HttpRequest::PostMultipart("u", {{"a\"b", "1"}}, {{"file", "x.png", "\r\n--"}});
  const std::string boundary = parts.headers[0].second.substr(parts.headers[0].second.find('=') + 1);
  EXPECT_EQ(parts.body, "--" + boundary +
                            "\r\nContent-Disposition: form-data; name=\"a%22b\"\r\n\r\n1\r\n--" + boundary +
                            "\r\nContent-Disposition: form-data; name=\"file\"; filename=\"x.png\"\r\n"
                            "Content-Type: application/octet-stream\r\n\r\n\r\n--\r\n--" +
                            boundary + "--\r\n");
  for (const std::string text : {"", "a b&=+%", "\u00e9\n", "%zz"})
    EXPECT_EQ(UrlDecode(UrlEncode(text)), text);
  EXPECT_EQ(UrlDecode("a+b%2"), "a b%2");
  const std::pair<const char*, const char*> hosts[] = {{"https://API.test:80/x?y", "api.test"},
                                                       {"http://me:pass@a.test#b", "a.test"},
                                                       {"http://[::1]:80/", "::1"},
                                                       {"a.test/http://b.test", "a.test"}};
  for (const auto& [url, host] : hosts)
    EXPECT_EQ(HostOf(url), host);
}
