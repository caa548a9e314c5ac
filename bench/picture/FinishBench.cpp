#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "engine/app/Application.h"
#include "framework/events/Opening.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// A running game in which pictures are painted to the end.
struct FinishGame {
  FinishGame() { StartGame(app); }
  // Returns the longest frame in milliseconds until the window has opened, and for `more` seconds after that.
  double WaitFor(const char* window, float more = 1)
  {
    double longest = 0;
    auto isThere = [&, last = ThreadMilliseconds()]() mutable {
      const double now = ThreadMilliseconds();
      longest = std::max(longest, now - std::exchange(last, now));
      return IsThere(window);
    };
    app.StepUntil([&] { return isThere(); });
    app.StepUntil([&] { return isThere() && false; }, more);
    return longest;
  }

  Application app;
};

// Measures the longest frames from the last stroke over the finish screen with its replay back to the
// gallery, then those of the picture's large view.
void FinishAPicture(benchmark::State& state)
{
  FinishGame game;
  double finish = 0, home = 0, large = 0;
  for (auto _ : state) {
    PaintPicture(game.app, "mandala");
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
