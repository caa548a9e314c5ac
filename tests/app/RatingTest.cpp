#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct RatingTest : testing::Test, WholeGame {
  // The last of them by hand. Whether the game asks for a rating then.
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

  int next = 0;
};

}  // namespace

TEST_F(RatingTest, IsAskedForAtTheRightMoment)
{
  app.Step(86400);  // the first day of all counts as that of the last question
  Pass(3);
  EXPECT_FALSE(IsAskedAfter(4));
  EXPECT_TRUE(IsAskedAfter(1));
  Pass(1);
  EXPECT_TRUE(app.Tap("Panel_Comment/tip3")) << "next time";
  Pass(1);
  EXPECT_FALSE(IsAskedAfter(5)) << "on the same day";
  app.Step(86400);
  Pass(3);
  EXPECT_TRUE(IsAskedAfter(5));
  Pass(1);
  EXPECT_TRUE(app.Tap("Panel_Comment/closeBtn"));
  app.Step(86400);
  Pass(3);
  EXPECT_FALSE(IsAskedAfter(5));
}
