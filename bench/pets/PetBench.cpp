#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/Clock.h"
#include "engine/DrawList.h"
#include "engine/Screen.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/ScreenOpeners.h"
#include "pets/PetClothes.h"
#include "pets/PetFigure.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// The game of somebody whose pet has moved in.
class PetOwner {
public:
  explicit PetOwner(bool showsPet = true)
  {
    for (int day = 0; day < 2; ++day) {
      Start(day);
      StepFor(*app, 2);
      DataHelper::PlayerHandle_ClickPetBtn();
      DataHelper::PlayerHandle_ChangePetSystemState(showsPet);
      GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
      app->RequestQuit();
      app->StepUntil([] { return Application::IsQuitting(); });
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
    Clock::SetDeviceTime(DateTime(2026, 3, 2 + day, 15 + day, 0, 0).ToUnixSeconds(), 0);
    RegisterModules();
    app->Start("Game");
    GameManager::Instance();
    app->StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  }

  const LastingFolder m_folder;
};

double TimeFrame(Application& app)
{
  const double start = ThreadMilliseconds();
  app.Step();
  return ThreadMilliseconds() - start;
}

void PetComes(benchmark::State& state)
{
  for (auto _ : state) {
    PetOwner owner;
    double longest = 0;
    for (int frame = 0; frame < 120;) {
      const double time = TimeFrame(*owner.app);
      if (!UIManager::Instance()->IsWindowShown("PetEntranceWindow"))
        continue;
      longest = std::max(longest, time);
      ++frame;
    }
    SetFigure(state, "ms, longest frame", longest, 8);
  }
}
BENCH(PetComes, 60s)->Iterations(1);

// How many frames of the resting gallery are drawn, and what a moving pet costs.
void PetInItsCorner(benchmark::State& state)
{
  for (auto _ : state) {
    PetOwner owner;
    UIManager::Instance()->HideWindow("SignWindow");
    StepFor(*owner.app, 6);
    const int frames = IsBrief() ? 10 : 3600;
    int drawn = 0;
    DrawList last;
    unsigned changes = 0;
    for (int frame = 0; frame < frames; ++frame) {
      owner.app->Step();
      DrawList list;
      screen::List(list, {1080, 1920});
      drawn += !(list == last) || changes != DrawList::CountChanges();
      changes = DrawList::CountChanges();
      last = std::move(list);
    }
    SetFigure(state, "of the frames drawn", double(drawn) / frames, 0.2);

    PetFigure& pet = *owner.app->Find("PetEntranceWindow")->GetAllBelow<PetFigure>().at(0);
    double times[2] = {};
    for (int frame = 0; frame < frames; ++frame) {
      const bool moves = frame / 10 % 2;
      if (frame % 20 == 10)
        pet.PlayAnim("congratulation", true);
      pet.SetResting(!moves);
      times[moves] += TimeFrame(*owner.app);
    }
    SetFigure(state, "ms a frame while it moves", (times[1] - times[0]) / (frames / 2), 0.1);
  }
}
BENCH(PetInItsCorner, 60s)->Iterations(1);

double OpenPicture(Application& app)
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
      PetOwner owner(showsPet);
      times[showsPet] = OpenPicture(*owner.app);
    }
    SetFigure(state, "times as long as without", times[1] / times[0], 1.05);
  }
}
BENCH(OpenPictureWithPet, 60s)->Iterations(1);

}  // namespace
