#include <algorithm>

#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/Panel_ActvityFlipDetailView.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "devtools/DebugOptions.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Opens the flip card event, deals the cards and turns one. Drawing isn't included.
void DealAndTurnCards(benchmark::State& state)
{
  Application app;
  StartGame(app, DateTime(2026, 3, 2, 12, 0, 0));
  DebugOptions::Do("FlipCards");
  const auto find = [] { return FlipCardActivityProxy::Get()->GetRunningActivity(); };
  if (!app.StepUntil([&] { return find() != nullptr; }, 100))
    return state.SkipWithError("There are no flip cards");
  auto& cards = const_cast<FlipCardActivityData&>(*find());

  // Longest frames in milliseconds: while the event opens for the first time, and while playing in the best
  // round.
  double opening = 0, playing = 1000;
  const auto play = [&](float seconds) {
    double longest = 0;
    for (float time = 0; time < seconds; time += Application::frameLength) {
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    return longest;
  };
  for (auto _ : state) {
    cards.haveShowMainWindow = false;
    cards.tokenCount = 1;
    for (FlipCardActivityPicData& card : cards.containPicNameArray)
      card.haveFlip = false;
    UIManager::Instance()->PrepareWindow<Panel_ActvityFlipDetailView>(
        [&] { Panel_ActvityFlipDetailView::Enter(cards.id); });
    const double coming = play(1);
    if (!UIManager::Instance()->IsWindowShown("Panel_ActvityFlipDetailView"))
      return state.SkipWithError("The window doesn't come");
    opening = opening > 0 ? opening : coming;
    const double dealing = play(3.5f);
    const SceneObject& card = *app.Find("FlipPicItem_3");
    app.SendTouch(1, TouchPhase::Began, PlaceOnScreen(card).Center());
    app.Step();
    app.SendTouch(1, TouchPhase::Ended, PlaceOnScreen(card).Center());
    playing = std::min(playing, std::max(dealing, play(2)));
    if (!cards.containPicNameArray[2].haveFlip)
      return state.SkipWithError("The card doesn't turn");
    state.PauseTiming();
    UIManager::Instance()->HideWindow("Panel_CardView", false);
    UIManager::Instance()->HideWindow("Panel_ActvityFlipDetailView", false);
    StepFor(app, 1);
    state.ResumeTiming();
  }
  SetFigure(state, "ms of the longest frame as it opens", opening, 8);
  SetFigure(state, "ms of the longest frame of a show", playing, 2);
}
BENCH(DealAndTurnCards, 400ms)->Iterations(5);

}  // namespace
