#include <gtest/gtest.h>

#include "data/GamePrefs.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/NetLoad.h"
#include "net/CDNTestManager.h"
#include "net/NetLoader.h"
#include "tests/net/Site.h"

using namespace vessa;
using Names = std::vector<std::string>;

namespace {

// Downloads a file and returns the host that delivered it, or "" if the download failed.
std::string Load(Application& app, SampleServer& server)
{
  const Tracked owner;
  bool isFinished = false, isLoaded = false;
  server.TakeLog();
  NetLoader::Load(NetUrl::OnCdn("/vessa/1.0/pictures/koi.npic"), LoadPriority::High,
                  {&owner, [&](const NetLoadRequest& request, int, int) {
                     isFinished = true;
                     isLoaded = request.bytes != nullptr;
                   }});
  app.StepUntil([&] { return isFinished; }, 60);
  std::string host;
  for (const SampleRequest& request : server.TakeLog()) {
    if (isLoaded && request.path.ends_with(".npic"))
      host = request.host;
  }
  return host;
}

void SendSwitch(const std::string& hosts)
{
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"cdn_hosts", hosts}}});
}

}  // namespace

TEST(CdnHosts, FromTheServerAreKeptAfterARestart)
{
  const LastingFolder folder;
  const auto start = [](Application& app) {
    const auto server = HostServer(MakeContent());
    for (const char* const dead : {"a.cdn.test", "b.cdn.test"})
      server->AddFault({.host = dead, .refuses = true});
    server->AddFault({.path = "getGroupConfig", .status = 500});
    StartGame(app);
    return server;
  };
  {
    Application app({.dataFolder = folder.path});
    const auto server = start(app);
    EXPECT_EQ(Load(app, *server), "cdn1.vessa.test");
    SendSwitch("a.cdn.test, b.cdn.test,c.cdn.test");
    EXPECT_EQ(Load(app, *server), "c.cdn.test");
    for (const char* const nonsense :
         {"", ",,", "nonsense", "<html>", "https://a.test/b", "a.test:80", "-a.test"})
      SendSwitch(nonsense);
    EXPECT_EQ(CDNTestManager::GetHosts().size(), 3u);
  }
  Application app({.dataFolder = folder.path});
  const auto server = start(app);
  EXPECT_EQ(Load(app, *server), "c.cdn.test") << "before the server has said anything";
}
