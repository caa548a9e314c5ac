#include <algorithm>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/Application.h"
#include "engine/kit/Counts.h"
#include "engine/kit/StepFor.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/RewardAniWindow.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

const std::vector<AddPropInfo> threeKinds = {
    {PropType::Hint, 2}, {PropType::VideoToken, 1}, {PropType::Bucket, 4}};

// What three kinds cost on their way to the counters, over the gallery. Nothing is drawn.
template <class Window>
void Fly(benchmark::State& state, PropChangedReason reason)
{
  Application app;
  RegisterModules();
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  StepFor(app, 5);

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
  const int objects = Counts::Now().objects;
  double flying = 0, resting = 0;
  for (auto _ : state) {
    flying += fly();
    resting += measureFrames([frames = 100]() mutable { return frames-- > 0; });
  }
  SetFigure(state, "ms more in a frame", (flying - resting) / double(state.iterations()), 0.5);
  SetFigure(state, "new objects", Counts::Now().objects - objects, 0);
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
