#include <gtest/gtest.h>

#include <cstdlib>

#include "data/DataHelper.h"
#include "data/Props.h"
#include "phone/LocalPhone.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

struct BackKey : testing::Test, WholeGame {
  void PassFrames(int count)
  {
    for (int i = 0; i < count; ++i)
      app.Step();
  }
  void Leave()
  {
    Pass(1);
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
  }
  // Opens a picture and presses the back key after 0 to 60 frames. Afterwards, the next picture must always
  // open.
  void Check(const std::string& picture, const std::string& next)
  {
    for (int frames = 0; frames <= 60; frames += std::getenv("FULL_TESTS") ? 1 : 6) {
      SCOPED_TRACE(picture + ", back after " + std::to_string(frames) + " frames");
      Touch(picture);
      PassFrames(frames);
      GoBack();
      Pass(3);
      if (!IsShown("GameMainWindow")) {
        ASSERT_TRUE(IsPainting(picture));
        ASSERT_NO_FATAL_FAILURE(Leave());
      }
      Touch(next);
      ASSERT_TRUE(IsPainting(next));
      ASSERT_NO_FATAL_FAILURE(Leave());
      Pass(1);
    }
  }
};

}  // namespace

TEST_F(BackKey, LetsOtherPicturesOpenWhenPressedDuringOpening)
{
  Check("fish", "cottage");
}

TEST_F(BackKey, LetsOtherPicturesOpenWhenPressedDuringADownload)
{
  server->AddFault({.path = ".npic", .delay = 0.3});
  Check(open[0], open[1]);
}

TEST_F(BackKey, LetsOtherPicturesOpenWhenPressedDuringAVideo)
{
  DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                           PropChangedReason::Use);
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 0.4f);
  Check(locked[0], "fish");
}

TEST_F(BackKey, AllowsOpeningAnotherPictureRightAfterLeavingOne)
{
  for (int frames = 0; frames <= 90; frames += std::getenv("FULL_TESTS") ? 1 : 6) {
    SCOPED_TRACE("the next touch comes " + std::to_string(frames) + " frames after the way back");
    Touch("fish");
    ASSERT_TRUE(IsPainting("fish"));
    Pass(1);
    GoBack();
    ASSERT_TRUE(WaitFor("GameMainWindow"));
    PassFrames(frames);
    Touch("cottage");
    ASSERT_TRUE(IsPainting("cottage"));
    ASSERT_NO_FATAL_FAILURE(Leave());
    Pass(1);
  }
}
