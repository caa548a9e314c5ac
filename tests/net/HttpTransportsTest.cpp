/*
 * Runs one request handler both inside the process and behind a real network listener, and expects
 * the HTTP client to see no difference. Echo is that handler and picks its behaviour by the path;
 * Outcome sends a request, steps the app until the call is done and flattens the answer into a
 * text that can be compared. Further tests load textures from two hosts of which the first fails,
 * and connect over TLS before and after the certificate is registered.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Codec.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "engine/pictures/Pixels.h"
#include "net/NetLoader.h"
#include "server/HttpListener.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

constexpr double neverAnswers = std::numeric_limits<double>::infinity();

// A server that returns the request as its answer. Some paths cause errors, delays or compressed answers.
InProcessAnswer Echo(const HttpRequest& request)
{
  const std::string_view path = std::string_view(request.url).substr(request.url.rfind('/'));
  InProcessAnswer answer;
  answer.status = path == "/missing" ? 404 : path == "/broken" ? 503 : 200;
  answer.headers = {{"X-Mixed-Case", std::string(FindHeader(request.headers, "x-own"))}};
  answer.body = request.method + " " + request.body;
  if (path == "/packed") {
    answer.body = Gzip::Pack(std::string(100'000, 'a'));
    answer.headers.emplace_back("content-encoding", "gzip");
  }
  // For a GET the body is "GET " with 4 bytes, so the answer breaks off one byte before its end.
  if (path == "/cut")
    answer.cutAfter = 3;
  // Assigns only the HttpAnswer part. Members not named here return to their defaults, which
  // discards the status, header and body set above.
  if (path == "/refused")
    static_cast<HttpAnswer&>(answer) = {.failure = HttpFailure::Connection};
  answer.delay = path == "/late" ? 0.05 : path == "/silent" ? neverAnswers : 0;
  return answer;
}

// Sends a request and returns the answer as one text: its status, failure and header X-Mixed-Case, the size
// of its body and the first 60 bytes.
std::string Outcome(Application& app, const std::string& host, const std::string& path, bool aborts)
{
  HttpRequest request = HttpRequest::Get(host + path);
  if (path == "/form")
    request = HttpRequest::PostForm(host + path, {{"a+b", "1&2=3"}, {"name", "Zoé"}});
  // Added after the form case, which replaces the whole request.
  request.headers.emplace_back("X-Own", "yes");
  request.timeLimit = path == "/silent" ? 1 : 0;
  HttpCall call = HttpClient::Send(nullptr, request);
  // Lets the call get under way before it may be aborted.
  app.Step();
  if (aborts)
    call.Abort();
  app.StepUntil([&] { return call.IsDone(); });
  const HttpAnswer& answer = call.GetAnswer();
  return std::to_string(answer.status) + " " + std::to_string(int(answer.failure)) + " " +
         std::string(FindHeader(answer.headers, "x-MIXED-case")) + " " + std::to_string(answer.body.size()) +
         " " + answer.body.substr(0, 60);
}

}  // namespace

TEST(HttpTransports, GiveTheSameAnswersInProcessAndOverNetwork)
{
  Application app;
  HttpClient::SetTransport(".test", std::make_shared<InProcessTransport>(&Echo));
  const HttpListener listener(&Echo);
  const std::string network = "http://" + listener.GetHost();
  const std::string here = "http://here.test";
  for (const char* const path :
       {"/plain", "/missing", "/broken", "/packed", "/cut", "/refused", "/late", "/silent", "/form"})
    EXPECT_EQ(Outcome(app, network, path, false), Outcome(app, here, path, false)) << path;
  // The path is /silent so that no answer can arrive before the abort. The expected text is status
  // 0, failure 5, an empty header between two spaces, size 0 and an empty body.
  for (const std::string& host : {here, network})
    EXPECT_EQ(Outcome(app, host, "/silent", true), "0 5  0 ") << "aborted";
  // The loop above shows only that both ways agree, so the text itself is checked here. The
  // escaped form has 29 bytes, and "POST " makes it 34.
  EXPECT_EQ(Outcome(app, network, "/form", false), "200 0 yes 34 POST a%2Bb=1%262%3D3&name=Zo%C3%A9");
  EXPECT_TRUE(Outcome(app, network, "/packed", false).starts_with("200 0 yes 100000 aaa"));
}

TEST(HttpTransports, SecondHostServesFilesIfTheFirstFails)
{
  Application app;
  SampleServer servers[] = {SampleServer(MakeContent({{"server.json", R"({"classes": []})"}})),
                            SampleServer(MakeContent({{"server.json", R"({"classes": []})"}}))};
  // The listeners are declared after the servers they refer to, so that they end first.
  const HttpListener first([&](const HttpRequest& request) { return servers[0].Answer(request); });
  const HttpListener second([&](const HttpRequest& request) { return servers[1].Answer(request); });
  Settings::Set("cdn-host", first.GetHost());
  Settings::Set("cdn-host-2", second.GetHost());

  // The damaged file arrives in full and is recognised only when it is decoded.
  const std::pair<const char*, SampleFault> faults[] = {{"refuses", {.refuses = true}},
                                                        {"fails", {.status = 500}},
                                                        {"cuts", {.cutAfter = 30}},
                                                        {"has a damaged one", {.body = "no image"}},
                                                        {"is silent", {.delay = neverAnswers}}};
  const Tracked owner;
  for (const auto& [name, fault] : faults) {
    // A name for each fault keeps a picture from an earlier round from answering in this one.
    const std::string file = std::string(name) + ".png";
    servers[0].SetFile(file, EncodePng(Pixels(40, 30)));
    servers[1].SetFile(file, EncodePng(Pixels(40, 30)));
    servers[0].AddFault(fault);
    int answers = 0;
    bool isLoaded = false;
    NetLoader::LoadTexture(NetUrl::OnCdn("/" + UrlEncode(file)), LoadPriority::Normal,
                           {&owner, [&](const NetLoadRequest& request, int, int) {
                              ++answers;
                              isLoaded = request.texture != nullptr;
                            }});
    app.StepUntil([&] { return answers > 0; }, 30);
    // One more step would expose a second callback.
    app.Step();
    EXPECT_TRUE(isLoaded) << name;
    EXPECT_EQ(answers, 1) << name;
    // The first host is asked once and not tried again before the second one takes over.
    EXPECT_EQ(servers[0].TakeLog().size(), 1u) << name;
    EXPECT_EQ(servers[1].TakeLog().size(), 1u) << name;
    servers[0].ClearFaults();
  }
}

TEST(HttpTransports, RejectServersWithUnknownCertificates)
{
  Application app;
  const HttpListener listener(&Echo, {.useTls = true});
  // Keeps the port and puts localhost in place of what stands before it.
  const std::string host = "https://localhost" + listener.GetHost().substr(listener.GetHost().find(':'));
  EXPECT_TRUE(Outcome(app, host, "/plain", false).starts_with("0 3"));
  HttpClient::Trust(listener.GetCertificate());
  // The same request now succeeds, so the certificate was the only obstacle.
  EXPECT_TRUE(Outcome(app, host, "/plain", false).starts_with("200 0 yes"));
}
