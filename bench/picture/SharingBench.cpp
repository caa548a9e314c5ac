#include <algorithm>
#include <chrono>
#include <thread>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/Application.h"
#include "engine/Files.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "picture/EndingFrameHelper.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

struct Game : Tracked {
  explicit Game(const RunOptions& options) : app(options)
  {
    RegisterModules();
    app.Start("Game");
    GameManager::Instance();
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    WaitFor("GameMainWindow");
  }
  void WaitFor(const char* window)
  {
    app.StepUntil([&] {
      const BaseWindow* const shown = UIManager::Instance()->GetWindow(window);
      return shown && shown->IsShown() && !shown->IsLock();
    });
  }
  void Finish(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    WaitFor("Panel_PaintView");
    PaintController& painting = *PaintController::Instance();
    for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
      painting.PaintRoomGroup(group->groupID, false, {});
    WaitFor("Panel_PaintFinish");
  }
  // As fast as on a screen. Returns the longest frame of the main thread.
  double PlayUntil(const std::function<bool()>& isOver)
  {
    constexpr std::chrono::microseconds frame(16667);
    double longest = 0;
    for (auto next = std::chrono::steady_clock::now() + frame; !isOver(); next += frame) {
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
      std::this_thread::sleep_until(next);
    }
    return longest;
  }

  Application app;
};

// From the touch to the file; it lasts 4.7 seconds.
void MakeAFilm(benchmark::State& state)
{
  Game game({.drawing = Drawing::Headless});
  game.app.StepUntil([] { return !EndingFrameHelper::Instance()->IsNeedLoadEndingFrame(); });
  game.Finish("mandala");
  game.app.Tap("finishPicPanel/btn");
  game.app.StepUntil([&] { return game.app.Find("btn_share")->IsActiveInTree(); }, 60);
  game.app.Tap("btn_share");
  game.WaitFor("Panel_ShareAndSaveView");
  double longest = 0;
  for (auto _ : state) {
    game.app.Tap("Panel_ShareAndSaveView/btn_video");
    longest = game.PlayUntil([] { return ScreenOpeners::IsVideoExist("mandala"); });
  }
  SetFigure(state, "ms of the longest frame", longest, 8);
}
BENCH(MakeAFilm, 4700ms)->Iterations(1)->UseRealTime();

// In twice the time that it takes to encode the image alone.
void SaveAJigsawOfEight(benchmark::State& state)
{
  Game game({});
  const std::vector<std::string> pictures{"cottage", "cat",   "cupcake", "fish",
                                          "owl",     "daisy", "koi",     "mandala"};
  for (const std::string& picture : pictures) {
    game.Finish(picture);
    game.app.SendKey("Escape");
    game.WaitFor("GameMainWindow");
  }
  Files::WaitForAll();
  double longest = 0;
  for (auto _ : state) {
    bool isDone = false;
    ScreenOpeners::ShareJigsaw(&game, pictures, false, [&](bool) { isDone = true; });
    longest = std::max(longest, game.PlayUntil([&] { return isDone; }));
  }
  SetFigure(state, "ms of the longest frame", longest, 2);
}
BENCH(SaveAJigsawOfEight, 1s)->Iterations(5)->UseRealTime();

}  // namespace
