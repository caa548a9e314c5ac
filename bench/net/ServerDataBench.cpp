#include <malloc.h>

#include <algorithm>

#include "bench/Bench.h"
#include "data/GlobalData.h"
#include "data/ServerConfig.h"
#include "engine/app/Application.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetDataManager.h"
#include "net/NetLoader.h"
#include "sample/SampleServer.h"

using namespace vessa;
using namespace bench;

namespace vessa {
void RegisterConfig();
void RegisterFramework();
void RegisterNet();
}  // namespace vessa

namespace {

constexpr int servedPictures = 10'000;

std::shared_ptr<SampleServer> HostServer(int pageSize)
{
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  content.Multiply(servedPictures);
  content.pageSize = pageSize;
  const auto server = std::make_shared<SampleServer>(std::move(content));
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  return server;
}

void StartServedGame(Application& app)
{
  RegisterFramework();
  RegisterConfig();
  StartUp::Fill<ServerConfig>(StartUpStep::ServerConfig);
  RegisterNet();
  StartUp::Run();
  NetDataManager::Instance()->LoadData();
  app.StepUntil([] { return NetDataManager::Instance()->IsDone(); });
}

void LoadPage(Application& app)
{
  const Tracked owner;
  bool isAnswered = false;
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
      &owner, 0, "All", [&](NetLoadResponseType, int) { isAnswered = true; });
  app.StepUntil([&] { return isAnswered; });
}

// A data folder with the records of 10,000 pictures.
struct KnownPictures {
  const LastingFolder folder;

  KnownPictures()
  {
    Application app({.dataFolder = folder.path});
    HostServer(servedPictures);
    StartServedGame(app);
    LoadPage(app);
    app.Step();
  }
};

const std::string& FolderOfKnownPictures()
{
  static const KnownPictures known;
  return known.folder.path;
}

// Receives a page of 60 pictures while 10,000 are already known.
void TakePage(benchmark::State& state)
{
  Application app({.dataFolder = FolderOfKnownPictures()});
  HostServer(60);
  StartServedGame(app);
  for (auto _ : state)
    LoadPage(app);
}
BENCH(TakePage, 3ms);

// Loads the records of all known pictures from disk in the background.
void LoadKnownPictures(benchmark::State& state)
{
  const std::string& folder = FolderOfKnownPictures();
  double longestFrame = 0, bytes = 0;
  for (auto _ : state) {
    state.PauseTiming();
    {
      Application app({.dataFolder = folder});
      HttpClient::SetOffline(true);
      RegisterFramework();
      RegisterConfig();
      StartUp::Fill<ServerConfig>(StartUpStep::ServerConfig);
      RegisterNet();
      StartUp::Run();
      const auto before = mallinfo2().uordblks;
      state.ResumeTiming();
      NetDataManager::Instance()->LoadData();
      while (!NetDataManager::Instance()->IsDone()) {
        const double start = ThreadMilliseconds();
        app.Step();
        longestFrame = std::max(longestFrame, ThreadMilliseconds() - start);
      }
      state.PauseTiming();
      bytes = double(mallinfo2().uordblks - before);
    }
    state.ResumeTiming();
  }
  SetFigure(state, "longest frame in ms", longestFrame, 10);
  SetFigure(state, "megabytes", bytes / (1 << 20), 40);
}
BENCH(LoadKnownPictures, 150ms)->UseRealTime();

// Checks whether the records of 10,000 pictures exist. None is missing, so no request is sent.
void FindMissingRecords(benchmark::State& state)
{
  Application app({.dataFolder = FolderOfKnownPictures()});
  const auto server = HostServer(60);
  StartServedGame(app);
  app.Step();
  GlobalData::OfThisRun().dataInitFinished = true;
  const auto names = *NetDataHelper::GetNetPictureList(0);
  server->TakeLog();
  double longestFrame = 0;
  for (auto _ : state) {
    double start = ThreadMilliseconds();
    PicConfigCheckLoader::TryToCheckLoadConfig(names);
    for (int i = 0; i < 15; ++i) {
      app.Step();
      longestFrame = std::max(longestFrame, ThreadMilliseconds() - start);
      start = ThreadMilliseconds();
    }
  }
  SetFigure(state, "longest frame in ms", longestFrame, 4);
  SetFigure(state, "requests", double(server->TakeLog().size()), 0);
}
BENCH(FindMissingRecords, 20ms);

NetUrl Thumbnail(int number)
{
  return NetUrl::OnCdn("/thumbnails/picture-" + std::to_string(number) + ".png");
}

// Simulates a fast scroll: requests 10,000 thumbnails and cancels all but the last hundred.
void WishAndGiveUp(benchmark::State& state)
{
  Application app;
  HostServer(60);
  const Tracked owner;
  for (auto _ : state) {
    for (int i = 0; i < servedPictures; ++i)
      NetLoader::LoadTexture(Thumbnail(i), LoadPriority::Normal,
                             {&owner, [](const NetLoadRequest&, int, int) {}});
    for (int i = 0; i < servedPictures - 100; ++i)
      NetLoader::AbortNetLoadRequest(Thumbnail(i));
    app.Step();
    state.PauseTiming();
    app.StepUntil([] { return HttpClient::CountRunning() == 0; });
    app.Step();
    state.ResumeTiming();
  }
}
BENCH(WishAndGiveUp, 20ms);

// Measures a frame while every download queue is busy.
void RunningTransfers(benchmark::State& state)
{
  Application app;
  HostServer(60)->AddFault({.delay = 1e9});
  const Tracked owner;
  using enum LoadPriority;
  for (const LoadPriority priority :
       {Normal, Independent, Independent2, Independent3, Background, Background2, Config}) {
    for (int i = 0; i < 10; ++i)
      NetLoader::Load(Thumbnail(i + 10 * int(priority)), priority,
                      {&owner, [](const NetLoadRequest&, int, int) {}});
  }
  app.Step();
  for (auto _ : state)
    app.Step(0);
}
BENCH(RunningTransfers, 1ms);

}  // namespace
