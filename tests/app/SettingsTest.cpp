#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Modules.h"
#include "app/settings/Panel_GameSetting.h"
#include "config/UIConfigHelper.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/Application.h"
#include "engine/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "framework/events/UIBridge.h"
#include "sdk/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

using namespace vessa;
using SettingType = SettingValueChangedArgs::SettingType;

namespace {

struct SettingsTest : testing::Test, Tracked {
  explicit SettingsTest(const RunOptions& options = {}) : app(options)
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    UIManager::Instance();
    SDKManager::Instance()->GetOSVersion();  // now there is a phone
    UIBridge::onSettingValueChanged.Subscribe(this, &SettingsTest::OnChanged);
    UIBridge::onPaintHighlightTextureIndexSelect.Subscribe(this, &SettingsTest::OnHighlight);
  }
  void Show()
  {
    Panel_GameSetting::ShowView();
    Wait(0.5f);
  }
  void Wait(float seconds)
  {
    for (float passed = 0; passed < seconds; passed += Application::frameLength)
      app.Step();
  }
  void Touch(const std::string& name)
  {
    ASSERT_TRUE(app.Tap(name)) << name;
    Wait(0.6f);
  }
  void OnChanged(const SettingValueChangedArgs& args)
  {
    changes.emplace_back(args.settingType, args.switchStatus);
  }
  void OnHighlight(const PaintHighlightTextureIndexSelectArgs& args) { highlights.push_back(args.index); }

  Application app;
  std::vector<std::pair<SettingType, bool>> changes;
  std::vector<int> highlights;
};

}  // namespace

TEST_F(SettingsTest, EachLineFlipsWhatItSays)
{
  LocalPhone::Current()->SetValue("hasVibrator", true);
  Show();
  struct Line {
    const char* name;
    bool (*get)();
    SettingType type;
  };
  const Line lines[] = {
      {"item_AutoSwitch", &UIConfigHelper::GetAutoSwitchStatus, SettingType::switchColor},
      {"item_FillAnimation", &UIConfigHelper::GetFillAnimationSwitch, SettingType::fillAnimation},
      {"item_Shake", &UIConfigHelper::GetShakeSwitch, SettingType::shake},
      {"item_Sound", &UIConfigHelper::GetSoundSwitch, SettingType::soundSwitch},
      {"item_Bgm", &UIConfigHelper::GetBgmSwitch, SettingType::musicSwitch},
      {"item_Dark", &UIConfigHelper::GetDarkSwitch, SettingType::darkMode}};
  for (const auto& [name, get, type] : lines) {
    for (int i = 0; i < 2; ++i) {
      const bool before = get();
      changes.clear();
      Touch(name);
      EXPECT_EQ(get(), !before) << name;
      EXPECT_EQ(changes, (std::vector{std::pair(type, !before)})) << name;
    }
  }
  Touch("item_HideColored");
  EXPECT_TRUE(UIConfigHelper::GetHideColoredSwitch());
  EXPECT_EQ(changes.back(), std::pair(SettingType::hideColored, false)) << "what the line shows";
}

// Draws a sheet to look at, settings.png among the temporary files.
TEST(SettingsPictures, NothingIsCutOnAnyScreen)
{
  PictureSheet sheet(6, 540);
  for (const Vec2Int size : {Vec2Int{1080, 2340}, Vec2Int{1536, 2048}}) {
    for (const char* language : {"en", "de", "ja"}) {
      for (const bool dark : {false, true}) {
        Application app({.drawing = Drawing::Headless, .size = size});
        Settings::Set("language", language);
        RegisterModules();
        ASSERT_TRUE(app.Start("Game"));
        SDKManager::Instance()->GetOSVersion();
        LocalPhone::Current()->SetValue("hasVibrator", true);
        LocalPhone::Current()->SetValue("CanUseSystemDarkMode", true);
        UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
        UIConfigHelper::SetDarkSwitch(dark);
        UISkinManager::Instance()->CheckSkinSetting();
        const auto wait = [&] {
          for (int i = 0; i < 40; ++i)
            app.Step();
        };
        Panel_GameSetting::ShowView();
        wait();
        EXPECT_TRUE(app.Tap("item_HighLight/btn"));
        EXPECT_TRUE(app.Tap("btn_Dark/btn"));
        wait();
        sheet.Add(app.Screenshot(), language);
        for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
          ADD_FAILURE() << language << ": " << fault;
      }
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "settings.png"));
}
