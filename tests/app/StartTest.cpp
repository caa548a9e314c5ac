#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "config/UIConfigHelper.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/kit/LastingFolder.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

struct StartTest : testing::Test {
  void Start(Application& app)
  {
    RegisterModules();
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); }));
  }

  const LastingFolder folder;
};

}  // namespace

TEST_F(StartTest, ANewPlayerHearsSoundAndIsNewOnlyOnce)
{
  {
    Application app({.dataFolder = folder.path});
    Start(app);
    EXPECT_TRUE(GlobalData::OfThisRun().isNewUser);
    EXPECT_TRUE(UIConfigHelper::GetSoundSwitch());
    EXPECT_TRUE(DataHelper::IsBuiltinPicData("cat"));
    EXPECT_GE(int(GlobalData::UserGroupId), 0);
    EXPECT_LE(int(GlobalData::UserGroupId), 99);
  }
  Application app({.dataFolder = folder.path});
  Start(app);
  EXPECT_FALSE(GlobalData::OfThisRun().isNewUser);
  EXPECT_EQ(GlobalData::activeDayCount, 1);
  EXPECT_EQ(GlobalData::appLaunchDailyCount, 2);
}

TEST_F(StartTest, DaysAreCounted)
{
  Application app;
  const auto check = [](int day, int active, int retention, int launches) {
    SCOPED_TRACE(day);
    GameManager::CheckActiveDay(DateTime(2026, 5, day, 12, 0, 0));
    EXPECT_EQ(GlobalData::activeDayCount, active);
    EXPECT_EQ(GlobalData::retentionDayCount, retention);
    EXPECT_EQ(GlobalData::appLaunchDailyCount, launches);
  };
  check(10, 1, 1, 1);
  check(10, 1, 1, 2);
  check(12, 2, 3, 1);
  check(9, 2, 1, 2);  // the clock was set back
}
