#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct Rating : WholeGame {
  using WholeGame::WholeGame;

  // Finishes the given number of pictures, only the last one by painting. Returns whether the game then asks
  // for a rating.
  bool IsAskedAfter(int pictures)
  {
    for (int i = 1; i < pictures; ++i)
      PlayerDataProxy::Get()->SaveFinishedPicBySync(open.at(next++), "");
    const std::string& last = open.at(next++);
    Touch(last);
    EXPECT_TRUE(IsPainting(last));
    Pass(1);
    Finish();
    GoBack();
    EXPECT_TRUE(WaitFor("GameMainWindow"));
    return WaitFor("Panel_Comment", 5);
  }

  // Touches the given button of the rating window.
  void Answer(const char* button)
  {
    Pass(1);
    EXPECT_TRUE(app.Tap("Panel_Comment/" + std::string(button))) << button;
    Pass(1);
  }
  void LetADayPass()
  {
    app.Step(86400);
    Pass(3);
  }

  int next = 0;
};

struct RatingWindow : testing::Test, Rating {
  RatingWindow() : Rating({}, 300) {}
};

}  // namespace

TEST_F(RatingWindow, AppearsAfterFivePicturesOncePerDayUntilClosed)
{
  EXPECT_FALSE(IsAskedAfter(4));
  EXPECT_TRUE(IsAskedAfter(1));
  Answer("tip3");  // the button "next time"
  EXPECT_FALSE(IsAskedAfter(5)) << "on the same day";
  LetADayPass();
  EXPECT_TRUE(IsAskedAfter(5));
  Answer("closeBtn");
  LetADayPass();
  EXPECT_FALSE(IsAskedAfter(5));
}

TEST_F(RatingWindow, NeverReturnsAfterARating)
{
  EXPECT_TRUE(IsAskedAfter(5));
  Answer("starGroup");  // touches the middle star
  Answer("rateBtn");
  LetADayPass();
  EXPECT_FALSE(IsAskedAfter(5));
}

TEST(RatingWindowDisabledByServer, DoesNotAppear)
{
  Rating game({}, 0, {.path = "guideComment", .body = R"({"data": {"flag": false}})"});
  EXPECT_FALSE(game.IsAskedAfter(5));
}
