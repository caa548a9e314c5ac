/*
 * Follows one picture through its whole life: painted with a hint and by colour, finished, found
 * again after a restart, and reset for a second painting. Both the pause in the middle and the
 * restart must leave the progress intact. Each step relies on the window that the step before it
 * has opened, so most waits are assertions that end the test early.
 */
#include <algorithm>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/Props.h"
#include "engine/kit/LastingFolder.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"

using namespace vessa;

// Opens a picture far down the list, finishes it, finds it in the list of the player's own pictures and
// paints it again.
TEST(GalleryPicture, CanBeFinishedAndPaintedAgain)
{
  const LastingFolder folder;
  Player player({.dataFolder = folder.path});
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  const auto* const all = NetDataHelper::GetNetPictureList(0);
  ASSERT_TRUE(all);
  ASSERT_GT(all->size(), 15u);
  // The size check above guarantees that begin() + 15 lies inside the list. The search takes the
  // first suitable name from the sixteenth entry on.
  const std::string picture = *std::find_if(all->begin() + 15, all->end(), [](const std::string& name) {
    return DataHelper::GetPicUnlokData(name, {}) && !DataHelper::IsJigsawPic(name);
  });
  player.OpenPicture(picture);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);

  player.ChooseColour(2);
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  player.Touch("hintTool");
  player.Wait(2);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints - 1);
  player.TapMiddle();  // the hint has moved the found room to the middle of the screen
  player.Wait(0.5f);
  EXPECT_EQ(player.CountPaintedRooms(), 1);
  // Pausing and resuming at once must not disturb the half-painted picture, which PaintAll
  // completes next.
  player.App().SetPaused(true);
  player.App().SetPaused(false);
  player.PaintAll();

  ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
  const auto canContinue = [&] {
    return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree();
  };
  player.Wait(2);
  ASSERT_TRUE(player.WaitFor(canContinue, 60)) << "the replay ends";
  player.Touch("Panel_PaintFinish/btn_continue");
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  player.Wait(1);
  ASSERT_TRUE(player.FindPicture(picture)) << "the list has moved";
  EXPECT_TRUE(DataHelper::IsPictureHasFinished(picture));

  // After this, the finished picture can only be known from what was stored in the folder.
  player.Restart();
  player.Touch("GameMainWindow/item_Mine");
  player.Touch("NewPaintedWindow/finished");
  EXPECT_TRUE(player.FindPicture(picture)) << "it is among the works";
  player.Touch("GameMainWindow/item_Gallery");
  player.OpenPicture(picture);
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintDetail"));
  player.Wait(1);
  player.Touch("picturePanel/btn");
  player.Touch("Panel_PaintDetail/btn_replay");
  player.Wait(0.3f);  // buttons don't react during the window's enter animation
  player.Touch("Panel_CommonDownPopView/okBtn");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  // Painting again must begin with an empty picture, although all its rooms were painted before.
  EXPECT_EQ(player.CountPaintedRooms(), 0);
  player.PaintAll();
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
}
