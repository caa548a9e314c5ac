#include <gtest/gtest.h>

#include <limits>

#include "data/DataHelper.h"
#include "framework/events/Opening.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

// While the player has a picture open for two minutes, the game loads the pictures of the next day. On that
// day, they must be available although the file servers don't answer.
TEST(TomorrowsPictures, AreDownloadedInAdvance)
{
  WholeGame game;
  game.Touch(game.open[0]);
  ASSERT_TRUE(game.IsPainting(game.open[0]));
  game.Pass(120);
  game.GoBack();
  ASSERT_TRUE(game.WaitFor("GameMainWindow"));
  const DateTime tomorrow = DataHelper::GetDate().AddDays(1);
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0))
    EXPECT_NE(DataHelper::GetGenericPicData(name)->GetUnlockDate(), tomorrow) << name;

  for (const char* const host : {"cdn1.vessa.test", "cdn2.vessa.test"})
    game.server->AddFault({.host = host, .delay = std::numeric_limits<double>::infinity()});
  game.app.Step(86400);
  game.Pass(3);
  bool isLoaded = false;
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
      &game, 0, "All", [&](NetLoadResponseType, int) { isLoaded = true; });
  ASSERT_TRUE(game.app.StepUntil([&] { return isLoaded; }));
  int count = 0;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    const PicDataPtr picture = DataHelper::GetGenericPicData(name);
    if (picture->GetUnlockDate() != DataHelper::GetDate() || picture->GetIsLocal())
      continue;
    ++count;
    EXPECT_TRUE(DataHelper::IsPictureFileLocalExist(name, PicTextureType::NoPaint_Low,
                                                    ToAspect(picture->IsWallPaperPic())))
        << name;
  }
  EXPECT_GT(count, 0);
  const auto daily = NetDataHelper::GetDailyPictureByDayTime(DataHelper::GetDate());
  ASSERT_TRUE(daily);
  game.Touch(daily->picName, PicViewType::Daily);
  EXPECT_TRUE(game.IsPainting(daily->picName));
}
