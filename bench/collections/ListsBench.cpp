#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "collections/daily/NewDailyWindow.h"
#include "collections/news/NewsWindow.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Screens.h"
#include "gallery/lists/ServerListPage.h"
#include "sample/SampleServer.h"

using namespace vessa;
using namespace bench;

namespace {

// A tab of the main window whose list has the given number of entries on the server.
struct Tab {
  Tab(GameMainPanelType type, int collections, DateTime day)
  {
    SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
    while (int(content.features.size()) < collections) {
      SampleCollection copy = content.features[content.features.size() % 14];
      copy.id = "copy" + std::to_string(content.features.size());
      copy.record.Set("featureId", copy.id);
      content.features.push_back(std::move(copy));
    }
    RegisterModules();
    Clock::SetDeviceTime(day.ToUnixSeconds(), 0);
    HttpClient::SetTransport(
        ".test", std::make_shared<SampleTransport>(std::make_shared<SampleServer>(std::move(content))));
    app.Start("Game");
    GameManager::Instance();
    StepFor(app, 3);
    GameMainWindow::instance->ShowPanelAtOnce(type);
    StepFor(app, 1);
    for (ServerListPage* const candidate : app.Find("GameMainWindow")->GetAllBelow<ServerListPage>()) {
      if (candidate->GetObject().IsActiveInTree())
        page = candidate;
    }
  }

  // Scrolls quickly to the end and back while more pages arrive.
  void Fling(benchmark::State& state, int entries)
  {
    std::vector<double> frames;
    const auto fling = [&](float speed) {
      for (int frame = 0; frame < 3000; ++frame) {
        const double start = ThreadMilliseconds();
        if (frame % 20 == 0)
          page->LoadNextPage();
        page->GetScrollView().SetVelocity({0, speed});
        app.Step();
        frames.push_back(ThreadMilliseconds() - start);
      }
    };
    for (auto _ : state) {
      fling(20'000);
      fling(-20'000);
    }
    if (page->GetScrollView().GetDataCount() < entries)
      state.SkipWithError(
          ("only " + std::to_string(page->GetScrollView().GetDataCount()) + " entries").c_str());
    std::ranges::sort(frames);
    SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
    SetFigure(state, "ms, longest frame", frames.back(), 8);
  }

  // Measures how long the list takes to show another page below the given number of entries.
  void ShowNextPage(benchmark::State& state, int entries)
  {
    while (page->GetScrollView().GetDataCount() < entries) {
      page->LoadNextPage();
      app.Step();
    }
    for (auto _ : state)
      page->RefreshUIList();
  }

  Application app{{}};
  ServerListPage* page = nullptr;
};

void FlingThroughTwoThousandDays(benchmark::State& state)
{
  Tab(GameMainPanelType::Daily, 0, DateTime(2026, 11, 20)).Fling(state, 2400);
}
BENCH(FlingThroughTwoThousandDays, 30s)->Iterations(1);

void FlingThroughAThousandCollections(benchmark::State& state)
{
  Tab(GameMainPanelType::News, 1000, DateTime(2026, 11, 20)).Fling(state, 1000);
}
BENCH(FlingThroughAThousandCollections, 30s)->Iterations(1);

void PageArrivesBehindTwoThousandDays(benchmark::State& state)
{
  Tab(GameMainPanelType::Daily, 0, DateTime(2026, 11, 20)).ShowNextPage(state, 2400);
}
BENCH(PageArrivesBehindTwoThousandDays, 1ms)->Iterations(50);

void PageArrivesBehindAThousandCollections(benchmark::State& state)
{
  Tab(GameMainPanelType::News, 1000, DateTime(2026, 11, 20)).ShowNextPage(state, 1000);
}
BENCH(PageArrivesBehindAThousandCollections, 1ms)->Iterations(50);

}  // namespace
