#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/PlayerSaveData.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetPictureDataProxy.h"
#include "sample/SampleServer.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr int pictureCount = 10'000;
constexpr int allClass = 0;

bool IsMainWindowReady()
{
  const BaseWindow* const window = UIManager::Instance()->GetWindow("GameMainWindow");
  return window && window->IsShown() && !window->IsLock();
}

// Returns the seconds from the start of the game until the main window accepts touches. Each frame counts at
// least as long as a screen shows it.
double MeasureArrival(Application& app)
{
  RegisterModules();
  app.Start("Game");
  double seconds = 0;
  const auto pass = [&](auto function) {
    const auto start = std::chrono::steady_clock::now();
    function();
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    seconds += std::max<double>(passed.count(), Application::frameLength);
  };
  pass([] { GameManager::Instance(); });
  while (!IsMainWindowReady())
    pass([&] { app.Step(); });
  return seconds;
}

// The data folder of a player who has painted all 10,000 pictures that the server lists.
struct BusyPlayer {
  const LastingFolder folder;

  BusyPlayer()
  {
    Application app({.dataFolder = folder.path});
    MeasureArrival(app);
    const auto getAll = [] { return NetPictureDataProxy::Get()->GetNetPictureList(allClass); };
    // waits for the pictures that the gallery requests by itself
    app.StepUntil([&] { return getAll() != nullptr; });
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    content.Multiply(pictureCount);
    content.pageSize = pictureCount;
    HttpClient::SetTransport(
        ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
    bool isAnswered = false;
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        GameManager::Instance(), allClass, "All", [&](NetLoadResponseType, int) { isAnswered = true; });
    app.StepUntil([&] { return isAnswered; });

    PlayerSaveRecord record;
    for (const std::string& name : *getAll()) {
      record.myPictures.push_back({.picNameID = name,
                                   .picClassName = "Animals",
                                   .paintProgress = 1,
                                   .isFinished = true,
                                   .timestamp = std::to_string(1'700'000'000 - record.myPictures.size())});
      record.haveFinishedPics.push_back(name);
    }
    Files::Save("PlayerSave/user.player", ToJson(record), Files::Previous::Keep);
  }
};

void ArriveAtTheGallery(benchmark::State& state)
{
  static const BusyPlayer player;
  double busy = 0, empty = 0;
  for (auto _ : state) {
    {
      Application app({.dataFolder = player.folder.path});
      busy += MeasureArrival(app);
    }
    Application app;
    empty += MeasureArrival(app);
  }
  SetFigure(state, "seconds with 10,000 works", busy / double(state.iterations()), 1);
  SetFigure(state, "times as long as with none", busy / empty, 2);
}
BENCH(ArriveAtTheGallery, 1s);

// Measures the time from the start of the program to the first picture on the screen.
void ShowTheFirstPicture(benchmark::State& state)
{
  for (auto _ : state) {
    Application app({.drawing = Drawing::Headless});
    RegisterModules();
    app.Start("Splash");
    app.Step();
    benchmark::DoNotOptimize(app.Screenshot());
  }
}
BENCH(ShowTheFirstPicture, 500ms)->UseRealTime();

}  // namespace
