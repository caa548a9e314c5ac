#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "framework/ScreenOpeners.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct MyPictures : testing::Test, WholeGame {
  // Opens the page with this tag and returns whether the picture's thumbnail is visible there.
  bool IsUnder(const char* tag, const std::string& picture)
  {
    EXPECT_TRUE(app.Tap("NewPaintedWindow/" + std::string(tag)));
    Pass(1);
    return ScreenOpeners::GetWorksWindow()->GetPictureRectTransform(picture) != nullptr;
  }
  // Opens the first work in the large view and waits for the end of the replay.
  void OpenFirstWork()
  {
    EXPECT_TRUE(app.Tap("NewPaintedWindow/NormalTotalListItem0/btn"));
    EXPECT_TRUE(WaitFor("Panel_PaintDetail"));
    Pass(1);
    EXPECT_TRUE(app.StepUntil([&] { return IsVisible("Panel_PaintDetail/btn_replay"); }));
  }
};

}  // namespace

TEST_F(MyPictures, AreListedAsBegunFinishedOrFavourite)
{
  const std::string& picture = open[0];
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Mine"));
  Pass(1);
  EXPECT_FALSE(IsUnder("notFinish", picture));
  EXPECT_TRUE(app.Tap("notFinish_nonPic/find")) << "leads to the gallery";
  Pass(1);

  Touch(picture);
  ASSERT_TRUE(IsPainting(picture));
  Pass(1);
  EXPECT_TRUE(TakesPaint());
  GoBack();
  Pass(3);
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Mine"));
  Pass(1);
  EXPECT_TRUE(IsUnder("notFinish", picture));
  EXPECT_FALSE(IsUnder("finished", picture));

  // When a picture from the page "in progress" is finished, the page of finished works must open.
  EXPECT_TRUE(IsUnder("notFinish", picture));
  OpenFirstWork();
  EXPECT_TRUE(app.Tap("Panel_PaintDetail/btn_enter"));
  ASSERT_TRUE(IsPainting(picture));
  Pass(1);
  Finish();
  GoBack();
  Pass(3);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::finished);
  EXPECT_TRUE(ScreenOpeners::GetWorksWindow()->GetPictureRectTransform(picture));
  EXPECT_FALSE(IsUnder("notFinish", picture));

  EXPECT_FALSE(IsUnder("favorite", picture));
  DataHelper::RecordFavouritePic(picture);
  EXPECT_TRUE(IsUnder("favorite", picture));

  EXPECT_TRUE(IsUnder("finished", picture));
  OpenFirstWork();
  EXPECT_TRUE(app.Tap("Panel_PaintDetail/btn_delete"));
  Pass(1);
  EXPECT_TRUE(app.Tap("Panel_CommonDownPopView/okBtn"));
  Pass(2);
  EXPECT_FALSE(IsUnder("finished", picture));
  EXPECT_FALSE(IsUnder("notFinish", picture));
  EXPECT_TRUE(IsUnder("favorite", picture));

  // Changes made while the page of the player's works is hidden must be visible when it is shown again.
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Gallery"));
  Pass(1);
  DataHelper::RemoveFavouritePic(picture);
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Mine"));
  Pass(1);
  EXPECT_FALSE(IsUnder("favorite", picture));
}

TEST_F(MyPictures, ShowTheLastTouchedPageAfterQuickTouches)
{
  EXPECT_TRUE(app.Tap("GameMainWindow/item_Mine"));
  Pass(1);
  for (const char* const tag : {"finished", "favorite", "notFinish", "finished"}) {
    EXPECT_TRUE(app.Tap("NewPaintedWindow/" + std::string(tag)));
    Pass(0.1f);
  }
  Pass(1);
  EXPECT_EQ(ScreenOpeners::GetWorksTag(), PaintTagType::finished);
  EXPECT_TRUE(IsVisible("NewPaintedWindow/finished_nonPic"));
}
