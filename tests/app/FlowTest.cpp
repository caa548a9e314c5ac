#include <gtest/gtest.h>

#include <limits>

#include "app/Panel_BackToGameLoading.h"
#include "app/Panel_LoadingMask.h"
#include "data/DataHelper.h"
#include "data/Props.h"
#include "sdk/LocalPhone.h"
#include "tests/app/WholeGame.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

struct FlowTest : testing::Test, WholeGame {
  using WholeGame::WholeGame;
};
}  // namespace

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
  server->AddFault({.path = ".npic", .refuses = true});
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_MessageBox", 60));
  EXPECT_TRUE(IsShown("GameMainWindow"));
  Pass(1);
  EXPECT_TRUE(app.Tap("btn1_ok"));
  Pass(1);
  EXPECT_FALSE(IsShown("Panel_MessageBox"));
  server->ClearFaults();
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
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
  EXPECT_TRUE(IsShown("Panel_BackToGameLoading"));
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
