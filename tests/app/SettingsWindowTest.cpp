#include <gtest/gtest.h>

#include <cstdlib>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "app/settings/Panel_DarkSettingView.h"
#include "app/settings/Panel_GameSetting.h"
#include "app/settings/Panel_PaintHighLightSelect.h"
#include "app/storage/Panel_ClearCache_Loading.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/drawing/Styles.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Templates.h"
#include "engine/sound/Speaker.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "framework/events/Settings.h"
#include "gallery/NewGalleryWindow.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/Panel_PaintView.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using SettingType = SettingValueChangedArgs::SettingType;

// Touches an entry of the settings, and scrolls there if necessary. Returns false if the entry isn't found.
static bool TapLine(Application& app, const std::string& name)
{
  for (const float way : {0, 400, 400, 400, -1200, -400, -400}) {
    if (way != 0) {
      app.Drag({540, 900 - way / 2}, {540, 900 + way / 2}, 0.3f);
      StepFor(app, 1);
    }
    if (app.Tap(name))
      return true;
  }
  return false;
}

namespace {

struct SettingsWindow : testing::Test, Tracked {
  explicit SettingsWindow(const RunOptions& options = {}) : app(options)
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    UIManager::Instance();
    SDKManager::Instance()->GetOSVersion();  // creates the simulated phone
    UIBridge::onSettingValueChanged.Subscribe(this, &SettingsWindow::OnChanged);
    UIBridge::onPaintHighlightTextureIndexSelect.Subscribe(this, &SettingsWindow::OnHighlight);
  }
  void Show()
  {
    Panel_GameSetting::ShowView();
    Wait(0.5f);
  }
  void Wait(float seconds) { StepFor(app, seconds); }
  void Touch(const std::string& name)
  {
    ASSERT_TRUE(TapLine(app, name)) << name;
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
using HighlightWindow = SettingsWindow;
using DarkModeWindow = SettingsWindow;

}  // namespace

TEST_F(SettingsWindow, EachSwitchChangesItsSetting)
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

TEST_F(SettingsWindow, AppliesHighlightsAtOnceAndHandlesQuickTouches)
{
  Show();
  Touch("item_HighLight/btn");
  Touch("style2");
  Touch("style2");
  EXPECT_EQ(GlobalData::paintHighlightTextureIndex, -1);
  EXPECT_EQ(highlights, std::vector{-1});
  const FoldOutComp& picker = *app.Find("item_HighLight/selectComp")->Get<FoldOutComp>();
  // Quick repeated touches open and close the selection. It must end in the state of the last touch.
  const float height = picker.GetObject().GetRect().height;
  for (int touches : {1, 2, 3}) {
    const bool wasOpen = picker.IsOpen();
    for (int i = 0; i < touches; ++i) {
      app.Tap("item_HighLight/btn");
      Wait(0.1f);
    }
    Wait(0.7f);
    EXPECT_EQ(picker.isShown(), wasOpen == (touches % 2 == 0));
    EXPECT_TRUE(!picker.isShown() || picker.GetObject().GetRect().height == height);
  }
  EXPECT_TRUE(picker.isShown());
  EXPECT_TRUE(app.Find("style2/selectedObj")->IsActive());
}

TEST_F(SettingsWindow, KeepsDarkModeAfterLeavingAutomaticMode)
{
  LocalPhone::Current()->SetValue("CanUseSystemDarkMode", true);
  LocalPhone::Current()->SetValue("IsSystemDarkMode", true);
  UISkinManager::Instance()->CheckSkinSetting();
  Show();
  EXPECT_FALSE(app.Find("item_Dark")->IsActive());
  const LocalizationAgent& status = *app.Find("btn_Dark/status")->Get<LocalizationAgent>();
  EXPECT_EQ(status.GetTextKey(), "Automatic");
  Touch("btn_Dark/btn");
  const SceneObject& choice = *app.Find("btn_Dark/selectComp");
  const float reduced = choice.GetRect().height;
  Touch("item_DarkFollowSysSwitch");
  EXPECT_TRUE(UIConfigHelper::GetDarkSwitch());
  EXPECT_EQ(UISkinManager::Instance()->GetCurrentSkinType(), UISkinType::DarkMode);
  EXPECT_EQ(status.GetTextKey(), "Enabled");
  EXPECT_GT(choice.GetRect().height, reduced);
  changes.clear();
  Touch("normalBtn");
  Touch("normalBtn");
  EXPECT_EQ(changes, (std::vector{std::pair(SettingType::darkMode, false)}));
  EXPECT_EQ(UISkinManager::Instance()->GetCurrentSkinType(), UISkinType::Normal);
  EXPECT_EQ(status.GetTextKey(), "Disabled");
  Touch("item_DarkFollowSysSwitch");
  EXPECT_EQ(choice.GetRect().height, reduced);
}

TEST_F(SettingsWindow, MarksAnEntryOnlyWhenOpenedByAGuide)
{
  using Type = Panel_GameSetting::GameSettingViewType;
  for (int i = 0; i < 2; ++i) {
    Panel_GameSetting::ShowView(Type::hideColoredGuide);
    Wait(0.6f);
    const Graphic& line = *app.Find("item_HideColored/bg")->Get<Graphic>();
    EXPECT_NE(line.GetColor(), Styles::GetColor("surface"));
    UIManager::Instance()->HideWindow<Panel_GameSetting>(false);
  }
  Panel_GameSetting::ShowView();
  Wait(1.5f);
  EXPECT_EQ(app.Find("item_HideColored/bg")->Get<Graphic>()->GetColor(), Styles::GetColor("surface"));
}

TEST_F(HighlightWindow, AppliesTheChoiceWhenClosed)
{
  for (const char* second : {"style0", "style4"}) {
    Panel_PaintHighLightSelect::ShowView();
    Wait(0.6f);
    Touch("style1");
    Touch(second);
    EXPECT_TRUE(highlights.empty());
    app.SendKey("Escape");
    Wait(0.6f);
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_PaintHighLightSelect>());
  }
  EXPECT_EQ(highlights, std::vector{3});
}

TEST_F(DarkModeWindow, AppliesTheChoiceAtOnce)
{
  LocalPhone::Current()->SetValue("CanUseSystemDarkMode", true);
  Panel_DarkSettingView::ShowView();
  Wait(0.6f);
  EXPECT_FALSE(app.Tap("darkBtn"));
  Touch("item_DarkFollowSysSwitch");
  Touch("darkBtn");
  EXPECT_EQ(UISkinManager::Instance()->GetCurrentSkinType(), UISkinType::DarkMode);
  Touch("closeBtn");
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_DarkSettingView>());
}

TEST_F(SettingsWindow, HidesUnavailableEntries)
{
  Show();
  for (const char* name : {"item_Shake", "btn_AccountLogout", "btn_Dark", "btn_PrivacyPolicy"})
    EXPECT_FALSE(app.Find(name)->IsActive()) << name;
  UIManager::Instance()->HideWindow<Panel_GameSetting>(false);
  Settings::Set("privacy-page", "https://vessa.test/privacy");
  Show();
  EXPECT_TRUE(app.Find("btn_PrivacyPolicy")->IsActiveInTree());
  EXPECT_FALSE(app.Find("btn_TermsService")->IsActive());
  app.Find("btn_ClearCache")->Get<Button>()->Click();
  Wait(0.8f);
  EXPECT_TRUE(app.Tap("btn2_ok"));
  Wait(0.6f);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown<Panel_ClearCache_Loading>());
}

TEST(SettingsInTheGame, TakeEffect)
{
  Application app;
  RegisterModules();
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  const auto wait = [&](float seconds) { StepFor(app, seconds); };
  const auto touch = [&](const char* name) {
    EXPECT_TRUE(TapLine(app, name)) << name;
    wait(1.5f);
  };
  wait(2);
  const Color title = app.Find("GameMainWindow/title")->Get<Text>()->GetColor();
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  const std::string finished = gallery.GetPicNameByIndex(1);
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = finished, .isFinishPaint = true});
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = finished});
  EXPECT_TRUE(gallery.GetPictureRectTransform(finished));
  LocalPhone& phone = *LocalPhone::Current();
  phone.SetValue("hasVibrator", true);
  touch("settingsBtn");

  touch("item_HideColored");
  EXPECT_FALSE(Speaker::WhatPlays().empty());
  touch("item_Bgm");
  EXPECT_TRUE(Speaker::WhatPlays().empty());
  GameSoundHelp::PlaySound2D("finish");
  EXPECT_EQ(Speaker::WhatPlays().size(), 1u);
  wait(3);
  touch("item_Sound");
  GameSoundHelp::PlaySound2D("finish");
  EXPECT_TRUE(Speaker::WhatPlays().empty());
  touch("item_Dark");
  EXPECT_NE(app.Find("GameMainWindow/title")->Get<Text>()->GetColor(), title);
  touch("item_AutoSwitch");
  touch("item_FillAnimation");
  ASSERT_TRUE(UIConfigHelper::GetShakeSwitch());
  touch("item_Shake");
  touch("item_HighLight/btn");
  touch("style3");
  touch("closeBtn");
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_GameSetting>());
  EXPECT_FALSE(gallery.GetPictureRectTransform(finished));

  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ScreenOpeners::StartPicture("cottage", false);
  ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); }));
  wait(1);
  PaintController& picture = *PaintController::Instance();
  EXPECT_EQ(picture.GetPictureMaterial()->GetColor("_Highlight_Color1"), Styles::GetColor("patternPlain"));
  EXPECT_FALSE(PaintSetting::Get().AllowPaintTween);
  constexpr int colour = 5;
  PaintViewHost::Instance()->GetBlockPanel().SelectItemByGroupId(colour, true);
  wait(1);
  phone.RecordCalls();
  for (const RoomPtr& room : picture.GetCurrentPaintTextureData()->GetRoomGroup(colour)->rooms)
    app.Tap(picture.RoomToScreenPos(*room));
  EXPECT_TRUE(app.StepUntil([&] { return picture.GetCurrentSelectedGroupID() == -1; }, 5));
  EXPECT_TRUE(
      std::ranges::none_of(phone.TakeCalls(), [](const auto& call) { return call.method == "vibrator"; }));
}

// Texts must be complete and must not overlap. The screenshots are saved for visual checks, as settings.png
// in the folder for temporary files.
TEST(SettingsTexts, FitOnAllScreens)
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
        EXPECT_TRUE(TapLine(app, "item_HighLight/btn"));
        EXPECT_TRUE(TapLine(app, "btn_Dark/btn"));
        wait();
        sheet.Add(app.Screenshot(), language);
        for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
          ADD_FAILURE() << language << ": " << fault;
        if (language != std::string("de"))
          continue;
        Panel_PaintHighLightSelect::ShowView();
        wait();
        sheet.Add(app.Screenshot(), "highlight");
        Panel_DarkSettingView::ShowView();
        wait();
        sheet.Add(app.Screenshot(), "skin");
      }
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "settings.png"));
}
