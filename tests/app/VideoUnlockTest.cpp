#include <gtest/gtest.h>

#include <algorithm>

#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "phone/LocalPhone.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

constexpr float videoTime = 3;

// The player has no tokens, so locked pictures need a video. Picture files take 2 seconds to load.
struct Visit : WholeGame {
  Visit()
  {
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
    DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                             PropChangedReason::Use);
    server->AddFault({.path = "/pictures/", .delay = 2});
    EndVideosWith(PhoneAnswer::Finished);
    server->TakeLog();
  }
  static void EndVideosWith(PhoneAnswer answer)
  {
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", answer, videoTime);
  }
  static bool IsOnDisk(const std::string& picture)
  {
    return Files::Exists(PathDefine::GetDownloadedImageDataPath(picture));
  }
  // Opens a locked picture and watches its video. Returns the number of frames from the end of the video
  // until the painting screen is shown.
  int WatchAndOpen(const std::string& picture)
  {
    Touch(picture);
    EXPECT_TRUE(app.StepUntil([&] { return DataHelper::IsPicHasWatchedUnlockVideo(picture); }));
    int frames = 0;
    EXPECT_TRUE(app.StepUntil([&] {
      ++frames;
      return IsShown("Panel_PaintView");
    }));
    return frames;
  }
  int CountDownloads()
  {
    const std::vector<SampleRequest> log = server->TakeLog();
    return int(std::ranges::count_if(
        log, [](const SampleRequest& request) { return request.path.ends_with(".npic"); }));
  }
};

}  // namespace

TEST(VideoUnlock, LoadsThePictureDuringTheVideo)
{
  int frames[2] = {};
  for (const bool isSlow : {false, true}) {
    Visit visit;
    if (!isSlow)
      visit.server->ClearFaults();
    frames[isSlow] = visit.WatchAndOpen(visit.locked.at(0));
    EXPECT_EQ(visit.CountDownloads(), 1);
  }
  EXPECT_LE(frames[true], frames[false] + 1);
}

TEST(VideoUnlock, CancelsTheDownloadIfTheVideoFails)
{
  Visit visit;
  const std::string picture = visit.locked.at(0);
  visit.EndVideosWith(PhoneAnswer::Failed);
  visit.server->AddFault({.path = "/pictures/", .delay = videoTime + 1});
  visit.Touch(picture);
  visit.Pass(videoTime + 4);
  EXPECT_EQ(visit.CountDownloads(), 1);
  EXPECT_FALSE(visit.IsOnDisk(picture)) << "the download goes on";

  Settings::Set("ads", "");
  visit.Touch(picture);
  visit.Pass(1);
  EXPECT_TRUE(visit.app.Tap("Panel_NoAdTipView/closeBtn"));
  visit.Pass(5);
  EXPECT_EQ(visit.CountDownloads(), 0);
  EXPECT_TRUE(visit.IsShown("GameMainWindow"));
}
