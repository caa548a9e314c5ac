#include <algorithm>

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/Panel_ActvityEasterDetailView.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "engine/drawing/DrawList.h"
#include "engine/kit/Counts.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Screen.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

constexpr char week[] = "Panel_ActvityEasterDetailView", game[] = "EasterEggGamePanel";

double Megabytes()
{
  return double(Counts::Now().textureBytes) / (1 << 20);
}

// Returns the longest frame in milliseconds, from now until one second after the window has appeared.
double MeasureLongestFrame(Application& app, const std::string& window)
{
  double longest = 0;
  for (int frames = 0; frames < 60;) {
    const double start = ThreadMilliseconds();
    app.Step();
    longest = std::max(longest, ThreadMilliseconds() - start);
    frames += UIManager::Instance()->IsWindowShown(window) ? 1 : 0;
  }
  return longest;
}

double MeasureFrameAtRest(Application& app)
{
  constexpr int frames = 300;
  DrawList list;
  const double start = ThreadMilliseconds();
  for (int i = 0; i < frames; ++i) {
    app.Step();
    list.Clear();
    screen::List(list, {1080, 1920});
  }
  return (ThreadMilliseconds() - start) / frames;
}

// Opens the Easter week on its last day, with a decorated egg in each window: first the last window, then the
// egg game on top.
void OpenEasterWeek(benchmark::State& state)
{
  for (auto _ : state) {
    Application app;
    StartGame(app, DateTime(2024, 3, 25, 12, 0, 0));
    if (!app.StepUntil([] { return NetDataHelper::GetValidEasterActivityData() != nullptr; }, 30))
      return state.SkipWithError("It isn't Easter");
    StepFor(app, 3);
    for (EasterActivityLevelData& level : NetDataHelper::GeEasterActivityData()->levelDatas) {
      const bool isLast = level.id == 4;
      level.status = isLast ? EasterActivityLevelStatus::canUnlock : EasterActivityLevelStatus::finished;
      EasterGameRecord& egg = EasterEggMemoryData::GetRecord(level.id - 1);
      egg.baseColorIndex = egg.patternIndex = egg.expressionIndex = level.id;
      for (int i = 0; i < 11; ++i)
        egg.stickerRecords.push_back({.index = i, .deltaPos = {float(i * 40 - 200), 100}});
    }
    for (const int id : {2, 3})
      NetDataHelper::GeEasterActivityData()->GetGiftInfo(id)->status = EasterActivityGiftStatus::Received;
    // Lets the gallery draw its texts, so that their textures aren't counted below.
    MeasureFrameAtRest(app);
    const double before = Megabytes();
    Panel_ActvityEasterDetailView::ShowView(Panel_ActvityEasterDetailView::EnterType::gallery);
    SetFigure(state, "ms, the week", MeasureLongestFrame(app, week), 8);
    StepFor(app, 3);
    SetFigure(state, "ms a frame, the week at rest", MeasureFrameAtRest(app), 0.5);
    const Vec2 last = PlaceOnScreen(*app.Find("EasterLevel_4/btn")).Center();
    app.SendTouch(1, TouchPhase::Began, last);
    app.Step();
    app.SendTouch(1, TouchPhase::Ended, last);
    SetFigure(state, "ms, the last window opens", MeasureLongestFrame(app, week), 8);
    StepFor(app, 6);
    app.SendKey("Escape");  // closes the present
    StepFor(app, 3);
    EasterEggMemoryData::LoadGame(0);
    SetFigure(state, "ms, the game", MeasureLongestFrame(app, game), 8);
    SetFigure(state, "MB of textures", Megabytes() - before, 64);
    app.SendKey("Escape");
    StepFor(app, 2);
    app.SendKey("Escape");
    StepFor(app, 2);
    MeasureFrameAtRest(app);
    // Some memory is still in use, since shipped textures stay cached for a while.
    SetFigure(state, "MB of textures, closed", Megabytes() - before, 30);
  }
}
BENCH(OpenEasterWeek, 10s)->Iterations(1);

}  // namespace
