/*
 * Repairs one damaged picture over and over while the program gets killed, then looks at what is
 * left on the disk. The first run finishes the picture, shortens and reorders its saved steps and
 * keeps that order as text in a file of its own. The following rounds cut the save back to this
 * length, delete the thumbnail and let RecoverPic mend both. The confirmed number is therefore the
 * count of steps that must survive, not a count of rounds.
 */
#include "data/FileHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "picture/PaintRecoverTools.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

// Each ID is followed by a space, so rooms 3 and 12 give "3 12 ". This keeps a comparison of
// beginnings exact: "3 1 " is no beginning of "3 12 ".
static std::string ListRooms(const std::vector<StepInfo>& steps)
{
  std::string rooms;
  for (const StepInfo& step : steps)
    rooms += std::to_string(step.roomID) + " ";
  return rooms;
}

// The picture's thumbnail and last painted rooms are lost repeatedly, and the program is killed during
// repairs. The order in which the player painted must never be lost.
TEST(KilledGame, KeepsThePaintingOrderDuringRepairs)
{
  const std::string picture = "cottage", thumbnail = "PicTex/cottage_PL.png", order = "order";
  KillRuns runs({.times = 50, .longestSeconds = 1.5f});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    if (child.Confirmed() == 0) {
      game.Finish(picture);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      app.SendKey("Escape");
      ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
      Files::WaitForAll();
      PictureSaveData saved = FileHelper::LoadPicSaveData(picture).value();
      std::vector<StepInfo>& steps = saved.record.steps;
      // The reversed order differs from the one in which the picture was painted, so a repair that
      // just lists the rooms anew is noticed.
      std::ranges::reverse(steps);
      steps.resize(steps.size() - 2);
      FileHelper::SavePicData(saved);
      Files::Save(order, ListRooms(steps));
      // The order must be on the disk before it is confirmed, since a kill can follow at once.
      Files::WaitForAll();
      child.Confirm(int(steps.size()));
    }
    for (const Tracked owner; !testing::Test::HasFailure();) {
      PictureSaveData saved = FileHelper::LoadPicSaveData(picture).value();
      saved.record.steps.resize(child.Confirmed());
      FileHelper::SavePicData(saved);
      Files::Delete(thumbnail);
      std::optional<bool> isMended;
      PaintRecoverTools::RecoverPic(&owner, picture, [&](bool success) { isMended = success; });
      // An empty result and a reported failure both keep this waiting, so only a successful repair
      // ends it early.
      EXPECT_TRUE(app.StepUntil([&] { return isMended == true; }));
    }
  });
  runs.Check([&](Application& app, int confirmed) {
    if (confirmed == 0)
      return;
    const auto saved = FileHelper::LoadPicSaveData(picture);
    ASSERT_TRUE(saved);
    // A repair may add rooms behind the kept ones, but must not change those.
    EXPECT_TRUE(ListRooms(saved->record.steps).starts_with(Files::Read(order)));
    EXPECT_TRUE(!Files::Exists(thumbnail) || DecodeImage(Files::Read(thumbnail)));
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    EXPECT_TRUE(app.StepUntil([&] { return !DataHelper::IsPicShouldRecover(picture); }));
  });
}
