#include <gtest/gtest.h>

#include "app/SmartPictureComp.h"
#include "data/GlobalData.h"
#include "engine/kit/PlaceOnScreen.h"
#include "framework/ScreenOpeners.h"
#include "gallery/lists/GalleryScrollView.h"
#include "gallery/lists/PictureItems.h"
#include "tests/analytics/Reports.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct PickedForYou : testing::Test {
  static constexpr char window[] = "Panel_RecommendPicListView";

  GalleryScrollView& List()
  {
    return *game.app.Find("Panel_RecommendPicListView/mGridView")->Get<GalleryScrollView>();
  }
  void Open()
  {
    EXPECT_TRUE(game.app.Tap("RecommendBanner"));
    EXPECT_TRUE(game.WaitFor(window));
    game.Pass(0.5f);
  }
  void Scroll()
  {
    game.app.Drag({540, 700}, {540, 1100}, 0.5f);
    game.Pass(3);
  }

  WholeGame game;
};

}  // namespace

TEST_F(PickedForYou, KeepsItsScrollPositionForADay)
{
  EXPECT_NE(Reports().Take().find(R"("bannershow","e_object":"selectionforubanner")"), std::string::npos);
  Open();
  Scroll();
  const float place = List().GetContentPosition().y;
  EXPECT_GT(place, 200);
  game.GoBack();
  game.Pass(1);
  Open();
  EXPECT_EQ(List().GetContentPosition().y, place);
  game.GoBack();
  game.Pass(1);
  GlobalData::activeDayCount = GlobalData::activeDayCount + 1;
  Open();
  EXPECT_EQ(List().GetContentPosition().y, 0);
}

TEST_F(PickedForYou, ShowsNoBlockedPictureOnItsBanner)
{
  const auto getFirst = [&] {
    return game.app.Find("RecommendBanner/first")->Get<SmartPictureComp>()->GetPicName();
  };
  const std::string blocked = getFirst();
  ASSERT_NE(blocked, "");
  DataHelper::AddDislikePicture({blocked});
  game.Pass(0.1f);
  EXPECT_NE(getFirst(), blocked);
}

TEST_F(PickedForYou, ReopensAfterPainting)
{
  Open();
  for (NormalListPictureItem* const item : List().GetObject().GetAllBelow<NormalListPictureItem>()) {
    const std::string name = item->GetPicName();
    if (!item->GetObject().IsActiveInTree() ||
        !DataHelper::GetPicUnlokData(name, DataHelper::PicTypeInUI::recommend))
      continue;
    ASSERT_TRUE(game.app.StepUntil([&] { return item->HasTexture(); }));
    game.app.Tap(PlaceOnScreen(item->GetObject()).Center());
    ASSERT_TRUE(game.IsPainting(name));
    game.GoBack();
    EXPECT_TRUE(game.WaitFor(window));
    game.Pass(2);
    game.GoBack();
    EXPECT_TRUE(game.WaitFor("GameMainWindow"));
    return;
  }
  ADD_FAILURE() << "All are locked";
}

// A touch has no effect while the list closes. If a picture can't be opened, the list appears again, and the
// back key closes it for good.
TEST_F(PickedForYou, ReopensIfAPictureCannotBeOpened)
{
  const auto findPicture = [this] {
    const auto items = List().GetObject().GetAllBelow<NormalListPictureItem>();
    const auto item = std::ranges::find_if(items, [](const NormalListPictureItem* shown) {
      return shown->GetObject().IsActiveInTree() && !DataHelper::IsBuiltinPicData(shown->GetPicName()) &&
             DataHelper::GetPicUnlokData(shown->GetPicName(), DataHelper::PicTypeInUI::recommend);
    });
    EXPECT_TRUE(game.app.StepUntil([&] { return (*item)->HasTexture(); }));
    return PlaceOnScreen((*item)->GetObject()).Center();
  };
  Open();
  game.server->AddFault({.path = ".npic", .body = "damaged"});
  const Vec2 place = findPicture();
  game.app.SendTouch(1, TouchPhase::Began, place);
  game.app.Step();
  game.GoBack();
  game.app.SendTouch(1, TouchPhase::Ended, place);
  game.Pass(2);
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  Open();
  game.app.Tap(findPicture());
  ASSERT_TRUE(game.WaitFor("Panel_MessageBox"));
  game.Pass(1);
  game.GoBack();
  ASSERT_TRUE(game.WaitFor(window)) << "from where the picture was opened";
  game.Pass(1);
  game.GoBack();
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
  game.Pass(1);
  EXPECT_FALSE(game.IsShown(window));
}
