#include <algorithm>

#include "bench/Bench.h"
#include "framework/events/UIBridge.h"
#include "net/NetConfigDataLoadHelper.h"
#include "tests/data/ServedGame.h"

using namespace vessa;
using namespace bench;

namespace {

// Two minutes of painting in front of 10,000 known pictures, while the next day is fetched.
void FetchAhead(benchmark::State& state)
{
  SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  content.Multiply(10'000);
  content.pageSize = 10'000;
  double longestFrame = 0;
  for (auto _ : state) {
    state.PauseTiming();
    Application app;
    StartServedGame(app, std::make_shared<SampleServer>(content));
    bool isLoaded = false;
    const Tracked owner;
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        &owner, 0, "All", [&](NetLoadResponseType, int) { isLoaded = true; });
    app.StepUntil([&] { return isLoaded; });
    content.pageSize = 24;
    HttpClient::SetTransport(".test",
                             std::make_shared<SampleTransport>(std::make_shared<SampleServer>(content)));
    app.Step(1);
    state.ResumeTiming();
    UIBridge::onLoadPaintPictureFinished.Raise({});
    for (int frame = 0; frame < 120 * 60; ++frame) {
      const double start = ThreadMilliseconds();
      app.Step();
      longestFrame = std::max(longestFrame, ThreadMilliseconds() - start);
    }
  }
  SetFigure(state, "longest frame in ms", longestFrame, 1);
}
BENCH(FetchAhead, 2s);

}  // namespace
