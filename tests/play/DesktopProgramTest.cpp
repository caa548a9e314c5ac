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

// position of a thumbnail in the gallery; the tip about new pictures doesn't cover it
constexpr Vec2 picture{795, 480};

struct Spot {
  int room;
  Vec2 place;  // the room's position while the whole picture is visible
  Color32 colour;
};

// Runs the real program in a window on a virtual screen, with a temporary home folder.
struct DesktopProgram : testing::TestWithParam<int> {
  std::string DataFolder() const { return home.path + "/.local/share/vessa/"; }

  // Begins a picture in this process, and stores where its rooms are.
  void BeginPicture()
  {
    Player player({.dataFolder = DataFolder()}, &Clock::ReadDate);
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
        if (room->centerGridRadius > 25)  // large enough to be hit with the mouse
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
  // Chooses the room's colour by a long press, then paints the room. Repeats that until the picture is loaded
  // and the room is painted.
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
  // Repeats the function at least twice, and for 10 seconds, or for 15 minutes in "./test full".
  static void ForSomeTime(const std::function<void()>& play)
  {
    const auto end = std::chrono::steady_clock::now() + (std::getenv("FULL_TESTS") ? 900s : 10s);
    for (int i = 0; (i < 2 || std::chrono::steady_clock::now() < end) && !HasFatalFailure(); ++i)
      play();
  }
  // Asks the program to end in one of three ways: window button, terminal signal or end of the session.
  // Expects a normal end without messages.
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
  std::vector<Spot> spots;  // rooms of the picture, the painted ones first
  int paintedCount = 0;
  std::minstd_rand random{unsigned(GetParam()) + 1};
};

}  // namespace

// The program must end at any moment, also during the start and with any window open. It must write no
// messages, such as warnings about slow frames. One of the cases starts with a player who has finished 10,000
// pictures.
TEST_P(DesktopProgram, QuitsAtAnyTimeWhenAsked)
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

TEST_P(DesktopProgram, KeepsAllPaintedAreasAfterARestart)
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

INSTANTIATE_TEST_SUITE_P(, DesktopProgram, testing::Range(1, 3));
