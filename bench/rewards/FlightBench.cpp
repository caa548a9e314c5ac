#include <algorithm>
#include <climits>

#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "data/DataHelper.h"
#include "engine/kit/Counts.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/RewardAniWindow.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

const std::vector<AddPropInfo> threeKinds = {
    {PropType::Hint, 2}, {PropType::VideoToken, 1}, {PropType::Bucket, 4}};

// Measures the cost of a frame while rewards of three kinds fly to their counters over the gallery. Drawing
// isn't included.
template <class Window>
void Fly(benchmark::State& state, PropChangedReason reason)
{
  Application app;
  StartGame(app);

  const auto measureFrames = [&](const std::function<bool()>& isGoingOn) {
    int frames = 0;
    const double start = ThreadMilliseconds();
    for (; isGoingOn(); ++frames)
      app.Step();
    return (ThreadMilliseconds() - start) / frames;
  };
  const auto fly = [&] {
    DataHelper::AddMultiPropCount(threeKinds, reason);
    app.Step();
    return measureFrames([] { return UIManager::Instance()->IsWindowShown<Window>(); });
  };
  fly();
  double flying = 0, resting = 0;
  // Number of objects that a flight leaves behind. The lowest number of all rounds counts, as the gallery can
  // create objects at the same time.
  int left = INT_MAX;
  for (auto _ : state) {
    const int objects = Counts::Now().objects;
    flying += fly();
    left = std::min(left, Counts::Now().objects - objects);
    resting += measureFrames([frames = 100]() mutable { return frames-- > 0; });
  }
  SetFigure(state, "ms more in a frame", (flying - resting) / double(state.iterations()), 0.5);
  SetFigure(state, "new objects", left, 0);
}

void FlyAtOnce(benchmark::State& state)
{
  Fly<RewardAniWindow>(state, PropChangedReason::CheckIn);
}
BENCH(FlyAtOnce, 10ms);

void FlyOneByOne(benchmark::State& state)
{
  Fly<CommonRewardAnimWindow>(state, PropChangedReason::DeepLinkReward);
}
BENCH(FlyOneByOne, 10ms);

}  // namespace
