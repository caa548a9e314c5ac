#include <gtest/gtest.h>

#include <algorithm>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/app/WholeGame.h"

using namespace vessa;
using Names = std::vector<std::string>;

namespace {

// Returns all pictures of the gallery's page "All", in the order shown.
std::vector<CustomSinglePicData> ListGallery()
{
  GalleryClassRows rows({0, "All"}, ScreenOpeners::GetGalleryWindow());
  std::vector<CustomSinglePicData> pictures;
  for (const auto& entry : rows.Update())
    std::ranges::copy(ScrollViewCustomItemData::In(entry->GetData())->singleInfos,
                      std::back_inserter(pictures));
  return pictures;
}

}  // namespace

// Each day, the server recommends a few pictures. In the gallery, they must follow directly after the
// pictures released on that day. The test plays ten days.
TEST(DailyRecommendations, FollowDirectlyAfterTheNewPicturesOfTheDay)
{
  WholeGame game;
  const auto ask = [] {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"test_pic_recommend", "on"}}});
  };
  PlayerDataProxy::Get()->SaveFinishedPicBySync(game.open[0], "");
  for (int day = 0; day < 10; ++day) {
    SCOPED_TRACE("day " + std::to_string(day));
    ask();
    game.Pass(2);
    ASSERT_TRUE(NetDataHelper::GetGalleryRecomPicList());
    const Names choice = *NetDataHelper::GetGalleryRecomPicList();
    EXPECT_GE(choice.size(), 2u);
    for (const std::string& name : choice)
      EXPECT_FALSE(DataHelper::IsPictureHasPainted(name) || DataHelper::IsDisLikePicture(name)) << name;
    const auto all = ListGallery();
    const auto place = std::ranges::search(all, choice, {}, &CustomSinglePicData::picNameID);
    ASSERT_FALSE(place.empty()) << "one behind the other";
    const auto isNew = [](const CustomSinglePicData& picture) {
      return picture.picData->GetUnlockDate().Date() == DataHelper::GetDate();
    };
    EXPECT_TRUE(std::all_of(all.begin(), place.begin(), isNew));
    EXPECT_TRUE(std::none_of(place.end(), all.end(), isNew));
    ask();
    game.Pass(2);
    EXPECT_EQ(*NetDataHelper::GetGalleryRecomPicList(), choice) << "the same all day";
    if (day % 4 == 0)
      DataHelper::AddDislikePicture({choice.front()});
    if (day % 2 == 1)
      PlayerDataProxy::Get()->SaveFinishedPicBySync(choice.back(), "");
    game.app.Step(86400);
    game.Pass(3);
  }
}

// A recommended picture is also listed at its normal place. Who opens it there must return there.
TEST(DailyRecommendations, LeaveThePlayerAtThePictureThatHeOpened)
{
  WholeGame game;
  PlayerDataProxy::Get()->SaveFinishedPicBySync(game.open[0], "");
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"test_pic_recommend", "on"}}});
  game.Pass(2);
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  while (!NetDataHelper::IsNetPictureListEnd(0)) {
    NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(&gallery, 0, "", [](auto, int) {});
    game.Pass(1);
  }
  ScrollView& list = *gallery.GetMainList()->Get<ScrollView>();
  ASSERT_TRUE(NetDataHelper::GetGalleryRecomPicList());
  for (const std::string& name : *NetDataHelper::GetGalleryRecomPicList()) {
    const int normal = list.FindEntry(name, 0);
    ASSERT_GT(normal, 20) << name;
    list.MoveToItem(normal);
    list.Refresh(true);
    const float place = list.GetContentPosition().y;
    gallery.MoveToPicItem(name);
    EXPECT_EQ(list.GetContentPosition().y, place) << name;
  }
}

namespace {

struct ForYou : WholeGame {
  void TurnTo(int classId, const std::string& picture)
  {
    ScreenOpeners::ChangeGalleryClass(classId, false);
    EXPECT_TRUE(app.StepUntil([&] { return !NetDataHelper::IsNeedRequestData(classId); }));
    Pass(1);
    if (!picture.empty())
      NewGalleryWindow::m_instance->MoveToPicItem(picture);
    Pass(1);
  }
  // Long-presses a thumbnail, then touches one of the two buttons that appear beside its middle. "side" is
  // ForYou::heart to like the picture, or ForYou::eye to block it.
  void Press(const std::string& picture, float side)
  {
    const Vec2 middle = FindThumbnail(*NewGalleryWindow::m_instance, picture).Center();
    app.SendTouch(1, TouchPhase::Began, middle);
    Pass(0.6f);
    app.SendTouch(1, TouchPhase::Ended, middle);
    Pass(0.3f);
    app.Tap(middle + Vec2{side, 0});
    Pass(3);
  }
  static constexpr float heart = -80, eye = 80;
};

}  // namespace

// The player likes three mandalas, blocks a bird and paints a fish. The recommendations must reflect that.
TEST(ForYouRecommendations, ReflectLikedBlockedAndPaintedPictures)
{
  constexpr int mandalas = 19, birds = 59, marine = 14, forYou = 1000;
  ForYou game;
  for (const char* const name : {"mandala-1", "mandala-2", "mandala-3"}) {
    game.TurnTo(mandalas, name);
    game.Press(name, ForYou::heart);
    EXPECT_TRUE(DataHelper::IsPicMyFavourite(name)) << name;
  }
  game.TurnTo(birds, "palm-parrot");
  game.Press("palm-parrot", ForYou::eye);
  EXPECT_TRUE(DataHelper::IsDisLikePicture("palm-parrot"));
  const std::string fish = "goldfish-reef";
  game.TurnTo(marine, fish);
  game.TapThumbnail(*NewGalleryWindow::m_instance, fish);
  ASSERT_TRUE(game.IsPainting(fish));
  game.Pass(1);
  game.Finish();
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  game.Pass(2);

  game.TurnTo(forYou, "");
  const Names& names = *NetDataHelper::GetNetPictureList(forYou);
  ASSERT_GT(names.size(), 10u);
  for (std::size_t i = 0; i < names.size(); ++i) {
    const std::string picClass = DataHelper::GetGenericPicData(names[i])->GetClassName();
    EXPECT_TRUE(i > 9 || picClass == "Mandalas") << names[i];
    EXPECT_TRUE(picClass != "Bird" && picClass != "Marine") << names[i];
  }
}
