/*
 * Checks the switches of the settings screen, their defaults and the conditions that override
 * them, and the device level from which one default follows. Most switches share a table of key,
 * getter, setter and default, and one loop flips them. The tests after it change what the phone
 * can do or the stored device level before they read a switch. The last test needs no running
 * application, because it computes levels from plain arguments.
 */
#include <gtest/gtest.h>

#include "data/GamePrefs.h"
#include "data/UIConfigHelper.h"
#include "engine/app/Application.h"
#include "phone/LocalPhone.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

using namespace vessa;
using namespace UIConfigHelper;

namespace {

class UIConfigHelperTest : public testing::Test {
protected:
  // The member app is constructed before this body runs, so the application already exists here.
  UIConfigHelperTest() { SDKManager::Instance(); }

  Application app;
};

TEST_F(UIConfigHelperTest, SwitchesHaveDefaultsAndKeepTheirValues)
{
  const std::tuple<const char*, bool (*)(), void (*)(bool), bool> switches[] = {
      {"Switched", GetAutoSwitchStatus, SetAutoSwitchStatus, true},
      {"Filled", GetHideColoredSwitch, SetHideColoredSwitch, false},
      {"ShowPetAnimSwitchKey", GetPetShowAnimSwitch, SetPetShowAnimSwitch, true},
      {"ShowPetBubbleSwitchKey", GetPetBubbleSwitch, SetPetBubbleSwitch, true},
      {"IsShowWatermarkByVip", GetVipRemoveWatermarkSwitch, SetVipRemoveWatermarkSwitch, true},
      {"PlaySoundStatus", GetSoundSwitch, SetSoundSwitch, false},
      {"PlayGgmStatus", GetBgmSwitch, SetBgmSwitch, false},
      {"DarkModeSettingStatus", GetDarkSwitch, SetDarkSwitch, false},
      {"ActivityFilpBGMStatus", GetActivityFilpBGMSwitch, SetActivityFilpBGMSwitch, true},
  };
  for (const auto& [key, get, set, isOnByDefault] : switches) {
    // The default has to be read before the setter stores a value for the key.
    EXPECT_EQ(get(), isOnByDefault) << key;
    set(!isOnByDefault);
    EXPECT_EQ(get(), !isOnByDefault) << key;
    // The fallback is the opposite of the expected value, so a switch stored under another key
    // would fail here.
    EXPECT_EQ(GamePrefs::GetBool(key, isOnByDefault), !isOnByDefault) << key;
  }
  // Unlike the switches in the table, this one stays off even after it was turned on.
  SetMiniMapSwitch(true);
  EXPECT_FALSE(GetMiniMapSwitch());
}

TEST_F(UIConfigHelperTest, SwitchesAreOffIfThePhoneLacksTheFeature)
{
  LocalPhone& phone = *LocalPhone::Current();
  // The shake switch is turned on in both rounds, but it reads as off while the phone has no
  // vibrator. Following the system's dark mode needs no setter here: it is on as soon as the phone
  // supports it.
  for (const bool canDo : {false, true}) {
    phone.SetValue("hasVibrator", canDo);
    phone.SetValue("CanUseSystemDarkMode", canDo);
    SetShakeSwitch(true);
    EXPECT_EQ(GetShakeSwitch(), canDo);
    EXPECT_EQ(GetDarkIsFollowSystemSwitch(), canDo);
  }
}

TEST_F(UIConfigHelperTest, FillAnimationIsOffByDefaultOnSlowPhones)
{
  // Level 1 makes the default off. A choice by the player outweighs that default, so the switch
  // can still be turned on.
  GamePrefs::SetInt("_deviceLevel_", 1);
  EXPECT_FALSE(GetFillAnimationSwitch());
  SetFillAnimationSwitch(true);
  EXPECT_TRUE(GetFillAnimationSwitch());
}

TEST(DeviceLevel, DependsOnTheGraphicsChipOrMemory)
{
  // A recognised chip decides regardless of memory: Adreno 640 gets level 3 with 1000 MB, while
  // Apple A9 stays at 1 with 9000. For llvmpipe the memory decides: up to 3096 gives 1, up to 4096
  // gives 2 and more gives 3.
  const std::tuple<const char*, const char*, int, int> cases[] = {{"Qualcomm", "Adreno (TM) 640", 1000, 3},
                                                                  {"Qualcomm", "Adreno (TM) 618", 9000, 2},
                                                                  {"Qualcomm", "Adreno (TM) 405", 3096, 1},
                                                                  {"Apple", "Apple A11 GPU", 9000, 2},
                                                                  {"Apple", "Apple A9 GPU", 9000, 1},
                                                                  {"ARM", "Mali-G72", 9000, 2},
                                                                  {"Mesa", "llvmpipe", 3096, 1},
                                                                  {"Mesa", "llvmpipe", 3097, 2},
                                                                  {"Mesa", "llvmpipe", 4096, 2},
                                                                  {"Mesa", "llvmpipe", 4097, 3}};
  for (const auto& [vendor, chip, megabytes, level] : cases)
    EXPECT_EQ(GameUtil::ComputeDeviceLevel(vendor, chip, megabytes), level) << chip << " " << megabytes;
}

}  // namespace
