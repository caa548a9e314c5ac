/*
 * Shows the waiting mask and the back-to-game window inside a whole running game and checks them
 * against time. Each test lets game time pass with Pass, stopping shortly before or after a limit,
 * and then looks at what is visible. The mask's ShowView returns a number that HideView takes, so
 * several callers can hold the one window open.
 */
#include <gtest/gtest.h>

#include "app/Panel_BackToGameLoading.h"
#include "app/Panel_LoadingMask.h"
#include "engine/widgets/Text.h"
#include "tests/app/WholeGame.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Both suites share this fixture; the alias only gives the other window's test its own suite name.
struct LoadingMask : testing::Test, WholeGame {};
using BackToGameLoading = LoadingMask;

}  // namespace

TEST_F(LoadingMask, OffersACloseButtonThenClosesByItself)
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

TEST_F(LoadingMask, StaysUntilEveryCallerIsDone)
{
  const auto tip = [&] { return app.Find("Panel_LoadingMask/tip")->Get<Text>()->GetText(); };
  const int first = Panel_LoadingMask::ShowView({.showTxt = true, .closeBtnInterval = 0, .tipStr = "first"});
  Pass(1);
  const int second =
      Panel_LoadingMask::ShowView({.showTxt = true, .closeBtnInterval = 1, .tipStr = "second"});
  Pass(1.1f);
  EXPECT_EQ(tip(), "second");
  EXPECT_TRUE(app.Tap("Panel_LoadingMask/btn_close_content"));
  Pass(1);
  // Closing the second mask brings back the first with its own text and, as its interval is 0,
  // without a close button.
  EXPECT_EQ(tip(), "first");
  EXPECT_FALSE(IsVisible("Panel_LoadingMask/btn_close_content"));
  Panel_LoadingMask::HideView(second);  // the second mask is closed already, so the first must stay
  Pass(1);
  EXPECT_TRUE(IsShown("Panel_LoadingMask"));
  Panel_LoadingMask::HideView(first);
  // No time passes between hiding the last mask and showing this one, so the earlier hide must not
  // take the new mask down.
  const int third = Panel_LoadingMask::ShowView({.showTxt = true, .tipStr = "third"});
  Pass(1);
  EXPECT_EQ(tip(), "third");
  UIManager::Instance()->GetWindow<Panel_LoadingMask>()->SetNoticeActive(true, "fourth");
  EXPECT_EQ(tip(), "fourth");
  Panel_LoadingMask::HideView(third);
  Pass(1);
  EXPECT_FALSE(IsShown("Panel_LoadingMask"));
}

TEST_F(LoadingMask, ClosesWithTheBackKeyOnceItHasACloseButton)
{
  for (const bool hasText : {true, false}) {
    int closed = 0;
    Panel_LoadingMask::ShowView(
        {.showTxt = hasText, .closeBtnInterval = 1, .onClose = [&closed] { ++closed; }});
    Pass(0.9f);
    GoBack();
    Pass(0.05f);
    // Only 0.95 seconds have passed, less than the interval of 1, so the back key must have had no
    // effect.
    EXPECT_EQ(closed, 0);
    Pass(0.5f);
    GoBack();
    Pass(1);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(IsShown("Panel_LoadingMask"));
  }
}

TEST_F(BackToGameLoading, RunsItsActionThenCloses)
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
  // Hidden before its action has run, the window must drop it: the count stays at 1.
  UIManager::Instance()->HideWindow<Panel_BackToGameLoading>();
  Pass(2);
  EXPECT_EQ(calls, 1);
}
