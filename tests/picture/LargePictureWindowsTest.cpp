/*
 * Leads one game per look through the finish screen, the replay and the large views of a finished
 * and a begun picture. At each stop, "take" adds a screenshot to the common sheet and checks the
 * texts of the top window. The stops build on each other: the pictures painted first are the ones
 * opened later from the main window.
 */
#include "data/DataHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "tests/picture/PictureRun.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

// Checks the texts of the windows that show a single large picture, in several languages and screen sizes.
// Also draws a sheet for visual checks: large-pictures.png in the folder for temporary files.
TEST(LargePictureWindows, HaveSpaceForTheirTexts)
{
  struct Look {
    Vec2Int size;
    const char* language;
    bool isDark;
  };
  // Each look adds six screenshots: finished, replayed, cottage, replay, cat and question.
  PictureSheet sheet(6, 540);
  for (const Look& look : {Look{{1080, 1920}, "en", false}, Look{{1080, 2400}, "de", true},
                           Look{{1536, 2048}, "ja", false}, Look{{1536, 2048}, "de", true}}) {
    Application app({.drawing = Drawing::Headless, .size = look.size, .pixelScale = 0.5f});
    Settings::Set("language", look.language);
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    UISkinManager::Instance()->TryChangeSkin(look.isDark);
    // A text that doesn't fit is reported without ending the test, so one run shows the faults of
    // all looks.
    const auto take = [&](const char* caption) {
      sheet.Add(app.Screenshot(), std::string(caption) + " " + look.language);
      for (const std::string& fault : CheckTexts(UIManager::Instance()->GetCurrentTopWindow()->GetObject()))
        ADD_FAILURE() << caption << " " << look.language << ": " << fault;
    };
    // Touches the picture in every step until the control appears, as a single touch could come
    // too early. The steps afterwards give the controls time to settle.
    const auto skip = [&](const char* picture, const char* control) {
      EXPECT_TRUE(app.StepUntil([&] {
        app.Tap(picture);
        return app.Find(control)->IsActiveInTree();
      }));
      for (int i = 0; i < 30; ++i)
        app.Step();
    };
    game.Finish("cottage");
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    take("finished");
    skip("finishPicPanel/btn", "btn_continue");
    take("replayed");
    app.SendKey("Escape");
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));

    ScreenOpeners::StartPicture("cat", false);
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
    // One group of rooms is enough for a picture that is begun.
    PaintController::Instance()->PaintRoomGroup(3, false, {});
    for (int i = 0; i < 60; ++i)
      app.Step();
    app.SendKey("Escape");
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    // The cat has to come last: its replay button leads to the question that is captured after the
    // loop, while the cottage is left with Escape.
    for (const char* const picture : {"cottage", "cat"}) {
      game.ShowLarge(picture);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintDetail"));
      for (int i = 0; i < 40; ++i)
        app.Step();
      if (picture == std::string("cat"))
        take("replay");
      skip("picturePanel/btn", "btn_playback");
      take(picture);
      if (picture == std::string("cat"))
        app.Tap("btn_replay");
      else
        app.SendKey("Escape");
      for (int i = 0; i < 40; ++i)
        app.Step();
    }
    take("question");
  }
  EXPECT_TRUE(sheet.Save(testing::TempDir() + "large-pictures.png"));
}
