#include <atomic>
#include <filesystem>
#include <thread>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/base/PerRun.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/events/Opening.h"
#include "paint/ClickPaintRecord.h"
#include "picture/RecommendPanel.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

static const std::string& GetPicture(int number)
{
  static const std::vector<std::string> names = {"cottage", "cat", "cupcake", "fish", "owl", "daisy"};
  return names[number % names.size()];
}

static bool IsShown(const std::string& window)
{
  return UIManager::Instance()->IsWindowShown(window);
}

namespace {

// Simulates a slow phone: the game doesn't wait for the disk, and images take long to be written.
class SlowPlayer {
public:
  explicit SlowPlayer(PictureGame& game) : m_game(game)
  {
    Files::SetFault([this](Files::Step step, const std::string& path) {
      if (path.ends_with("_PL.png") || path.ends_with("_PH.png")) {
        // The painting's other files are written before its images. Only Replace counts, since the deletion
        // of an older version may still be running.
        if (step == Files::Step::Replace &&
            path.find("/" + GetPicture(m_painted) + "_P") != std::string::npos)
          m_written = m_painted.load();
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
      }
      return 0;
    });
  }
  ~SlowPlayer() { Files::SetFault(nullptr); }
  SlowPlayer(const SlowPlayer&) = delete;

  // Finishes a picture. Waits for the finish screen and until the painting is stored, which can take seconds
  // on a busy disk.
  void Finish(int number)
  {
    DataHelper::DeletePicSaveData(GetPicture(number), true);
    m_game.Finish(GetPicture(number));
    m_painted = number;
    WaitFor([&] { return IsShown("Panel_PaintFinish") && m_written == number; });
  }
  void WaitFor(const std::function<bool()>& condition)
  {
    while (!condition()) {
      m_game.app.Step();
      // as fast as in a real game, about 60 frames per second
      std::this_thread::sleep_for(std::chrono::milliseconds(16));
    }
  }

private:
  PictureGame& m_game;
  const SlowWorkers m_free;
  std::atomic<int> m_painted = 0, m_written = 0;
};

}  // namespace

// Finishes one picture after the other and kills the game at random moments. The picture that was confirmed
// last must be finished at the next start. "leave" is called on the finish screen and can open another
// picture.
static void ExpectFinishedAfterKills(float longestSeconds,
                                     void (*leave)(PictureGame& game, SlowPlayer& player,
                                                   const std::string& next))
{
  KillRuns runs({.times = 50, .longestSeconds = longestSeconds, .leastConfirmed = 1});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    // the clock must advance from one run to the next
    Clock::SetDeviceTime(1'800'000'000 + child.Confirmed() * 100, 0);
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    SlowPlayer player(game);
    for (int number = child.Confirmed() + 1; !testing::Test::HasFailure(); ++number) {
      player.Finish(number);
      child.Confirm(number);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      leave(game, player, GetPicture(number + 1));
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

TEST(KilledGame, KeepsAFinishedPictureAndItsThumbnail)
{
  ExpectFinishedAfterKills(3, [](auto&, auto&, auto&) {});
}

// The player opens a recommended picture from the finish screen, while the images of the finished one are
// still being written. After a kill, the first picture must still be finished.
TEST(KilledGame, KeepsAFinishedPictureWhileTheNextOpens)
{
  ExpectFinishedAfterKills(5, [](PictureGame& game, SlowPlayer& player, const std::string& next) {
    DataHelper::DeletePicSaveData(next, true);
    DataHelper::AddWatchUnlockVideoPic(next);
    PictureItemClickArgs click{.picName = next,
                               .extraData = std::make_shared<NormalPicClickExtraData>(
                                   PicViewType::Recommend, DataHelper::PicTypeInUI::baseType)};
    game.app.Find("recommendPanel")->Get<RecommendPanel>()->picItemBtnHandler(click);
    UIBridge::onPictureItemClick.Raise(click);
    player.WaitFor([] { return IsShown("Panel_PaintView"); });
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
    EXPECT_EQ(PaintController::Instance()->GetCurrentPaintTextureData()->picNameID, next);
  });
}

// Returns the energy collected while painting. In the game, an event stores it.
static const std::shared_ptr<ClickPaintRecord>& GetEnergy()
{
  static PerRun<std::shared_ptr<ClickPaintRecord>> energy;
  if (!*energy) {
    *energy = std::make_shared<ClickPaintRecord>();
    FromJson(Files::Read("event.json"), **energy);
  }
  return *energy;
}

TEST(KilledGame, KeepsTheEventEnergyOfEachPaintedArea)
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
