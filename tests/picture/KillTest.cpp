#include <atomic>
#include <filesystem>
#include <thread>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "paint/ClickPaintRecord.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

static const std::string& GetPicture(int number)
{
  static const std::vector<std::string> names = {"cottage", "cat", "cupcake", "fish", "owl", "daisy"};
  return names[number % names.size()];
}

TEST(KilledAfterTheLastStroke, ThePictureIsFinishedAndHasItsThumbnail)
{
  KillRuns runs({.times = 50, .longestSeconds = 3, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    Clock::SetDeviceTime(1'800'000'000 + child.Confirmed() * 100, 0);  // each child plays later
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    // A slow phone: nothing waits for the disk, and paintings take long to be drawn.
    const SlowWorkers free;
    std::atomic<int> painted = 0, written = 0;
    Files::SetFault([&](Files::Step step, const std::string& path) {
      if (path.ends_with("_PL.png") || path.ends_with("_PH.png")) {
        // What else belongs to the work comes first. The deletion of the last one can still be under way.
        if (step == Files::Step::Replace && path.find(GetPicture(painted)) != std::string::npos)
          written = painted.load();
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
      }
      return 0;
    });
    for (int number = child.Confirmed() + 1; !testing::Test::HasFailure(); ++number) {
      const std::string& picture = GetPicture(number);
      DataHelper::DeletePicSaveData(picture, true);
      painted = number;
      game.Finish(picture);
      // A disk that is busy with other programs may take seconds for the work itself.
      while (!UIManager::Instance()->IsWindowShown("Panel_PaintFinish") || written != number) {
        app.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(16));  // as fast as for a player
      }
      child.Confirm(number);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      app.SendKey("Escape");
      ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    }
  });
  int last = 0;
  runs.Check([&](Application& app, int confirmed) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    if (confirmed > last) {
      const std::string& picture = GetPicture(confirmed);
      SCOPED_TRACE(picture);
      EXPECT_TRUE(DataHelper::IsPictureHasFinished(picture));
      EXPECT_TRUE(app.StepUntil([&] { return !DataHelper::IsPicShouldRecover(picture); }, 5));
    }
    last = confirmed;
  });
  EXPECT_GT(last, 0);
}

// A stand-in for the event that keeps the power-up of a picture.
static const std::shared_ptr<ClickPaintRecord>& GetEnergy()
{
  static PerRun<std::shared_ptr<ClickPaintRecord>> energy;
  if (!*energy) {
    *energy = std::make_shared<ClickPaintRecord>();
    FromJson(Files::Read("event.json"), **energy);
  }
  return *energy;
}

TEST(KilledWhilePainting, EachRoomHasBroughtItsEnergy)
{
  const std::string picture = "cottage";
  KillRuns runs({.times = 50, .longestSeconds = 2, .leastConfirmed = 10});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    PictureGame game(app);
    ScreenOpeners::GetClickPaintRecord.Replace([](const std::string&) { return GetEnergy(); });
    ScreenOpeners::SaveClickPaintRecords.Replace(
        [] { Files::Save("event.json", ToJson(*GetEnergy()), Files::Previous::Keep); });
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
    PaintController& painting = *PaintController::Instance();
    while (!testing::Test::HasFailure()) {
      const auto& remaining = painting.GetCurrentRuntimeData()->GetRemainRooms();
      if (remaining.size() > 1) {
        const Room& room = *painting.GetCurrentPaintTextureData()->GetRoom(remaining[0]->roomID);
        painting.PaintBiggestRoom(room.groupID, false);
        if (std::filesystem::exists(Files::DataFolder() + PathDefine::GetPicSaveDataPath(picture)))
          child.Confirm(child.Confirmed() + 1);
      }
      app.Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(4));
    }
  });
  int rooms = 0;
  runs.Check([&](Application&, int) {
    if (const auto saved = FileHelper::LoadPicSaveData(picture))
      rooms = int(saved->record.steps.size());
    EXPECT_EQ(GetEnergy()->CollectEnergyCount, rooms);
  });
  EXPECT_GT(rooms, 0);
}

TEST(TheNextStart, DrawsLostThumbnailsAnew)
{
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    game.Finish("cottage");
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    Files::Delete("PicTex/cottage_PL.png");
    Files::Delete("PicTex/cottage_PH.png");
  }
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    EXPECT_TRUE(app.StepUntil([] { return !DataHelper::IsPicShouldRecover("cottage"); }, 5));
  }
}
