#include <gtest/gtest.h>

#include "app/EarlyLocalization.h"
#include "app/Modules.h"
#include "app/Panel_EnterGame.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/WindowPicture.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Text.h"
#include "paint/PaintController.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

TEST(Splash, StaysUntilTheGalleryAppears)
{
  Application app;
  RegisterModules();
  ASSERT_TRUE(app.Start("Splash"));
  app.Step();
  SceneObject* const flower = app.Find("panel/flower");
  const auto place = flower->GetWorldCorners();
  int frames = 0;
  while (!app.Find("GameMainWindow") && ++frames < 600) {
    ASSERT_TRUE(flower->IsActiveInTree());
    EXPECT_EQ(flower->GetWorldCorners(), place);
    app.Step();
  }
  EXPECT_GT(frames, 1.3f * 60);
  EXPECT_LT(frames, 2.5f * 60);
  app.Step();
  app.Step();
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  EXPECT_FALSE(UIManager::Instance()->GetWindow("Panel_PreLoading"));
  EXPECT_EQ(Panel_EnterGame::Instance(), nullptr);
  EXPECT_TRUE(PaintController::Instance());
}

TEST(Splash, IsSkippedWithoutItsAnimation)
{
  Application app;
  RegisterModules();
  Templates::SetText("scenes/Splash", R"(<object name="Splash"><object name="EnterGame">
    <object name="panel"><SkeletonGraphic data="hint"/></object>
    <object name="logic"><Panel_EnterGame panel="panel" skeletonAnimation="panel"/></object>
  </object></object>)");
  ASSERT_TRUE(app.Start("Splash"));
  EXPECT_TRUE(app.StepUntil([&] { return app.Find("GameMainWindow") != nullptr; }, 1));
}

TEST(Splash, GreetsByTheTimeOfTheDay)
{
  Application app;
  using namespace EarlyLocalization;
  const std::pair<int, const char*> hours[] = {
      {7, "midnight"},   {8, "moring"},     {11, "moring"},  {12, "noon"},    {14, "noon"},
      {15, "afternoon"}, {17, "afternoon"}, {18, "evening"}, {21, "evening"}, {22, "midnight"}};
  for (const auto& [hour, name] : hours) {
    const std::string key = GetLoadingTextKey(hour);
    EXPECT_EQ(key, "loading_text_" + std::string(name) + "_1") << hour;
    EXPECT_NE(GetText(key, SystemLanguage::English), key);
    EXPECT_NE(GetText(key, SystemLanguage::Japanese), GetText(key, SystemLanguage::English));
    EXPECT_EQ(GetText(key, SystemLanguage::Thai), GetText(key, SystemLanguage::English));
  }
  EXPECT_EQ(GetText("unknown", SystemLanguage::English), "unknown");
}

// The first splash screen appears before the server has sent its settings.
TEST(Splash, ShowsTheGreetingFromTheSecondStartOn)
{
  const LastingFolder folder;
  for (const char* const title : {"ATitle", "BTitle"}) {
    Application app({.dataFolder = folder.path});
    RegisterModules();
    ASSERT_TRUE(app.Start("Splash"));
    app.Step();
    EXPECT_TRUE(app.Find(title)->IsActiveInTree()) << title;
    EXPECT_TRUE(app.StepUntil(&ServerConfigHelper::IsReceivedConfig));
    app.RequestQuit();
    EXPECT_TRUE(app.StepUntil(&Application::IsQuitting));
  }
}

TEST(Splash, ShowsEachGreetingOnOneLine)
{
  Application app;
  RegisterModules();
  GamePrefs::SetString("splash_copy_test", "B");
  ASSERT_TRUE(app.Start("Splash"));
  SceneObject& title = *app.Find("BTitle");
  ASSERT_TRUE(app.StepUntil([&] { return title.Get<Text>()->GetAlpha() == 1; }, 1.3f));
  using enum SystemLanguage;
  for (const SystemLanguage language :
       {ChineseSimplified, ChineseTraditional, English, French, German, Indonesian, Japanese, Korean, Polish,
        Portuguese, Russian, Spanish, Turkish}) {
    for (const int hour : {8, 12, 15, 18, 22}) {
      const std::string key = EarlyLocalization::GetLoadingTextKey(hour);
      title.Get<Text>()->SetText(EarlyLocalization::GetText(key, language));
      EXPECT_EQ(CheckTexts(title), std::vector<std::string>());
    }
  }
}

TEST(Splash, CoversAWideWindow)
{
  Application app({.drawing = Drawing::Headless});
  RegisterModules();
  ASSERT_TRUE(app.Start("Splash"));
  app.Step();
  app.Step();
  const Pixels wide = WindowPicture({1200, 960});
  // the game's screen begins at x = 330; to its left and right are margins
  for (const int x : {0, 320, 340, 860, 880, 1199})
    EXPECT_GT(*wide.At(x, 480), 200) << x;
}

// No frame of the start may consist of a single colour. Some frames are saved for visual checks, as
// start-light.png and start-dark.png in the folder for temporary files.
TEST(Splash, ShowsNoBlankFrames)
{
  for (const bool dark : {false, true}) {
    Application app({.drawing = Drawing::Headless, .size = {540, 960}});
    RegisterModules();
    UIConfigHelper::SetDarkSwitch(dark);
    ASSERT_TRUE(app.Start("Splash"));
    PictureSheet strip(10, 270);
    for (int frame = 0; frame < 130; ++frame) {
      app.Step();
      const Pixels picture = app.Screenshot();
      const std::string_view bytes(reinterpret_cast<const char*>(picture.bytes.data()), picture.bytes.size());
      EXPECT_NE(bytes.substr(4), bytes.substr(0, bytes.size() - 4))
          << "one colour all over in frame " << frame;
      if (frame % 5 == 0)
        strip.Add(picture, std::to_string(frame));
    }
    EXPECT_TRUE(strip.Save(testing::TempDir() + (dark ? "start-dark.png" : "start-light.png")));
  }
}
