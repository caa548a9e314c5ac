#include <algorithm>

#include "bench/Bench.h"
#include "framework/events/Opening.h"
#include "net/NetConfigDataLoadHelper.h"
#include "tests/loading/ServedGame.h"

using namespace vessa;
using namespace bench;

namespace {

// Measures the longest frame in two minutes of painting while the pictures of the next day are preloaded.
// 10,000 pictures are known.
void FetchAhead(benchmark::State& state)
{
  const SampleContent ofTheDay = SampleContent::Load(&SampleContent::ReadShipped).value();
  SampleContent all = ofTheDay;
  all.Multiply(10'000);
  all.pageSize = 10'000;
  double longestFrame = 1e9;  // in milliseconds, in the best of all rounds
  for (auto _ : state) {
    state.PauseTiming();
    Application app;
    StartServedGame(app, std::make_shared<SampleServer>(all));
    bool isLoaded = false;
    const Tracked owner;
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
        &owner, 0, "All", [&](NetLoadResponseType, int) { isLoaded = true; });
    app.StepUntil([&] { return isLoaded; });
    HttpClient::SetTransport(".test",
                             std::make_shared<SampleTransport>(std::make_shared<SampleServer>(ofTheDay)));
    app.Step(1);
    state.ResumeTiming();
    UIBridge::onLoadPaintPictureFinished.Raise({});
    double longest = 0;
    for (int frame = 0; frame < 120 * 60; ++frame) {
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    longestFrame = std::min(longestFrame, longest);
  }
  SetFigure(state, "longest frame in ms", longestFrame, 1);
}
BENCH(FetchAhead, 2s)->Iterations(5);

}  // namespace
