#include <algorithm>

#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/EggDecorations.h"
#include "activities/easter/MySliderScrollRectItem.h"
#include "activities/easter/SelectionCtrl.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "devtools/WindowSamples.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// The egg decorating game with every sticker on the egg. Nothing is drawn.
struct EggGame {
  EggGame()
  {
    StartGame(app);
    const std::string window = "EasterEggGamePanel";
    WindowSamples::Open(window);
    auto& stickers = EasterEggMemoryData::GetRecord(0).stickerRecords;
    for (int i = 0; i < EggDecorations::Load()->Count(SelectType::Sticker); ++i)
      stickers.push_back({.index = i, .deltaPos = {float(i * 40 - 200), float(i * 30 - 150)}});
    app.StepUntil([&] { return UIManager::Instance()->IsWindowShown(window); });
    StepFor(app, 2);
  }
  double StepOnce()
  {
    const double start = ThreadMilliseconds();
    app.Step();
    return ThreadMilliseconds() - start;
  }

  Application app;
};

void DragSticker(benchmark::State& state)
{
  EggGame game;
  const SceneObject& window = *game.app.Find("EasterEggGamePanel");
  const MySliderScrollRectItem& sticker = *window.GetAllBelow<MySliderScrollRectItem>().back();
  double longest = 1000;  // longest frame in milliseconds, in the best of all rounds
  for (auto _ : state) {
    double frame = 0;
    const Vec2 from = PlaceOnScreen(sticker.GetObject()).Center();
    game.app.SendTouch(1, TouchPhase::Began, from);
    game.app.Step();
    for (int i = 1; i <= 120; ++i) {
      game.app.SendTouch(1, TouchPhase::Moved, from + Vec2(float(i % 60) * 4, float(i % 40) * 5));
      frame = std::max(frame, game.StepOnce());
    }
    if (!sticker.IsHeld())
      return state.SkipWithError("No sticker is held");
    game.app.SendTouch(1, TouchPhase::Ended, from);
    StepFor(game.app, 1);
    longest = std::min(longest, frame);
  }
  SetFigure(state, "ms of the longest frame", longest, 1);
}
BENCH(DragSticker, 120ms)->Iterations(5);

void DecorateEgg(benchmark::State& state)
{
  EggGame game;
  const SceneObject& window = *game.app.Find("EasterEggGamePanel");
  double longest = 1000;
  int next = 0;
  for (auto _ : state) {
    double frame = 0;
    for (const char* const kind : {"color", "emoji", "pattern"}) {
      game.app.Tap("EasterEggGamePanel/txt_unSelected_" + std::string(kind) + "/back");
      StepFor(game.app, 0.5f);
      const auto items = window.Find("ess_" + std::string(kind))->GetAllBelow<EggSelectItem>();
      const Vec2 place = PlaceOnScreen(items[next % 4]->GetObject()).Center();
      for (int i = 0; i < 40; ++i) {
        if (i < 2)
          game.app.SendTouch(1, i == 0 ? TouchPhase::Began : TouchPhase::Ended, place);
        frame = std::max(frame, game.StepOnce());
      }
    }
    ++next;
    longest = std::min(longest, frame);
  }
  SetFigure(state, "ms of the longest frame", longest, 4);
}
BENCH(DecorateEgg, 120ms)->Iterations(5);

}  // namespace
