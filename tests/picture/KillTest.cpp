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

// On a slow phone: nothing waits for the disk, and paintings take long to be drawn.
class SlowPlayer {
public:
  explicit SlowPlayer(PictureGame& game) : m_game(game)
  {
    Files::SetFault([this](Files::Step step, const std::string& path) {
      if (path.ends_with("_PL.png") || path.ends_with("_PH.png")) {
        // What else belongs to the work comes first. The deletion of the last one can still be under way.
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

  // Until the finish screen shows and the work itself is on the disk: one that is busy with other programs
  // may take seconds for it.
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
      std::this_thread::sleep_for(std::chrono::milliseconds(16));  // as fast as for a player
    }
  }

private:
  PictureGame& m_game;
  const SlowWorkers m_free;
  std::atomic<int> m_painted = 0, m_written = 0;
};

}  // namespace

// Kills the game of somebody who finishes one picture after the other. From the finish screen he goes as he
// likes, in the end back to the main window.
static void ExpectFinishedAfterKills(float longestSeconds,
                                     void (*leave)(PictureGame& game, SlowPlayer& player,
                                                   const std::string& next))
{
  KillRuns runs({.times = 50, .longestSeconds = longestSeconds, .leastConfirmed = 1});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    Clock::SetDeviceTime(1'800'000'000 + child.Confirmed() * 100, 0);  // each child plays later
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

TEST(KilledAfterTheLastStroke, ThePictureIsFinishedAndHasItsThumbnail)
{
  ExpectFinishedAfterKills(3, [](auto&, auto&, auto&) {});
}

// The finish screen offers another picture, and a touch leads there while the thumbnails of the first one are
// still on their way.
TEST(KilledOnTheWayToTheNextPicture, TheFirstIsFinished)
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
