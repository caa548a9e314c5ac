#include <cstdlib>

#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "tests/picture/PictureRun.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

const char* const jigsawSheets = std::getenv("VESSA_SHEETS");  // folder for pictures to check by eye, or null

struct Look {
  const char* language;
  Vec2Int size;
  bool isDark;
};

struct JigsawLook : OwnRun, PictureGame {
  JigsawLook(const Look& look, PictureSheet& sheet)
      : OwnRun({.drawing = jigsawSheets ? Drawing::Headless : Drawing::None,
                .size = look.size,
                .pixelScale = 0.5f}),
        PictureGame((Settings::Set("language", look.language), run)),
        sheet(sheet)
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    UISkinManager::Instance()->TryChangeSkin(look.isDark);
    ScreenOpeners::ChangeGalleryClass(29, true);
    EXPECT_TRUE(
        app.StepUntil([] { return DataHelper::GetJigsawPictureByJigsawId("treetop-jigsaw") != nullptr; }));
  }
  void FinishPiece(int number)
  {
    Finish(DataHelper::GetJigsawPictureByJigsawId("treetop-jigsaw")->GetPicList()[number]->GetPicNameID());
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    EXPECT_TRUE(
        app.StepUntil([&] { return app.Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
    EXPECT_TRUE(app.Tap("Panel_PaintFinish/btn_continue"));
    ASSERT_TRUE(WaitForWindow("Panel_JigsawFinish"));
    StepFor(app, 2);
  }
  void LookAt(const char* window)
  {
    for (const std::string& fault : CheckTexts(UIManager::Instance()->GetWindow(window)->GetObject()))
      ADD_FAILURE() << window << ": " << fault;
    if (jigsawSheets)
      sheet.Add(app.Screenshot(), window);
  }

  PictureSheet& sheet;
};

}  // namespace

TEST(JigsawWindows, HaveSpaceForTheirTexts)
{
  PictureSheet sheet(5, 480);
  for (const Look& look :
       {Look{"en", {1080, 1920}, false}, {"de", {1080, 2400}, true}, {"ja", {1536, 2048}, false}}) {
    SCOPED_TRACE(look.language);
    JigsawLook game(look, sheet);
    game.FinishPiece(0);
    game.LookAt("Panel_JigsawFinish");
    for (int piece = 1; piece < 4; ++piece)
      game.FinishPiece(piece);
    game.LookAt("Panel_JigsawFinish");
    EXPECT_TRUE(game.app.Tap("Panel_JigsawFinish/shareBtn"));
    ASSERT_TRUE(game.WaitForWindow("Panel_ShareAndSaveView"));
    game.LookAt("Panel_ShareAndSaveView");
    game.app.SendKey("Escape");
    StepFor(game.app, 1);
    game.app.SendKey("Escape");
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    StepFor(game.app, 2);
    if (jigsawSheets)
      sheet.Add(game.app.Screenshot(), "home");
    ScreenOpeners::ShowJigsawDetail("lagoon-jigsaw-1", {});
    ASSERT_TRUE(game.WaitForWindow("Panel_JigsawDetail"));
    StepFor(game.app, 1);
    game.LookAt("Panel_JigsawDetail");
  }
  if (jigsawSheets) {
    EXPECT_TRUE(sheet.Save(std::string(jigsawSheets) + "/jigsaw-windows.png"));
  }
}
