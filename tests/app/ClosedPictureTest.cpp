#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/kit/PlaceOnScreen.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetDataHelper.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// When a picture is closed, it must fly to its present thumbnail in the list from which it was opened.
struct ClosedPicture : testing::Test, WholeGame {
  ClosedPicture() : WholeGame({}, 6500) {}

  static void ExpectSame(const Rect& one, const Rect& other)
  {
    EXPECT_LT((one.Min() - other.Min()).Length() + (one.Max() - other.Max()).Length(), 4);
  }
  // Steps the game while the given transition window is shown. Returns the last position of the flying
  // picture.
  Rect WatchFlight(const std::string& transition)
  {
    Rect last;
    if (const BaseWindow* const window = UIManager::Instance()->GetWindow(transition)) {
      while (IsShown(transition)) {
        last = PlaceOnScreen(*window->GetObject().Find("picRoot"));
        app.Step();
      }
    }
    return last;
  }
  void PaintFrom(IPictureWindowAgent& window, const std::string& picture, bool finishes,
                 const std::function<void()>& meanwhile = nullptr)
  {
    SCOPED_TRACE(picture + (finishes ? " finished" : " begun"));
    TapThumbnail(window, picture);
    // Finished pictures open in a large view first, and so do begun ones from the player's works. There, the
    // player can continue or start again.
    const auto isLarge = [&] { return IsVisible("Panel_PaintDetail/btn_replay"); };
    app.StepUntil([&] { return isLarge() || IsShown("Panel_PaintView"); });
    if (isLarge()) {
      Pass(1);
      if (!app.Tap("Panel_PaintDetail/btn_enter")) {
        app.Tap("Panel_PaintDetail/btn_replay");
        Pass(1);
        app.Tap("Panel_CommonDownPopView/okBtn");
      }
    }
    ASSERT_TRUE(IsPainting(picture)) << UIManager::Instance()->GetCurrentTopWindow()->GetObject().name;
    Pass(1);
    if (finishes) {
      Finish();
    } else {
      EXPECT_TRUE(TakesPaint());
    }
    if (meanwhile)
      meanwhile();
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    const Rect landed = WatchFlight(finishes ? "Panel_PaintFinishTransition" : "Panel_PaintViewTransition");
    ExpectSame(landed, FindThumbnail(window, picture));
    Pass(2);
    EXPECT_TRUE(ShowsThumbnail(window, picture));
  }
};

}  // namespace

TEST_F(ClosedPicture, FliesToItsThumbnailInTheGallery)
{
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  // Class 90 comes first, because the first finished picture starts an event, whose card then moves pictures
  // of class 0.
  for (const auto& [classId, index] : {std::pair(90, 5), {0, 4}, {0, 6000}, {29, 9}}) {
    ScreenOpeners::ChangeGalleryClass(classId, true);
    ASSERT_TRUE(app.StepUntil([&] { return !NetDataHelper::IsNeedRequestData(classId); }));
    Pass(1);
    const auto& names = *NetDataHelper::GetNetPictureList(classId);
    const auto isOpen = [&, classId = classId](const std::string& name) {
      return std::ranges::find(open, name) != open.end() && DataHelper::IsJigsawPic(name) == (classId == 29);
    };
    const auto found = std::find_if(names.begin() + index, names.end(), isOpen);
    ASSERT_NE(found, names.end()) << classId;
    const std::string picture = *found;
    gallery.MoveToPicItem(picture);
    const Rect before = FindThumbnail(gallery, picture);
    for (const bool finishes : {false, true}) {
      PaintFrom(gallery, picture, finishes);
      ExpectSame(before, FindThumbnail(gallery, picture));
    }
  }
}

TEST_F(ClosedPicture, FliesToItsThumbnailAfterTheListScrolled)
{
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  const auto& names = *NetDataHelper::GetNetPictureList(0);
  const auto found = std::find_if(names.begin() + 60, names.end(), [&](const std::string& name) {
    return std::ranges::count(open, name) > 0;
  });
  ASSERT_NE(found, names.end());
  const std::string picture = *found;
  gallery.MoveToPicItem(picture);
  for (const bool finishes : {false, true})
    PaintFrom(gallery, picture, finishes, [&] { gallery.MoveToPicItem(names.front()); });
}

TEST_F(ClosedPicture, FliesToItsThumbnailInMyPictures)
{
  // Leaves out pictures of collections: after finishing one of them from the works, its collection opens.
  std::erase_if(open, [](const std::string& name) { return !DataHelper::GetPicFeatureId(name).empty(); });
  const std::string &begun = open[0], &liked = open[1];
  GamePrefs::SetInt("picCountRecordShowColoredGuide", 1000);     // turns off a guide that would catch touches
  GamePrefs::SetBool(GamePrefsKey::IsShownCommentWindow, true);  // turns off the question for a rating
  for (int i = 1; i < 40; ++i) {
    DataHelper::RecordFavouritePic(open[i]);
    if (i > 10)
      GameResponse::Paint::onSavePaintedData.Raise({.picNameID = open[i], .isFinishPaint = true});
  }
  PaintFrom(*NewGalleryWindow::m_instance, begun, false);
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Mine"));
  Pass(1);
  const auto paintFrom = [&](PaintTagType tag, const std::string& picture, bool finishes) {
    ScreenOpeners::ShowWorks(tag, picture);
    Pass(1);
    PaintFrom(*ScreenOpeners::GetWorksWindow(), picture, finishes);
  };
  paintFrom(PaintTagType::notFinish, begun, false);
  paintFrom(PaintTagType::notFinish, begun, true);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::finished) << "where it stands now";
  paintFrom(PaintTagType::finished, begun, false);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::notFinish) << "begun anew";
  paintFrom(PaintTagType::favorite, liked, false);
  paintFrom(PaintTagType::favorite, liked, true);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::favorite);
}
