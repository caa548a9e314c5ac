#include <gtest/gtest.h>

#include <set>

#include "analytics/PictureEvents.h"
#include "analytics/StatisticsDataProxy.h"
#include "app/GameMainWindow.h"
#include "data/PlayerDataProxy.h"
#include "engine/kit/PlaceOnScreen.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "gallery/lists/PictureItems.h"
#include "net/NetDataHelper.h"
#include "tests/analytics/Reports.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct PictureImpressions : testing::TestWithParam<Vec2Int> {
  bool IsSeen(const std::string& picture) const
  {
    return DataHelper::IsExistPictureStatisticsAction(picture,
                                                      int(StatisticsHelper::Action_ImageFunnel::show));
  }
  // Returns the loaded pictures that lie completely between the tab bar and the given object, which is above
  // the list.
  std::set<std::string> FindFree(const char* above) const
  {
    const float top = PlaceOnScreen(*game.app.Find(above)).y;
    const float bottom = PlaceOnScreen(*game.app.Find("bottomMenuRt")).Max().y;
    std::set<std::string> names;
    for (const auto* const item :
         GameMainWindow::instance->GetObject().GetAllBelow<NormalListPictureItem>()) {
      if (!item->GetObject().IsActiveInTree() || !item->HasTexture())
        continue;
      const Rect place = PlaceOnScreen(item->GetObject());
      if (place.x >= 0 && place.Max().x <= float(GetParam().x) && place.y >= bottom && place.Max().y <= top)
        names.insert(item->GetPicName());
    }
    return names;
  }
  std::set<std::string> FindSeen() const
  {
    std::set<std::string> names;
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      if (IsSeen(name))
        names.insert(name);
    }
    return names;
  }

  WholeGame game{{.size = GetParam()}, 3000};
};

INSTANTIATE_TEST_SUITE_P(Screens, PictureImpressions,
                         testing::Values(Vec2Int{1080, 1920}, Vec2Int{1536, 2048}),
                         [](const auto& info) { return info.param.x == 1080 ? "Phone" : "Tablet"; });

}  // namespace

TEST_P(PictureImpressions, CountPicturesVisibleForTwoSeconds)
{
  game.Pass(3);
  std::set<std::string> free = FindFree("NewGalleryWindow/topRect");
  EXPECT_GE(free.size(), 2u);
  EXPECT_EQ(FindSeen(), free);

  // A fast scroll must not count the pictures that it passes as seen, only those at its end.
  for (int i = 0; i < 12; ++i) {
    game.app.Drag({500, 500}, {500, 1500}, 0.05f);
    game.Pass(0.3f);
  }
  game.Pass(6);
  const std::set<std::string> rest = FindFree("NewGalleryWindow/topRect");
  EXPECT_GE(rest.size(), 4u);
  free.insert(rest.begin(), rest.end());
  EXPECT_EQ(FindSeen(), free);
}

TEST_P(PictureImpressions, CountOnEachPageOfMyPictures)
{
  for (int i = 0; i < 36; ++i)
    PlayerDataProxy::Get()->SavePicByDataRecover(game.open[i], i % 2 == 0, 0.5f, "");
  for (int i = 36; i < 48; ++i)
    DataHelper::RecordFavouritePic(game.open[i]);
  std::set<std::string> expected = FindSeen();
  ASSERT_TRUE(GameMainWindow::instance->ChangeSelectPanel(GameMainPanelType::Mine));
  for (const PaintTagType tag : {PaintTagType::notFinish, PaintTagType::finished, PaintTagType::favorite}) {
    ScreenOpeners::ShowWorks(tag, "");
    game.Pass(4);
    const std::set<std::string> free = FindFree("topPanel");
    EXPECT_GE(free.size(), 4u);
    expected.insert(free.begin(), free.end());
    EXPECT_EQ(FindSeen(), expected) << int(tag);
  }
}

TEST_P(PictureImpressions, ReportEachFavouriteOnce)
{
  for (int i = 0; i < 12; ++i)
    DataHelper::RecordFavouritePic(game.open[i]);
  ASSERT_TRUE(GameMainWindow::instance->ChangeSelectPanel(GameMainPanelType::Mine));
  game.Pass(4);
  Reports reports;
  reports.Take();
  ScreenOpeners::ShowWorks(PaintTagType::favorite, "");
  game.Pass(4);
  const std::set<std::string> free = FindFree("topPanel");
  EXPECT_GE(free.size(), 4u);
  const std::string told = reports.Take();
  for (const std::string& name : free) {
    EXPECT_TRUE(IsSeen(name));
    EXPECT_NE(told.find("act_like_pic {\"e_action\":\"show\",\"e_object\":\"" + name), std::string::npos)
        << told;
  }
  game.Pass(4);
  EXPECT_EQ(reports.Take(), "");
}

// When the player pulls down the list "For you", the new pictures must differ from those just seen.
TEST_P(PictureImpressions, ExcludeSeenPicturesWhenForYouReloads)
{
  ScreenOpeners::ChangeGalleryClass(1000, false);
  game.Pass(4);
  const std::set<std::string> seen = FindFree("NewGalleryWindow/topRect");
  EXPECT_GE(seen.size(), 2u);
  game.app.Drag({540, 1000}, {540, 200}, 0.4f);
  game.Pass(4);
  const std::set<std::string> next = FindFree("NewGalleryWindow/topRect");
  EXPECT_GE(next.size(), 2u);
  for (const std::string& name : next)
    EXPECT_FALSE(seen.contains(name)) << name;
}
