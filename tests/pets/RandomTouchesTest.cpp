#include <cstdlib>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/RandomPlayer.h"
#include "pets/PetClothes.h"
#include "pets/PetMgr.h"
#include "tests/data/RewardDays.h"
#include "tests/play/GoHome.h"

using namespace vessa;

namespace {

const char* const windows[] = {
    "PetClothingWindow",     "PetClothingDetailWindow",     "PetSettingWindow",
    "Panel_AchievementView", "Panel_AchievementDetailView", "Panel_AchievementTipView"};

// Runs the game on the player's second day. The pet has a new hat that it hasn't put on yet.
struct Owner {
  Owner()
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    player.Wait(1);
    now += 86500;
    player.Restart();
    player.Wait(1);
    DataHelper::PlayerHandle_ClickPetBtn();
    RewardDays::Begin("mochi-at-the-easel");
    RewardDays::Finish("mochi-at-the-easel");
    PetMgr::Instance()->CheckAutoOpenPetClothingWindow();
  }

  void PlayAbout()
  {
    RandomPlayer random(player.App(), {.drag = 2, .pinch = 0, .back = 2, .pause = 1, .midnight = 1});
    for (int i = 0; i < 4; ++i) {
      if (i > 0) {
        EXPECT_EQ(WindowSamples::Open(windows[Random::Range(0, int(std::size(windows)))]), "");
      }
      if (Random::Range(0, 3) == 0)
        DebugOptions::Do("Switch pet_open_switch=A");
      random.Play(Random::Range(10, 200));
      DebugOptions::Do("Switch pet_open_switch=B");
    }
    random.LiftAll();
  }

  const LastingFolder folder;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  Player player{{.dataFolder = folder.path}, [this] { Clock::SetDeviceTime(now, 0); }};
};

}  // namespace

TEST(PetWindows, GameStillWorksAfterRandomTouches)
{
  const int owners = std::getenv("FULL_TESTS") ? 300 : 12;
  for (int seed = 1; seed <= owners && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Random::Seed(seed);
    Owner owner;
    owner.PlayAbout();
    ASSERT_TRUE(GoHome(owner.player))
        << "it ends in " << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
    EXPECT_TRUE(SeesPopUps(owner.player));
    ASSERT_TRUE(GoHome(owner.player));
    EXPECT_EQ(DataHelper::GetPetClothDataById(1001)->state, PetClothUnlockState::Unlocked);
  }
}
