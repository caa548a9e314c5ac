#include <gtest/gtest.h>

#include <limits>

#include "app/Panel_BackToGameLoading.h"
#include "app/Panel_LoadingMask.h"
#include "data/DataHelper.h"
#include "data/Props.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Load.h"
#include "framework/events/Paint.h"
#include "sdk/LocalPhone.h"
#include "tests/app/WholeGame.h"
#include "ui/ProgressBars.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

struct FlowTest : testing::Test, WholeGame {
  using WholeGame::WholeGame;
};
}  // namespace

TEST_F(FlowTest, AddsNoFrame)
{
  struct Listener : Tracked {
    void OnPaintInitFinish(const PaintInitFinishArgs&)
    {
      isOpen = UIManager::Instance()->IsWindowShown("Panel_PaintView");
    }
    bool isOpen = false;
  } listener;
  GameResponse::Paint::onPaintInitFinish.Subscribe(&listener, &Listener::OnPaintInitFinish);
  Touch("fish");
  EXPECT_NE(ScreenOpeners::GetPictureLoadState("fish"), PictureLoadState::Idle);
  ASSERT_TRUE(IsPainting("fish"));
  EXPECT_TRUE(listener.isOpen);
}

TEST_F(FlowTest, ASlowDownloadOffersTheWayBack)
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

TEST_F(FlowTest, AFailedDownloadSaysSoOnce)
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

TEST_F(FlowTest, TheBarFollowsTheBytes)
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
}

TEST_F(FlowTest, ATokenOrAVideoUnlocksAPicture)
{
  ASSERT_GE(locked.size(), 2u);
  const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
  ASSERT_GE(tokens, 1);
  Touch(locked[1]);
  EXPECT_TRUE(IsPainting(locked[1]));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens - 1);
  Pass(1);
  GoBack();
  ASSERT_TRUE(WaitFor("GameMainWindow"));
  DataHelper::AddPropCount(1 - tokens, PropType::VideoToken, PropChangedReason::Use);
  LocalPhone& phone = *LocalPhone::Current();
  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Failed, 1);
  Touch(locked[0]);
  Pass(2);
  EXPECT_TRUE(IsShown("GameMainWindow"));
  EXPECT_FALSE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));

  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 60);
  server->AddFault({.path = ".npic", .refuses = true});  // its download fails meanwhile
  Touch(locked[0]);
  Pass(59);
  server->ClearFaults();
  EXPECT_TRUE(IsPainting(locked[0]));
  EXPECT_TRUE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));
}

// It unlocks its picture, and leaves the player where they are.
TEST_F(FlowTest, ALateVideoOpensNothing)
{
  DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                           PropChangedReason::Use);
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

TEST_F(FlowTest, ALoadingMaskGoesByItself)
{
  Panel_LoadingMask::ShowView({.showTxt = true, .closeBtnInterval = 1, .closeViewInterval = 3});
  Pass(0.9f);
  EXPECT_EQ(app.Find("Panel_LoadingMask/tip")->Get<Text>()->GetText(), "One moment, please");
  EXPECT_FALSE(IsVisible("Panel_LoadingMask/btn_close_content"));
  Pass(0.3f);
  EXPECT_TRUE(IsVisible("Panel_LoadingMask/btn_close_content"));
  Pass(2.3f);
  EXPECT_FALSE(IsShown("Panel_LoadingMask"));
}

TEST_F(FlowTest, ACoverGoesAfterItsAction)
{
  int calls = 0;
  const auto count = [&] { ++calls; };
  Panel_BackToGameLoading::ShowView(count);
  Pass(0.9f);
  EXPECT_EQ(calls, 0);
  Pass(0.15f);
  EXPECT_EQ(calls, 1);
  Pass(0.15f);
  EXPECT_FALSE(IsShown("Panel_BackToGameLoading"));
  Panel_BackToGameLoading::ShowView(count);
  UIManager::Instance()->HideWindow<Panel_BackToGameLoading>();
  Pass(2);
  EXPECT_EQ(calls, 1);
}

TEST_F(FlowTest, ABegunPictureStartsAnew)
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
  UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::Restart, .picName = "fish"});
  ASSERT_TRUE(IsPainting("fish"));
  EXPECT_FALSE(DataHelper::IsPictureHasPainted("fish"));
  EXPECT_FALSE(IsShown("Panel_PaintDetail"));
}
