#include <array>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <thread>

#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/kit/DeskRun.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/VirtualScreen.h"
#include "tests/ads/UseToken.h"
#include "tests/play/Player.h"

using namespace vessa;
using namespace std::chrono_literals;

namespace {

constexpr Vec2 picture{795, 480};  // in the gallery, also below the tip about new ones

struct Spot {
  int room;
  Vec2 place;  // while the whole picture is shown
  Color32 colour;
};

// The program as players have it, in a window of its own, with a home folder that goes with the test.
struct Desk : testing::TestWithParam<int> {
  std::string DataFolder() const { return home.path + "/.local/share/vessa/"; }

  // Somebody has begun it.
  void BeginPicture()
  {
    Player player({.dataFolder = DataFolder(), .size = DeskRun::logicalSize}, &Clock::ReadDate);
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    player.Wait(2);
    player.App().Tap(picture);
    UseTokenIfAsked(player.App());
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    player.PaintColour(4);
    player.ShowWholePicture();
    player.Wait(1);
    const PaintTextureData& data = *player.Picture().GetCurrentPaintTextureData();
    for (const RoomGroupPtr& group : data.roomGroups) {
      for (const Room* const room : player.Picture().GetRemainRoomsInGroup(group->groupID)) {
        if (room->centerGridRadius > 25)  // a hand hits it
          spots.push_back({room->roomID, player.Picture().RoomToScreenPos(*room), room->color});
      }
    }
    std::ranges::shuffle(spots, random);
    for (const RuntimeRoomPtr& painted : player.Picture().GetCurrentRuntimeData()->GetFinishedRooms()) {
      const Room& room = *data.GetRoom(painted->roomID);
      spots.insert(spots.begin(), {room.roomID, player.Picture().RoomToScreenPos(room), room.color});
      ++paintedCount;
    }
  }

  static bool WaitFor(double seconds, const std::function<bool()>& condition)
  {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + std::chrono::duration<double>(seconds);
    while (!condition()) {
      if (Clock::now() > end)
        return false;
      std::this_thread::sleep_for(20ms);
    }
    return true;
  }
  static bool IsPainted(const DeskRun& desk, const Spot& spot)
  {
    const Color32 seen = desk.See(spot.place);
    const int difference = std::abs(seen.r - spot.colour.r) + std::abs(seen.g - spot.colour.g) +
                           std::abs(seen.b - spot.colour.b);
    return difference < 24;
  }
  // A long press on an area chooses its colour, as soon as the picture has come in.
  static bool Paint(DeskRun& desk, const Spot& spot)
  {
    return WaitFor(10, [&] {
      desk.MoveMouse(spot.place);
      desk.Press();
      std::this_thread::sleep_for(700ms);
      desk.Lift();
      std::this_thread::sleep_for(100ms);
      desk.Click(spot.place);
      desk.MoveMouse({5, 5});
      return WaitFor(1, [&] { return IsPainted(desk, spot); });
    });
  }
  // All at once take a minute; in full, an hour of playing.
  static void ForSomeTime(const std::function<void()>& play)
  {
    const auto end = std::chrono::steady_clock::now() + (std::getenv("FULL_TESTS") ? 900s : 10s);
    for (int i = 0; (i < 2 || std::chrono::steady_clock::now() < end) && !HasFatalFailure(); ++i)
      play();
  }
  // In any way, at any moment.
  void End(DeskRun& desk)
  {
    using Way = DeskRun::Way;
    const Way way = std::array{Way::Cross, Way::Terminal, Way::Session}[random() % 3];
    desk.AskToEnd(way);
    const DeskRun::End end = desk.WaitForEnd();
    EXPECT_EQ(end.code, 0) << int(way);
    EXPECT_EQ(end.output, "");
  }

  const VirtualScreen screen;
  const LastingFolder home;
  std::vector<Spot> spots;  // the painted ones first
  int paintedCount = 0;
  std::minstd_rand random{unsigned(GetParam()) + 1};
};

}  // namespace

// Also in the middle of the start, and of whatever chance has opened. It has nothing to complain of, such as
// frames that waited for a picture: neither for a new player nor for one who has all that the game holds.
TEST_P(Desk, EndsWheneverItIsAskedTo)
{
  if (GetParam() == 2) {
    std::filesystem::create_directories(DataFolder());
    std::filesystem::copy("tests/play/old/many", DataFolder(), std::filesystem::copy_options::recursive);
  }
  ForSomeTime([&] {
    DeskRun desk("vessa", home.path);
    ASSERT_TRUE(desk.WaitForWindow());
    desk.PlayAtRandom(double(random() % 200) / 10, random);
    End(desk);
  });
}

// What was painted is there in the next run, as the player sees it.
TEST_P(Desk, KeepsEachStroke)
{
  BeginPicture();
  ForSomeTime([&] {
    DeskRun desk("vessa", home.path);
    ASSERT_TRUE(desk.WaitForWindow());
    const auto isOpen = [&] {
      desk.Click(picture);
      return std::all_of(spots.begin(), spots.begin() + paintedCount,
                         [&](const Spot& s) { return IsPainted(desk, s); });
    };
    ASSERT_TRUE(WaitFor(30, isOpen)) << paintedCount << " areas were painted";
    const int goal = std::min(paintedCount + 1 + int(random() % 4), int(spots.size()));
    for (; paintedCount < goal; ++paintedCount)
      ASSERT_TRUE(Paint(desk, spots[paintedCount])) << spots[paintedCount].room;
    std::this_thread::sleep_for(std::chrono::milliseconds(random() % 500));
    End(desk);
  });
}

INSTANTIATE_TEST_SUITE_P(, Desk, testing::Range(1, 3));
