#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/Application.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "paint/PaintController.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

struct Game {
  Game()
  {
    RegisterModules();
    app.Start("Game");
    GameManager::Instance();
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    WaitFor("GameMainWindow");
  }
  static bool IsShown(const char* window)
  {
    const BaseWindow* const shown = UIManager::Instance()->GetWindow(window);
    return shown && shown->IsShown() && !shown->IsLock();
  }
  // The longest frame until then, and for a moment after it.
  double WaitFor(const char* window, float more = 1)
  {
    double longest = 0;
    auto isThere = [&, last = ThreadMilliseconds()]() mutable {
      const double now = ThreadMilliseconds();
      longest = std::max(longest, now - std::exchange(last, now));
      return IsShown(window);
    };
    app.StepUntil([&] { return isThere(); });
    app.StepUntil([&] { return isThere() && false; }, more);
    return longest;
  }
  void Finish(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    WaitFor("Panel_PaintView");
    PaintController& painting = *PaintController::Instance();
    for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
      painting.PaintRoomGroup(group->groupID, false, {});
  }

  Application app;
};

// From the last stroke over the finish screen with its replay to the gallery, then the large view.
void FinishAPicture(benchmark::State& state)
{
  Game game;
  double finish = 0, home = 0, large = 0;
  for (auto _ : state) {
    game.Finish("mandala");
    finish = std::max(finish, game.WaitFor("Panel_PaintFinish", 5));
    game.app.SendKey("Escape");
    home = std::max(home, game.WaitFor("GameMainWindow"));
    const auto context = std::make_shared<UIWindowContextData>();
    context->Add("picName", std::string("mandala"));
    context->Add("viewType", PicViewType::MyPaint);
    UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
    large = std::max(large, game.WaitFor("Panel_PaintDetail", 3));
    game.app.SendKey("Escape");
    game.WaitFor("GameMainWindow");
  }
  SetFigure(state, "ms of the longest frame with the finish screen", finish, 8);
  SetFigure(state, "ms of the longest frame on the way home", home, 5);
  SetFigure(state, "ms of the longest frame with the large view", large, 3);
}
BENCH(FinishAPicture, 1s)->Iterations(3);

}  // namespace
