#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Clock.h"
#include "engine/drawing/Texture.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Network.h"
#include "net/NetLoader.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

constexpr double never = std::numeric_limits<double>::infinity();

class NetLoaderTest : public testing::Test {
protected:
  NetLoaderTest() : site(MakeContent({{"server.json", R"({"classes": []})"}})) {}

  // Returns a caller that records each answer as "id:index ", followed by the error message or the content of
  // the file.
  NetLoader::Caller Listen(int id = -1) { return ListenFor(site.owner, id); }
  NetLoader::Caller ListenFor(const Tracked& owner, int id)
  {
    return {&owner,
            [this](const NetLoadRequest& request, int index, int callbackID) {
              answers.push_back(std::to_string(callbackID) + ":" + std::to_string(index) + " " +
                                (request.error.empty() ? *request.bytes : request.error));
            },
            {},
            id};
  }
  std::vector<std::string> WaitForAnswers(std::size_t count, float seconds = 100)
  {
    site.app.StepUntil([&] { return answers.size() >= count; }, seconds);
    site.app.Step(1);
    return std::exchange(answers, {});
  }
  std::vector<std::string> TakeRequests()
  {
    std::vector<std::string> requests;
    for (const SampleRequest& request : site.server->TakeLog())
      requests.push_back(request.host.substr(0, 4) + request.path);
    return requests;
  }
  using Texts = std::vector<std::string>;

  Site site;
  std::vector<std::string> answers;
};

const NetUrl file = NetUrl::OnCdn("/a.txt");

}  // namespace

TEST_F(NetLoaderTest, SwitchesHostsAndGivesUpAfterSixAttempts)
{
  site.server->SetFile("a.txt", "the file");
  const std::pair<const char*, SampleFault> cases[] = {
      {"refuses", {.refuses = true}},  {"fails", {.status = 500}},  {"cuts", {.cutAfter = 3}},
      {"is silent", {.delay = never}}, {"trickles", {.delay = 12}},
  };
  for (auto [name, fault] : cases) {
    fault.host = "cdn1.vessa.test";
    site.server->AddFault(fault);
    NetLoader::Load(file, LoadPriority::Normal, Listen());
    EXPECT_EQ(WaitForAnswers(1), Texts{"-1:0 the file"}) << name;
    EXPECT_EQ(TakeRequests(), (Texts{"cdn1/a.txt", "cdn2/a.txt"})) << name;
    site.server->ClearFaults();
  }

  site.server->AddFault({.status = 500});
  NetLoader::Load(file, LoadPriority::Background, Listen());
  EXPECT_EQ(WaitForAnswers(1), Texts{"-1:0 HTTP status 500"});
  EXPECT_EQ(TakeRequests().size(), 6u);
  NetLoader::LoadWithoutRetry(file, LoadPriority::Normal, Listen());
  EXPECT_EQ(WaitForAnswers(1).size(), 1u);
  EXPECT_EQ(TakeRequests().size(), 1u);
}

TEST_F(NetLoaderTest, DoesNotRequestMissingFilesAgain)
{
  NetLoader::Load(file, LoadPriority::Normal, Listen());
  EXPECT_EQ(WaitForAnswers(1), Texts{"-1:0 HTTP status 404"});
  NetLoader::Load(file, LoadPriority::Immediate, Listen());
  EXPECT_TRUE(answers.empty()) << "nobody is called while he asks";
  EXPECT_EQ(WaitForAnswers(1), Texts{"-1:0 404 before"});
  EXPECT_EQ(TakeRequests(), Texts{"cdn1/a.txt"});
}

TEST_F(NetLoaderTest, CallersShareOneDownload)
{
  site.server->SetFile("a.txt", "the file");
  site.server->AddFault({.times = 1, .delay = never});
  auto window = std::make_unique<Tracked>();
  NetLoader::Load(file, LoadPriority::Normal, ListenFor(*window, 1));
  NetLoader::Load(file, LoadPriority::Normal, Listen(2));
  NetLoader::Load(file, LoadPriority::Normal, Listen(3));
  NetLoader::Load(file, LoadPriority::Normal, Listen(3));
  // A single abort doesn't stop a waiting download that several callers share.
  NetLoader::AbortNetLoadRequest(file);
  site.app.Step(1);
  EXPECT_TRUE(NetLoader::IsLoading(file, NetLoadType::Bytes));
  EXPECT_FALSE(NetLoader::IsLoading(file, NetLoadType::Texture));
  window = nullptr;
  EXPECT_EQ(WaitForAnswers(2), (Texts{"2:0 the file", "3:1 the file"}))
      << "the first who lives does the work";
  EXPECT_EQ(TakeRequests().size(), 2u);

  NetLoader::Load(file, LoadPriority::Normal, Listen(1));
  NetLoader::Load(file, LoadPriority::Normal, Listen(2));
  site.server->AddFault({.delay = never});
  site.app.Step();
  NetLoader::AbortNetLoadRequest(file);
  EXPECT_EQ(WaitForAnswers(2), (Texts{"1:0 Request aborted", "2:1 Request aborted"}));
  EXPECT_EQ(TakeRequests().size(), 1u);
}

TEST_F(NetLoaderTest, FormsWithDifferentValuesAreSentSeparately)
{
  const auto post = [&](const std::string& value) {
    NetLoader::Load({.url = NetUrl::Full("https://cdn1.vessa.test/form"),
                     .priority = LoadPriority::Config,
                     .formParam = HttpRequest::Fields{{"value", value}}},
                    Listen());
  };
  post("1");
  post("2");
  post("2");
  EXPECT_EQ(WaitForAnswers(3).size(), 3u);
  const auto log = site.server->TakeLog();
  ASSERT_EQ(log.size(), 2u);
  EXPECT_NE(log[0].Get("value"), log[1].Get("value"));
}

TEST_F(NetLoaderTest, StartsTheMostUrgentDownloadsFirst)
{
  site.server->AddFault({.delay = 1});
  const std::pair<const char*, LoadPriority> wishes[] = {
      {"a", LoadPriority::Normal}, {"b", LoadPriority::Normal}, {"c", LoadPriority::High},
      {"d", LoadPriority::Normal}, {"e", LoadPriority::High},   {"f", LoadPriority::Top},
      {"g", LoadPriority::Top},    {"h", LoadPriority::Normal}};
  for (const auto& [name, priority] : wishes) {
    site.server->SetFile(name, name);
    NetLoader::Load(NetUrl::OnCdn(std::string("/") + name), priority, Listen());
  }
  std::string order;
  for (const std::string& answer : WaitForAnswers(8))
    order += answer.back();
  EXPECT_EQ(order, "gfceabdh");
}

TEST_F(NetLoaderTest, DownloadsFailAfterTheirTimeout)
{
  struct Case {
    NetLoadTimeoutInfo timeout;
    double delay;
    bool arrives;
  };
  const Case cases[] = {{{10, -1}, 9, true}, {{10, -1}, 11, false}, {{-1, 3}, 4, false},
                        {{-1, 0}, 40, true}, {{0, 3}, 2, true},     {{2, -1}, never, false}};
  site.server->SetFile("a.txt", "the file");
  for (const Case& one : cases) {
    site.server->ClearFaults();
    site.server->AddFault({.delay = one.delay});
    const double start = Clock::GameTime();
    NetLoader::LoadWithoutRetry(file, LoadPriority::Immediate2, Listen(), one.timeout);
    EXPECT_EQ(WaitForAnswers(1), Texts{one.arrives ? "-1:0 the file" : "-1:0 Request aborted"});
    EXPECT_LT(Clock::GameTime() - start, one.arrives ? one.delay + 1.2 : 12.2);
  }
  // Without another timeout, a request fails after 60 seconds without data.
  NetLoader::LoadWithoutRetry(file, LoadPriority::Config, Listen());
  EXPECT_EQ(WaitForAnswers(1), Texts{"-1:0 Request timeout"});
}

// Requests with the priority Awaited, for which a player is waiting, must end within 12 seconds, even if
// other downloads are running or the same file was already requested in the background.
TEST_F(NetLoaderTest, AwaitedDownloadsSucceedOrFailWithin12Seconds)
{
  site.server->SetFile("a.txt", "the file");
  for (int i = 0; i < 12; ++i)
    NetLoader::Load(NetUrl::OnCdn("/other" + std::to_string(i)), LoadPriority::Normal, {&site.owner, {}});
  struct Case {
    const char* silentHost;
    std::optional<LoadPriority> before;
    bool arrives;
  };
  for (const Case& one : {Case{"", {}, false}, Case{"cdn1.vessa.test", {}, true},
                          Case{"", LoadPriority::Immediate, false}, Case{"", LoadPriority::Normal, false}}) {
    SCOPED_TRACE(one.silentHost + std::to_string(one.before.has_value()));
    site.server->ClearFaults();
    site.server->AddFault({.host = one.silentHost, .delay = never});
    const Tracked other;
    if (one.before)
      NetLoader::Load(file, *one.before, {&other, {}});
    site.app.Step(3);
    const double start = Clock::GameTime();
    NetLoader::Load(file, LoadPriority::Awaited, Listen());
    EXPECT_EQ(WaitForAnswers(1), Texts{one.arrives ? "-1:0 the file" : "-1:0 Request aborted"});
    EXPECT_LT(Clock::GameTime() - start, 12);
  }
}

TEST_F(NetLoaderTest, DamagedTexturesAreLoadedFromTheNextHost)
{
  site.server->SetFile("a.png", EncodePng(Pixels(3, 2)));
  site.server->AddFault({.host = "cdn1.vessa.test", .body = "no image"});
  Vec2 size;
  NetLoader::LoadTexture(
      NetUrl::OnCdn("/a.png"), LoadPriority::Normal,
      {&site.owner, [&](const NetLoadRequest& request, int, int) { size = request.texture->GetSize(); }});
  site.app.StepUntil([&] { return size.x > 0; });
  EXPECT_EQ(size, Vec2(3, 2));
  EXPECT_EQ(TakeRequests(), (Texts{"cdn1/a.png", "cdn2/a.png"}));
}

TEST_F(NetLoaderTest, DownloadsFailAtOnceWhenOffline)
{
  HttpClient::SetOffline(true);
  NetLoader::Load(file, LoadPriority::Normal, Listen());
  EXPECT_EQ(WaitForAnswers(1, 1), Texts{"-1:0 No Internet Connection"});
  EXPECT_TRUE(TakeRequests().empty());
}

TEST(Network, ReportsGoingOfflineAndOnline)
{
  struct : Tracked {
    void OnChange(const NetworkStatusChangedArgs& args) { heard.push_back(args.status); }
    std::vector<NetworkStatus> heard;
  } listener;
  Site site;
  StartGame(site.app);
  GameResponse::Network::onNetworkStatusChanged.Subscribe(&listener, &decltype(listener)::OnChange);
  for (const bool isOffline : {true, false}) {
    HttpClient::SetOffline(isOffline);
    const std::size_t before = listener.heard.size();
    site.app.StepUntil([&] { return listener.heard.size() > before; });
  }
  EXPECT_EQ(listener.heard, (std::vector{NetworkStatus::None, NetworkStatus::Normal}));
}
