#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

// Checks that no text is cut in the settings, sign-in and question windows. Also saves the screenshots to
// account.png in the folder for temporary files.
TEST(AccountTexts, FitOnAllScreens)
{
  PictureSheet sheet(14, 300);
  struct Screen {
    Vec2Int size;
    const char* language;
    bool isDark;
  };
  for (const Screen& screen : {Screen{{1080, 1920}, "en", false}, Screen{{1080, 2400}, "de", true},
                               Screen{{1536, 2048}, "ja", false}, Screen{{1080, 1920}, "de", false}}) {
    Application app({.drawing = Drawing::Headless, .size = screen.size});
    Settings::Set("language", screen.language);
    RegisterModules();
    ASSERT_TRUE(app.Start("Game"));
    UISkinManager::Instance()->TryChangeSkin(screen.isDark);
    for (const char* window :
         {"Panel_GameSetting", "Panel_AccountLoginChoice", "FacebookLoginGateWindow",
          "Panel_AccountLogoutTip", "Panel_LogoutConfirmTip", "Panel_NotificationSettingTip", "Panel_Comment",
          "Panel_VersionUpdate", "Panel_DataRecovery", "Panel_PrivacyPolicyTipView",
          "Panel_SamplingSurveyView"}) {
      UIManager::Instance()->ShowWindow(window);
      StepFor(app, 1);
      sheet.Add(app.Screenshot(), screen.language);
      for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
        ADD_FAILURE() << window << " " << screen.language << ": " << fault;
      if (window == std::string("Panel_SamplingSurveyView")) {
        for (const char* const touched : {"badBtnComp", "goodBtnComp", "OkBtn"}) {
          EXPECT_TRUE(app.Tap(touched));
          StepFor(app, 0.5f);
          sheet.Add(app.Screenshot(), touched);
          for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
            ADD_FAILURE() << touched << " " << screen.language << ": " << fault;
        }
      }
      UIManager::Instance()->HideWindow(window, false);
    }
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "account.png"));
}
