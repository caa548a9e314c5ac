#include <set>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "sample/SampleServer.h"
#include "support/Panel_BillboardView.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// The bulletins of the two weeks from `monday` on have the ids firstId + 1 to firstId + 5.
constexpr int firstId = 320;
const DateTime monday(2025, 3, 24);

// The bulletins of the sample server, the newest first. Each is shown from day `first` to the day before
// `end`; day 0 is `monday`.
struct Row {
  int number, first, end;
  bool (*isThere)() = [] { return true; };
};
const Row rows[] = {{5, 8, 14},
                    {4, 5, 12},
                    {3, 2, 8},
                    {2, 0, 14, [] { return ScreenOpeners::ShowFeatureStory.IsFilled(); }},
                    {1, 0, 14}};

using Ids = std::vector<int>;

Ids GetExpected(int day)
{
  Ids ids;
  for (const Row& row : rows) {
    if (row.first <= day && day < row.end && row.isThere())
      ids.push_back(firstId + row.number);
  }
  return ids;
}

Ids GetShown()
{
  Ids ids;
  for (const BulletinConfig& config : NetDataHelper::GetAllNeedShowBulletinConfig())
    ids.push_back(config.id);
  return ids;
}

class Bulletins : public testing::Test {
protected:
  // Plays the first four days, on which players get no news yet, and starts the fifth.
  Bulletins()
  {
    DebugOptions::Do("SaveOnePicFinished cat");  // there are no events before the first finished picture
    for (int day = -4; day < 0; ++day) {
      EXPECT_EQ(GetShown(), Ids()) << day;
      EXPECT_FALSE(player.App().Tap("BulletinBtn"));
      Visit(day + 1);
    }
    EXPECT_EQ(GlobalData::activeDayCount, 5);
  }

  void Visit(int day)
  {
    now = monday.AddDays(day).AddHours(15).ToUnixSeconds();
    player.Restart();
    player.Wait(2);
    // if the sign-in window has appeared, the news board opens only when the player returns to the gallery
    if (UIManager::Instance()->IsWindowShown("SignWindow")) {
      player.GoBack();
      ScreenOpeners::StartPicture("cottage", false);
      player.WaitForWindow("Panel_PaintView");
      player.Wait(1);
      player.App().SendKey("Escape");
      player.Wait(3);
      if (!UIManager::Instance()->IsWindowShown<Panel_BillboardView>())
        player.CloseQuestions();
    }
    player.Wait(2);
  }

  BillboardItem* GetPage()
  {
    const float middle = float(Application::GetScreenSize().x) / 2;
    for (BillboardItem* page : player.App().Find("Panel_BillboardView")->GetAllBelow<BillboardItem>()) {
      if (page->GetObject().IsActiveInTree() && std::abs(Player::MiddleOf(page->GetObject()).x - middle) < 10)
        return page;
    }
    return nullptr;
  }
  int GetPageId()
  {
    const BillboardItem* const page = GetPage();
    const auto* const data = page ? std::any_cast<BillboardItemData>(&page->GetMyData()) : nullptr;
    return data ? data->config.id : -1;
  }
  void Turn(const char* button)
  {
    while (player.App().Tap(button))
      player.Wait(0.6f);
  }
  Ids TurnPages()
  {
    Turn("Panel_BillboardView/preBtn");
    Ids ids{GetPageId()};
    while (player.App().Tap("Panel_BillboardView/nextBtn")) {
      player.Wait(0.6f);
      ids.push_back(GetPageId());
    }
    return ids;
  }

  const LastingFolder folder;
  const std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  double now = monday.AddDays(-4).AddHours(15).ToUnixSeconds();
  Player player{{.dataFolder = folder.path}, [this] {
                  Clock::SetDeviceTime(now, 0);
                  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
                }};
};

}  // namespace

// Bulletins 1, 3 and 5 open the board by themselves: 1 and 5 once, 3 twice, three days apart.
TEST_F(Bulletins, OpenTheBoardAsOftenAsConfigured)
{
  DataHelper::AddAchievementFinishCount(10, AchievementRewardType::GatherHint, -1);
  std::set<int> openDays;
  for (int day = 0; day < 14; ++day) {
    if (day > 0)
      Visit(day);
    EXPECT_EQ(GetShown(), GetExpected(day)) << day;
    if (UIManager::Instance()->IsWindowShown<Panel_BillboardView>())
      openDays.insert(day);
  }
  EXPECT_EQ(openDays, (std::set{0, 2, 5, 8}));
}

TEST_F(Bulletins, CountAsSeenEvenIfTheGameIsKilled)
{
  ASSERT_TRUE(UIManager::Instance()->IsWindowShown<Panel_BillboardView>());
  Files::WaitForAll();
  const LastingFolder left(folder.path);
  player.Close();
  const Player next({.dataFolder = left.path}, [this] { Clock::SetDeviceTime(now, 0); });
  const std::vector<BulletinConfig> shown = NetDataHelper::GetAllNeedShowBulletinConfig();
  EXPECT_FALSE(shown.empty());
  EXPECT_TRUE(std::ranges::none_of(shown, &BulletinConfig::needShow));
}

TEST_F(Bulletins, AreUpdatedAtMidnightOnTheOpenBoard)
{
  for (const int day : {1, 4, 7, 11}) {
    SCOPED_TRACE(day);
    Visit(day);
    if (!UIManager::Instance()->IsWindowShown<Panel_BillboardView>())
      player.Touch("BulletinBtn");
    player.Wait(1);
    player.App().Step(9 * 3600 - 30);
    player.Wait(1);
    EXPECT_EQ(TurnPages(), GetExpected(day));
    while (DataHelper::GetTime() < monday.AddDays(day + 1))
      player.Wait(0.1f);
    player.Wait(1.1f);
    EXPECT_EQ(TurnPages(), GetExpected(day + 1));
  }
}

TEST_F(Bulletins, OfferNoBlockedPicture)
{
  Visit(2);
  ASSERT_EQ(GetShown(), GetExpected(2));
  const std::string picture = NetDataHelper::GetAllNeedShowBulletinConfig().at(0).action;
  DataHelper::AddDislikePicture({picture});
  EXPECT_EQ(GetShown(), GetExpected(1));
  DataHelper::RemoveDislikePicture({picture});
  EXPECT_EQ(GetShown(), GetExpected(2));
}

// The paintings of another device arrive some time after the player has signed in.
TEST_F(Bulletins, DoNotOpenTheBoardForAPictureFinishedElsewhere)
{
  now = monday.AddDays(2).AddHours(15).ToUnixSeconds();
  player.Restart();
  player.Wait(2);
  const auto find = [] { return NetDataHelper::GetAllNeedShowBulletinConfig().at(0); };
  ASSERT_TRUE(find().needShow);
  PlayerDataProxy::Get()->SaveFinishedPicBySync(find().action, "");
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_FALSE(find().needShow);
}

TEST_F(Bulletins, RetryPicturesThatFailedToLoad)
{
  Visit(1);
  ASSERT_EQ(GetShown(), GetExpected(1));
  for (const BulletinConfig& config : NetDataHelper::GetAllNeedShowBulletinConfig()) {
    for (const std::string& name : {config.bgPicName, config.mainPicName})
      Files::Delete(PathDefine::GetPicTexturePath(name, PicTextureType::NetImageIcon, {}));
  }
  ASSERT_TRUE(player.WaitFor(&Files::IsIdle));
  server->AddFault({.path = ".png", .status = 500});
  player.Touch("BulletinBtn");
  player.Wait(8);
  BillboardItem* const page = GetPage();
  ASSERT_TRUE(page);
  const auto shows = [&](const char* picture) {
    const SceneObject& element = *page->GetObject().Find(picture)->Find("rawImage");
    return element.IsActiveInTree() && element.Get<TextureImage>()->GetTexture();
  };
  EXPECT_FALSE(shows("rawimageBg"));
  EXPECT_FALSE(shows("icon_content"));
  EXPECT_TRUE(page->GetObject().Find("defaultBg")->IsActive());
  server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([&] { return shows("rawimageBg") && shows("icon_content"); }, 15));
  EXPECT_FALSE(page->GetObject().Find("defaultBg")->IsActive());
}

TEST_F(Bulletins, OpenTheRightScreenWhenTouched)
{
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };
  const std::pair<int, std::function<bool()>> ways[] = {
      {1, [] { return ScreenOpeners::GetGalleryClass() == 14; }},
      {2, [&] { return isShown("Panel_FeatureThemeDetailView_Story"); }},
      {3, [&] { return isShown("Panel_PaintView"); }},
      {4, [&] { return isShown("PictureSetDetailWindow"); }},
      {5, [&] { return isShown("Panel_ActivityMainView_BreakBlock"); }},
  };
  for (const int day : {6, 8}) {
    Visit(day);
    for (const auto& [number, isThere] : ways) {
      const int id = firstId + number;
      if (std::ranges::count(GetExpected(day), id) == 0)
        continue;
      SCOPED_TRACE(id);
      if (!isShown("Panel_BillboardView"))
        player.Touch("BulletinBtn");
      player.Wait(1);
      Turn("Panel_BillboardView/preBtn");
      while (GetPageId() != id && player.App().Tap("Panel_BillboardView/nextBtn"))
        player.Wait(0.6f);
      ASSERT_EQ(GetPageId(), id);
      player.App().Tap(Player::MiddleOf(*GetPage()->GetObject().Find("btn")));
      EXPECT_TRUE(player.WaitFor(isThere));
      player.Wait(2);
      while (UIManager::Instance()->GetCurrentTopWindow()->GetObject().name != "GameMainWindow") {
        player.GoBack();
        player.Wait(2);
      }
    }
  }
}
