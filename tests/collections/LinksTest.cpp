#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_PlayVideoView.h"
#include "app/GameMainWindow.h"
#include "app/InnerLinkHelper.h"
#include "app/settings/Panel_GameSetting.h"
#include "data/GlobalData.h"
#include "engine/base/Log.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/Button.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"
#include "gallery/banners/BannerBaseItem.h"
#include "net/NetDataHelper.h"
#include "net/NetEventConfig.h"
#include "support/NetBulletinDataProxy.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Follows links of the shipped game. None of them may open an address in the browser, since there are no such
// pages.
struct Links : testing::Test, Tracked {
  Links() { Log::onLine.Subscribe(this, &Links::OnLine); }
  void OnLine(LogLevel, const std::string& line)
  {
    if (const std::string_view mark = "Would open "; line.starts_with(mark))
      addresses.push_back(line.substr(mark.size()));
  }
  void TearDown() override { EXPECT_EQ(addresses, std::vector<std::string>()) << "there are no such pages"; }

  static std::string GetTop() { return UIManager::Instance()->GetCurrentTopWindow()->GetObject().name; }
  // Returns the visible window, tab and gallery class.
  static std::string GetPlace()
  {
    return GetTop() + " " + std::to_string(int(ScreenOpeners::GetSelectedTab())) + " " +
           std::to_string(ScreenOpeners::GetGalleryClass());
  }
  void GoHome()
  {
    for (int i = 0; i < 20 && GetTop() != "GameMainWindow"; ++i)
      player.GoBack();
    UIBridge::onRequestPageChange.Raise({GameMainPanelType::News});
    player.Wait(1);
  }
  void ExpectWay(const std::string& name, const std::function<void()>& open)
  {
    SCOPED_TRACE(name);
    GoHome();
    const std::string before = GetPlace();
    open();
    EXPECT_TRUE(player.WaitFor([&] { return GetPlace() != before; }, 5)) << name << " leads nowhere";
    player.Wait(2);
  }

  const LastingFolder folder;
  Player player{{.dataFolder = folder.path}, [] {
                  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(MakeQuickServer()));
                }};
  std::vector<std::string> addresses;
};

}  // namespace

TEST_F(Links, OfBannersNewsAndBulletinsOpenAScreen)
{
  GlobalData::activeDayCount = 10;  // new players don't get all banners, news and bulletins
  player.Restart();
  player.Wait(10);
  int count = 0;
  const auto follow = [&](const std::string& link) {
    ++count;
    ExpectWay(link, [&] { InnerLinkHelper::Open(link, InnerLinkSourceType::banner); });
  };
  for (const NetBannerConfig& banner : std::vector(*NetDataHelper::GetNetBannerConfigs())) {
    if (BannerBaseItem::CanShow(banner))
      follow(banner.action);
  }
  for (const NetEventConfig& news : std::vector(*NetDataHelper::GetNetEventConfigs()))
    follow(news.deepLink);
  for (const BulletinConfig& bulletin : std::vector(NetBulletinDataProxy::Get()->GetAllBulletinConfig())) {
    if (!bulletin.isAssetReady)
      continue;
    ++count;
    ExpectWay("bulletin " + std::to_string(bulletin.id),
              [&] { NetDataHelper::OnButtonClick_Bulletin(bulletin); });
  }
  EXPECT_GT(count, 10);
}

TEST_F(Links, ButtonsInTheSettingsOpenAWindow)
{
  Panel_GameSetting::ShowView();
  player.Wait(1);
  std::vector<std::string> rows;
  for (Button* const button : player.App().Find("Panel_GameSetting")->GetAllBelow<Button>()) {
    const std::string& name = button->GetObject().name;
    if (button->GetObject().IsActiveInTree() && name.starts_with("btn_"))
      rows.push_back(name);
  }
  EXPECT_GT(rows.size(), 2u);
  for (const std::string& row : rows) {
    while (GetTop() != "Panel_GameSetting") {
      player.GoBack();
      if (GetTop() == "GameMainWindow")
        Panel_GameSetting::ShowView();
      player.Wait(1);
    }
    player.App().Find("Panel_GameSetting/" + row)->Get<Button>()->onClick.Raise();
    EXPECT_TRUE(player.WaitFor([] { return GetTop() != "Panel_GameSetting"; }, 3)) << row;
  }
}

TEST_F(Links, OwnVideoAdsAndRatingsOpenNoStore)
{
  while (const auto film = InnerVideoDataProxy::Get()->Take()) {
    Panel_PlayVideoView::ShowView(*film, {}, {this, [](auto) {}});
    player.Wait(2);
    player.TapMiddle();
    player.Wait(10);
    player.App().Tap("Panel_PlayVideoView/closeBtn");
    player.Wait(1);
  }
  UIManager::Instance()->ShowWindow("Panel_Comment");
  player.Wait(1);
  player.Touch("Panel_Comment/star5");
  const auto getText = [&](const char* name) {
    return player.App().Find(std::string("Panel_Comment/") + name)->Get<Text>()->GetText();
  };
  EXPECT_EQ(getText("tip1"), "Thank you!");
  EXPECT_EQ(getText("tip2").find("store"), std::string::npos) << getText("tip2");
  player.Touch("Panel_Comment/rateBtn");
  EXPECT_EQ(GetTop(), "GameMainWindow");
}
