#include <gtest/gtest.h>

#include <cstdlib>

#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/PictureSheet.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "tests/app/WholeGame.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct Screen {
  Vec2Int size;
  std::string language;
  bool isDark;
};

struct Look : WholeGame {
  Look(const Screen& screen, PictureSheet& sheet)
      : WholeGame({.drawing = Drawing::Headless, .size = screen.size}),
        m_sheet(sheet),
        m_language(screen.language)
  {
    UIConfigHelper::SetDarkIsFollowSystemSwitch(false);
    UIConfigHelper::SetDarkSwitch(screen.isDark);
    UISkinManager::Instance()->TryChangeSkin(screen.isDark);
  }
  void Add(const std::string& caption, float seconds = 1)
  {
    Pass(seconds);
    m_sheet.Add(app.Screenshot(), caption);
    for (const std::string& fault : CheckTexts(*UIManager::Instance()->GetRoot()))
      ADD_FAILURE() << m_language << ", " << caption << ": " << fault;
  }
  void Paint(const std::string& picture, bool finishes)
  {
    Touch(picture);
    ASSERT_TRUE(IsPainting(picture));
    Pass(1);
    if (finishes) {
      Finish();
    } else {
      for (int i = 0; i < 20; ++i)
        TakesPaint();
    }
    GoBack();
    EXPECT_TRUE(WaitFor("GameMainWindow"));
    Pass(3);
  }
  void FinishAllWallpapers()
  {
    constexpr int wallpapers = 90;
    UIConfigHelper::SetHideColoredSwitch(true);
    bool isEnd = false;
    while (!isEnd) {
      isEnd = NetDataHelper::IsNetPictureListEnd(wallpapers);
      const std::vector<std::string> names = *NetDataHelper::GetNetPictureList(wallpapers);
      for (const std::string& name : names) {
        if (!DataHelper::IsPictureHasFinished(name))
          GameResponse::Paint::onSavePaintedData.Raise({.picNameID = name, .isFinishPaint = true});
      }
      Pass(1);
    }
  }

private:
  PictureSheet& m_sheet;
  const std::string m_language;
};

}  // namespace

// Saves screenshots of the gallery and the player's works to gallery.png for visual checks. Runs only if the
// environment variable VESSA_SHEETS names a folder.
TEST(GalleryTexts, FitOnAllScreens)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  PictureSheet sheet(10, 400);
  const Vec2Int phone{1080, 1920}, longPhone{1080, 2400}, tablet{1536, 2048};
  for (const Screen& screen : {Screen{phone, "en", false}, Screen{longPhone, "de", true},
                               Screen{tablet, "ja", false}, Screen{tablet, "en", true}}) {
    Settings::Set("language", screen.language);
    Look look(screen, sheet);
    look.Add("gallery");
    look.app.Drag({500, 500}, {500, 1100}, 0.3f);
    look.Add("scrolled", 3);
    ScreenOpeners::ChangeGalleryClass(90, true);
    look.Add("wallpapers", 2);
    look.app.Tap("GameMainWindow/item_Mine");
    look.Add("no works");
    look.Paint("cat", false);
    look.Paint("cottage", true);
    look.Paint("butterfly", true);
    look.app.Tap("GameMainWindow/item_Mine");
    look.app.Tap("NewPaintedWindow/notFinish");
    look.Add("begun", 2);
    look.app.Tap("NewPaintedWindow/finished");
    look.Add("finished", 2);
    DataHelper::RecordFavouritePic("butterfly");
    look.app.Tap("NewPaintedWindow/favorite");
    look.Add("favourites", 2);
    look.app.Tap("GameMainWindow/item_Gallery");
    look.FinishAllWallpapers();
    look.Add("everything finished", 2);
    look.server->AddFault({.delay = 1e9});
    ScreenOpeners::ChangeGalleryClass(19, true);
    look.Add("loading", 2);
    look.Add("still loading", 12);
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/gallery.png"));
}
