/*
 * Measures what the pet costs: its first appearance, its idling and dancing in the corner of the
 * gallery, and the delay it adds to opening a picture. Every benchmark first plays two short
 * sessions in a data folder that outlasts them, then starts a third one to measure in. Times are
 * those of the main thread, and frames are prepared as draw lists without taking screenshots.
 */
#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/drawing/DrawList.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Screen.h"
#include "framework/ScreenOpeners.h"
#include "pets/PetClothes.h"
#include "pets/PetFigure.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// The game of a player who already has the pet.
class PetOwner {
public:
  explicit PetOwner(bool showsPet = true)
  {
    // Each session saves the pet's state and switches off the guide for new users, then quits. The
    // second runs 25 hours after the first by the device clock; the start after the loop uses the
    // second one's time again.
    for (int day = 0; day < 2; ++day) {
      Start(day);
      StepFor(*app, 2);
      DataHelper::PlayerHandle_ClickPetBtn();
      DataHelper::PlayerHandle_ChangePetSystemState(showsPet);
      GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
      app->RequestQuit();
      app->StepUntil([] { return Application::IsQuitting(); });
      // Destroys the old game before Start makes the next, since the assignment there would keep
      // both alive for a moment.
      app = nullptr;
    }
    Start(1);
  }

  std::unique_ptr<Application> app;

private:
  void Start(int day)
  {
    app =
        std::make_unique<Application>(RunOptions{.drawing = Drawing::Headless, .dataFolder = m_folder.path});
    // Set before the game starts, so that its start already sees this day.
    Clock::SetDeviceTime(DateTime(2026, 3, 2 + day, 15 + day, 0, 0).ToUnixSeconds(), 0);
    RegisterModules();
    app->Start("Game");
    GameManager::Instance();
    app->StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  }

  const LastingFolder m_folder;
};

// Closes the sign-in window and waits until nothing moves any more. Returns the pet in its corner, or null if
// there is none.
PetFigure* Settle(Application& app)
{
  ButtonGuide::MarkSeen("Guide_GalleryDragDownCtrl_key");
  StepFor(app, 6);
  UIManager::Instance()->HideWindow("SignWindow");
  StepFor(app, 6);
  SceneObject* const corner = app.Find("PetEntranceWindow");
  // A missing window gives an empty list, which leads to the same null result as a window without
  // a pet.
  const auto pets = corner ? corner->GetAllBelow<PetFigure>() : std::vector<PetFigure*>();
  return pets.empty() ? nullptr : pets[0];
}

// Returns the milliseconds for stepping a frame and preparing its drawing.
double TimeFrame(Application& app, DrawList& list)
{
  const double start = ThreadMilliseconds();
  app.Step();
  // The list is emptied first, so afterwards it holds this frame alone and callers can compare it
  // with another.
  list.Clear();
  screen::List(list, {1080, 1920});
  return ThreadMilliseconds() - start;
}

// Shows the pet for the first time after a start.
void PetComes(benchmark::State& state)
{
  for (auto _ : state) {
    PetOwner owner(false);
    Settle(*owner.app);
    // Switching the pet on isn't timed itself; the following 120 frames, two seconds, are.
    DataHelper::PlayerHandle_ChangePetSystemState(true);
    DrawList list;
    double longest = 0;
    for (int frame = 0; frame < 120; ++frame)
      longest = std::max(longest, TimeFrame(*owner.app, list));
    SetFigure(state, "ms, longest frame", longest, 8);
  }
}
BENCH(PetComes, 60s)->Iterations(1);

// Counts the frames drawn while the gallery is idle, and measures the cost of a moving pet.
void PetInItsCorner(benchmark::State& state)
{
  for (auto _ : state) {
    PetOwner owner;
    PetFigure& pet = *Settle(*owner.app);
    const int frames = IsBrief() ? 20 : 7200;
    int drawn = 0;
    DrawList last, list;
    for (int frame = 0; frame < frames; ++frame) {
      TimeFrame(*owner.app, list);
      // A frame counts as drawn if its list differs from the previous one. The first is compared
      // with an empty list. With 7,200 frames, the budget of 0.2 allows 1,440 changes.
      drawn += !(list == last);
      std::swap(list, last);
    }
    SetFigure(state, "of the frames drawn", double(drawn) / frames, 0.2);

    double times[2] = {};
    // The dance comes first because the other pass switches the pet off. The bool is the index:
    // times[1] is with the dancing pet, times[0] without a pet, and their difference is the pet's
    // share.
    for (const bool dances : {true, false}) {
      if (dances)
        pet.PlayAnim("congratulation", true);
      else
        DataHelper::PlayerHandle_ChangePetSystemState(false);
      for (int frame = 0; frame < frames / 4; ++frame)
        times[dances] += TimeFrame(*owner.app, list);
    }
    SetFigure(state, "ms a frame of a dancing pet", (times[1] - times[0]) / (frames / 4), 0.1);
  }
}
BENCH(PetInItsCorner, 60s)->Iterations(1);

// Returns the shortest of eight openings, or of one in a brief run. Escape leads back to the
// gallery after each, so every round starts from the same window.
double MeasureOpening(Application& app)
{
  double best = 1e9;
  for (int round = 0; round < (IsBrief() ? 1 : 8); ++round) {
    StepFor(app, 3);
    const double start = ThreadMilliseconds();
    ScreenOpeners::StartPicture("cottage", false);
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); });
    best = std::min(best, ThreadMilliseconds() - start);
    StepFor(app, 2);
    app.SendKey("Escape");
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  }
  return best;
}

void OpenPictureWithPet(benchmark::State& state)
{
  for (auto _ : state) {
    double times[2];
    for (const bool showsPet : {false, true}) {
      // Lives for one pass only, so the two games never run side by side.
      PetOwner owner(showsPet);
      times[showsPet] = MeasureOpening(*owner.app);
    }
    SetFigure(state, "times as long as without", times[1] / times[0], 1.05);
  }
}
BENCH(OpenPictureWithPet, 60s)->Iterations(1);

}  // namespace
