#include <gtest/gtest.h>

#include <limits>

#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/Props.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Load.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "framework/sound/SoundManager.h"
#include "gallery/NewGalleryWindow.h"
#include "phone/LocalPhone.h"
#include "picture/PicPaintDateComponent.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "tests/ads/UseToken.h"
#include "tests/app/WholeGame.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct PictureOpening : testing::Test, WholeGame {
  void SpendTokens()
  {
    DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                             PropChangedReason::Use);
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
  }
};
using LockedPicture = PictureOpening;
using BackgroundMusic = PictureOpening;

// A slow connection: picture downloads start, but finish only when Finish() is called.
struct SlowLine : SampleTransport {
  using SampleTransport::SampleTransport;
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override
  {
    if (transfer->request.url.find(".npic") == std::string::npos)
      return SampleTransport::Start(transfer);
    picture = transfer;
    picture->expected = 1000;
  }
  void Finish() { SampleTransport::Start(picture); }

  std::shared_ptr<HttpTransfer> picture;
};
}  // namespace

TEST_F(PictureOpening, ShowsThePaintingScreenBeforeReportingItReady)
{
  struct Listener : Tracked {
    void OnPaintInitFinish() { isOpen = UIManager::Instance()->IsWindowShown("Panel_PaintView"); }
    bool isOpen = false;
  } listener;
  GameResponse::Paint::onPaintInitFinish.Subscribe(&listener, &Listener::OnPaintInitFinish);
  Touch("fish");
  EXPECT_NE(ScreenOpeners::GetPictureLoadState("fish"), PictureLoadState::Idle);
  ASSERT_TRUE(IsPainting("fish"));
  EXPECT_TRUE(listener.isOpen);
}

TEST_F(PictureOpening, OffersABackButtonDuringASlowDownload)
{
  server->AddFault({.path = ".npic", .delay = std::numeric_limits<double>::infinity()});
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_Loading"));
  EXPECT_FALSE(IsShown("GameMainWindow"));
  Pass(4.8f);
  GoBack();
  EXPECT_TRUE(IsVisible("Panel_Loading/progressBar"));
  EXPECT_FALSE(IsVisible("Panel_Loading/btn_back"));
  Pass(0.3f);
  EXPECT_TRUE(IsVisible("Panel_Loading/btn_back"));
  EXPECT_FALSE(IsVisible("Panel_Loading/lb_networkTip"));
  Pass(1);
  EXPECT_TRUE(IsVisible("Panel_Loading/lb_networkTip"));
  GoBack();
  EXPECT_TRUE(IsShown("GameMainWindow"));
  server->ClearFaults();
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
}

// The player has gone on from the finish screen to a recommended picture and cancels its download.
TEST_F(PictureOpening, ShowsEarnedRewardsAfterACancelledDownload)
{
  server->AddFault({.path = ".npic", .delay = std::numeric_limits<double>::infinity()});
  ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
      ShowRewardItem::RewardItemType::Hammer, 2);
  Touch(open[0], PicViewType::Recommend);
  ASSERT_TRUE(WaitFor("Panel_Loading"));
  Pass(6);
  GoBack();
  EXPECT_TRUE(WaitFor("ShowRewardsAfterPaintingWindow"));
}

TEST_F(PictureOpening, ShowsOneMessageIfTheDownloadFails)
{
  for (const SampleFault& fault :
       {SampleFault{.path = ".npic", .refuses = true}, SampleFault{.path = ".npic", .cutAfter = 100},
        SampleFault{.path = ".npic", .body = "no picture"}}) {
    server->AddFault(fault);
    Touch(open[0]);
    ASSERT_TRUE(WaitFor("Panel_MessageBox", 60));
    EXPECT_TRUE(IsShown("GameMainWindow"));
    Pass(1);
    EXPECT_TRUE(app.Tap("btn1_ok"));
    Pass(1);
    EXPECT_FALSE(IsShown("Panel_MessageBox"));
    server->ClearFaults();
  }
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
}

TEST_F(PictureOpening, ShowsTheProgressOfTheDownload)
{
  const auto line = std::make_shared<SlowLine>(server);
  HttpClient::SetTransport(".test", line);
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_Loading"));
  const ProgressBar& bar = *app.Find("Panel_Loading/progressBar")->Get<ProgressBar>();
  for (int bytes = 100; bytes <= 1000; bytes += 100) {
    line->picture->received = bytes;
    Pass(4);
    EXPECT_NEAR(bar.GetProgress(), 0.9f * bytes / 1000, 0.001f);
  }
  line->Finish();
  EXPECT_TRUE(IsPainting(open[0])) << "slow, but never silent";
}

TEST_F(PictureOpening, ProgressBarIgnoresOtherDownloads)
{
  server->AddFault({.path = ".npic", .delay = std::numeric_limits<double>::infinity()});
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_Loading"));
  const ProgressBar& bar = *app.Find("Panel_Loading/progressBar")->Get<ProgressBar>();
  const auto report = [&](const std::string& picture, float progress) {
    GameResponse::Load::onImageDataLoadProgress.Raise(
        {.isLoadFromNet = true, .progress = progress, .picNameID = picture});
    return bar.GetProgress();
  };
  EXPECT_FLOAT_EQ(report(open[0], 0.5f), 0.45f);
  EXPECT_FLOAT_EQ(report(open[1], 0.8f), 0.45f) << "another picture";
  EXPECT_FLOAT_EQ(report(open[0], 2), 0.9f);
  GameResponse::Paint::onPaintInitProcess.Raise(
      {PaintInitProcessArgs::ProcessPhase::LoadImageDataFailed, open[1]});
  Pass(1);
  EXPECT_TRUE(IsShown("Panel_Loading")) << "a late notice of a picture that was left";
}

TEST_F(LockedPicture, OpensAfterATokenOrAVideo)
{
  ASSERT_GE(locked.size(), 2u);
  const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
  ASSERT_GE(tokens, 1);
  Touch(locked[1]);
  UseToken(app);
  EXPECT_TRUE(IsPainting(locked[1]));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens - 1);
  Pass(1);
  GoBack();
  ASSERT_TRUE(WaitFor("GameMainWindow"));
  SpendTokens();
  LocalPhone& phone = *LocalPhone::Current();
  for (const PhoneAnswer answer : {PhoneAnswer::Failed, PhoneAnswer::Cancelled}) {
    phone.SetAnswer("ShowRewardVideo", answer, 1);
    Touch(locked[0]);
    Pass(2.5f);
    EXPECT_TRUE(IsShown("GameMainWindow"));
    EXPECT_FALSE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));
  }

  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 60);
  // the picture's download fails while the video is playing
  server->AddFault({.path = ".npic", .refuses = true});
  Touch(locked[0]);
  Pass(59);
  server->ClearFaults();
  EXPECT_TRUE(IsPainting(locked[0]));
  EXPECT_TRUE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));
}

TEST(UnlockedPicture, StaysUnlockedAfterARestart)
{
  const LastingFolder folder;
  std::string byToken, byVideo;
  {
    WholeGame game({.dataFolder = folder.path});
    byToken = game.locked.at(0);
    byVideo = game.locked.at(1);
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
    for (const std::string& picture : {byToken, byVideo}) {
      game.Touch(picture);  // opens the picture without painting in it
      if (picture == byToken)
        UseToken(game.app);
      ASSERT_TRUE(game.IsPainting(picture));
      game.Pass(1);
      game.GoBack();
      ASSERT_TRUE(game.WaitFor("GameMainWindow"));
      DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                               PropChangedReason::Use);
      LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 1);
      game.Pass(1);
    }
  }
  WholeGame game({.dataFolder = folder.path});
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Never);
  for (const std::string& picture : {byToken, byVideo}) {
    EXPECT_FALSE(std::ranges::count(game.locked, picture));
    game.Touch(picture);
    EXPECT_TRUE(game.IsPainting(picture));
    game.Pass(1);
    game.GoBack();
    ASSERT_TRUE(game.WaitFor("GameMainWindow"));
    game.Pass(1);
  }
}

// A video that ends late unlocks its picture, but must not open it while the player paints another one.
TEST_F(LockedPicture, DoesNotInterruptPaintingAfterALateVideo)
{
  SpendTokens();
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Never);
  Touch(locked[0]);
  Touch("fish");
  Pass(1);
  EXPECT_TRUE(IsShown("GameMainWindow")) << "the video is about to come";
  Pass(2);
  Touch("fish");
  ASSERT_TRUE(IsPainting("fish"));
  LocalPhone::Current()->Send("onVideoComplete");
  Pass(1);
  EXPECT_TRUE(IsPainting("fish"));
  EXPECT_FALSE(IsShown("Panel_Loading"));
  EXPECT_TRUE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));
}

// Afterwards, only the screen of the chosen tab may be visible.
TEST_F(PictureOpening, IgnoresTouchesButNotLinksWhileTabsSlide)
{
  const auto expectOnly = [&](const char* screen) {
    EXPECT_TRUE(IsVisible(screen));
    EXPECT_EQ(std::ranges::count_if(app.Find("GameMainWindow/panels")->GetChildren(),
                                    [](const auto& panel) { return panel->IsActive(); }),
              1);
  };
  NewGalleryWindow& gallery = *NewGalleryWindow::m_instance;
  for (const int frames : {0, 4, 8, 14}) {
    SCOPED_TRACE("after " + std::to_string(frames) + " frames");
    ASSERT_TRUE(app.Tap("GameMainWindow/item_Mine"));
    for (int i = 0; i < frames; ++i)
      app.Step();
    app.Tap(PlaceOnScreen(*gallery.GetPictureRectTransform(gallery.GetPicNameByIndex(2))).Center());
    Pass(1);
    EXPECT_TRUE(IsShown("GameMainWindow"));
    expectOnly("NewPaintedWindow");

    ASSERT_TRUE(app.Tap("GameMainWindow/item_Gallery"));
    for (int i = 0; i < frames; ++i)
      app.Step();
    Touch("fish");
    ASSERT_TRUE(IsPainting("fish"));
    Pass(1);
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    Pass(1);
    expectOnly("NewGalleryWindow");
  }
}

TEST_F(BackgroundMusic, ChangesWhenAPictureOpensOrCloses)
{
  const auto hears = [&](const char* music) {
    Pass(3);
    SoundManager& sounds = *SoundManager::Instance();
    return sounds.IsBGMPlayingWith(sounds.GetAudioClip(music));
  };
  EXPECT_TRUE(hears("test_bgm_01"));
  for (const bool finishes : {false, true}) {
    Touch("fish");
    ASSERT_TRUE(IsPainting("fish"));
    EXPECT_TRUE(hears("test_bgm_02"));
    if (finishes) {
      PaintAll();
      ASSERT_TRUE(WaitFor("Panel_PaintFinish"));
      EXPECT_TRUE(hears("test_bgm_02"));
    }
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    EXPECT_TRUE(hears("test_bgm_01"));
  }
  UIManager::Instance()->HideWindow("GameMainWindow", false);
  Pass(2);
  EXPECT_FALSE(SoundManager::Instance()->IsBGMPlaying()) << "no picture has left its own behind";
}

TEST_F(PictureOpening, BegunPictureShowsItsDateAndCanBeRestarted)
{
  Touch("fish");
  ASSERT_TRUE(IsPainting("fish"));
  Pass(1);
  ASSERT_TRUE(TakesPaint());
  GoBack();
  ASSERT_TRUE(WaitFor("GameMainWindow"));
  ASSERT_TRUE(DataHelper::IsPictureHasPainted("fish"));
  Touch("fish", PicViewType::MyPaint);
  ASSERT_TRUE(WaitFor("Panel_PaintDetail"));
  PicPaintDateComponent& date = *app.Find("Panel_PaintDetail/date")->Get<PicPaintDateComponent>();
  for (const auto& [language, text] : {std::pair("de", "2. März 2026"), {"ja", "2026年3月2日"}}) {
    Settings::Set("language", language);
    date.SetDateByPicName("fish");
    EXPECT_EQ(date.GetObject().Get<Text>()->GetText(), text);
  }
  UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = "fish"});
  ASSERT_TRUE(IsPainting("fish"));
  EXPECT_FALSE(DataHelper::IsPictureHasPainted("fish"));
  EXPECT_FALSE(IsShown("Panel_PaintDetail"));
}
