#include <gtest/gtest.h>

#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/kit/PlaceOnScreen.h"
#include "gallery/lists/PictureItems.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetDataHelper.h"
#include "phone/LocalPhone.h"
#include "picture/RecommendPanel.h"
#include "tests/analytics/Reports.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

// Shows the finish screen of a picture, with its drawer of recommended pictures.
struct RecommendPanelTest : testing::Test {
  RecommendPanelTest()
  {
    const auto found = std::ranges::find_if(game.open, [](const std::string& name) {
      const std::set<std::string> largeClasses = {"Animal", "Flower", "Fantasy", "Marine", "Mandalas"};
      const PicDataPtr picture = DataHelper::GetGenericPicData(name);
      return picture->GetFeatureId().empty() && largeClasses.contains(picture->GetClassName());
    });

    first = found == game.open.end() ? "" : *found;
    WholeGame::Touch(first);
    EXPECT_TRUE(game.IsPainting(first));
    game.Finish();
    EXPECT_TRUE(game.app.StepUntil([&] { return game.IsVisible("Panel_PaintFinish/btn_continue"); }, 60));
    game.Pass(1);
  }
  void OpenDrawer()
  {
    EXPECT_TRUE(game.app.Tap("recommendPanel/strip"));
    game.Pass(1);
  }
  std::vector<std::string> ListPictures()
  {
    std::vector<std::string> names;
    for (const ScrollViewItemDataPtr& entry :
         game.app.Find("recommendPanel/myScrollView")->Get<GalleryScrollView>()->GetDataList()) {
      if (const auto* const row = ScrollViewCustomItemData::In(entry->GetData()))
        names.push_back(row->singleInfos.front().picNameID);
    }
    return names;
  }
  // Scrolls until a locked thumbnail is visible, or an unlocked one if isLocked is false. Touches it and
  // returns the picture's name.
  std::string TouchOne(bool isLocked)
  {
    const Vec2 screen = Application::GetScreenSize();
    const Rect free{0, 100, screen.x, screen.y - 500};
    for (int i = 0; i < 10; ++i) {
      for (NormalListPictureItem* item :
           game.app.Find("recommendPanel")->GetAllBelow<NormalListPictureItem>()) {
        if (item->GetObject().IsActiveInTree() && free.Contains(PlaceOnScreen(item->GetObject()).Center()) &&
            DataHelper::GetPicUnlokData(item->GetPicName(), DataHelper::PicTypeInUI::recommend) != isLocked) {
          const std::string name = item->GetPicName();
          EXPECT_TRUE(game.app.StepUntil([&] { return item->HasTexture(); }));
          game.app.Tap(PlaceOnScreen(item->GetObject()).Center());
          return name;
        }
      }
      game.app.Drag(screen / 2, screen / 2 + Vec2(0, 400), 0.5f);
      game.Pass(1.5f);
    }
    ADD_FAILURE() << "There is none";
    return "";
  }

  // locks more pictures, so that there is a locked one in the drawer
  WholeGame game{{}, 0, {}, [](SampleContent& content) {
                   for (SamplePicture& picture : content.pictures) {
                     if (picture.name.size() % 3 == 0)
                       picture.record.Set("picUnlockType", "1");
                   }
                 }};
  std::string first;  // the finished picture
};

}  // namespace

TEST_F(RecommendPanelTest, OpensTheTouchedPicture)
{
  OpenDrawer();
  const std::vector<std::string> names = ListPictures();
  EXPECT_GE(names.size(), 6u);
  EXPECT_LE(names.size(), 10u);
  for (const std::string& name : names)
    EXPECT_FALSE(DataHelper::IsPictureHasPainted(name)) << name;
  const std::string next = TouchOne(false);
  EXPECT_TRUE(game.IsPainting(next));
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(first));
  game.GoBack();
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
}

TEST_F(RecommendPanelTest, OpensNoPictureIfItsVideoIsCancelled)
{
  Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
  DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                           PropChangedReason::Use);
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Cancelled, 1);
  OpenDrawer();
  const std::string next = TouchOne(true);
  game.Pass(5);
  EXPECT_FALSE(DataHelper::GetPicUnlokData(next, DataHelper::PicTypeInUI::recommend));
  EXPECT_TRUE(game.IsShown("Panel_PaintFinish"));
  game.GoBack();
  game.Pass(1);
  EXPECT_TRUE(game.IsShown("Panel_PaintFinish")) << "the drawer closes first";
  EXPECT_TRUE(game.app.Tap("Panel_PaintFinish/btn_continue"));
  EXPECT_TRUE(game.WaitFor("GameMainWindow"));
}

TEST_F(RecommendPanelTest, OpensAndClosesByDragging)
{
  const auto isOpen = [&] { return game.IsVisible("recommendPanel/closeBtn"); };
  const Vec2 strip = PlaceOnScreen(*game.app.Find("recommendPanel/strip")).Center();
  const Vec2 middle = Application::GetScreenSize() / 2;
  Reports reports;
  const auto isReported = [&] { return reports.Take().find("click_more") != std::string::npos; };
  game.app.Drag(strip, strip + Vec2(0, 80), 0.2f);
  game.Pass(1);
  EXPECT_FALSE(isOpen());
  EXPECT_FALSE(isReported());
  game.app.Drag(strip, strip + Vec2(0, 300), 0.2f);
  game.app.SendKey("Escape");  // the back key is pressed while the drawer opens
  game.Pass(1);
  EXPECT_TRUE(isOpen());
  EXPECT_TRUE(isReported());
  game.app.Drag(middle, middle - Vec2(0, 150), 0.5f);
  game.Pass(1);
  EXPECT_TRUE(isOpen());
  game.app.Drag(middle, middle - Vec2(0, 700), 0.5f);
  game.Pass(1);
  EXPECT_FALSE(isOpen());
  OpenDrawer();
  game.app.Tap({middle.x, Application::GetScreenSize().y - 60});  // a touch outside the drawer closes it
  game.Pass(1);
  EXPECT_FALSE(isOpen());
  EXPECT_TRUE(game.IsShown("Panel_PaintFinish"));
}

TEST_F(RecommendPanelTest, ReturnsAfterASkippedReplay)
{
  for (const int frames : {0, 5, 30}) {
    EXPECT_TRUE(game.app.Tap("Panel_PaintFinish/btn_playBack"));
    for (int i = 0; i < frames; ++i)
      game.app.Step();
    EXPECT_TRUE(game.app.Tap("Panel_PaintFinish/finishPicPanel/btn"));
    game.Pass(1);
    EXPECT_TRUE(game.IsVisible("recommendPanel/strip")) << frames << " frames between the touches";
  }
}

TEST_F(RecommendPanelTest, OffersSixToTenUnpaintedPicturesOrNone)
{
  const RecommendData& data = *NetDataHelper::GetRecommendPictureList(first, RecommendDataType::ai);
  std::vector<std::string> rest = data.picList;
  ASSERT_GT(rest.size(), 200u) << "The drawer must not disappear before nearly everything is painted";
  std::erase_if(rest, &DataHelper::IsPictureHasPainted);
  while (!rest.empty()) {
    const auto chosen = RecommendPanel::ChoosePictures(first);
    const std::size_t count = rest.size() < 6 ? 0 : std::min<std::size_t>(rest.size(), 10);
    EXPECT_EQ(chosen, std::vector(rest.begin(), rest.begin() + std::ptrdiff_t(count)));
    PlayerDataProxy::Get()->SavePicByDataRecover(rest[0], false, 0.5f, "");
    rest.erase(rest.begin());
  }
}
