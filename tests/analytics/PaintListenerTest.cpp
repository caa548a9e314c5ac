#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <memory>
#include <random>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "loading/DataManager.h"
#include "tests/analytics/Reports.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

// Opens and paints pictures without the painting window.
struct Visits : PaintScreen {
  explicit Visits(const std::string& folder = {}) : PaintScreen({.dataFolder = folder})
  {
    DataManager::Instance()->LoadData();
    EXPECT_TRUE(app.StepUntil([] { return DataManager::Instance()->IsDone(); }));
    reports.Take();
  }

  void Enter(const std::string& name)
  {
    static const std::string file = pictures::MakeTestPicture({.rooms = 30, .colours = 3}).file;
    ASSERT_TRUE(OpenPicture(app, file, name));
    StepFor(app, 0.1f);
  }
  static void Leave()
  {
    UIBridge::onBeforePaintViewExit.Raise({.exitReason = PaintViewExitArgs::ExitReason::ClickBack});
  }
  static void Select(int group, bool isNew = true)
  {
    UIBridge::onClickColorBlock.Raise({.isRepeat = !isNew, .groupId = group});
  }
  void Paint(int group, int count = 1)
  {
    while (--count >= 0)
      EXPECT_TRUE(Controller().PaintBiggestRoom(group, false));
  }
  std::size_t CountRemaining(int group)
  {
    return Controller().GetCurrentRuntimeData()->GetRoomGroup(group)->remainRooms.size();
  }

  Reports reports;
};

// Returns the value of a JSON parameter in the line, or "none".
std::string Find(const std::string& line, const std::string& key)
{
  const std::size_t begin = line.find("\"" + key + "\":");
  if (begin == std::string::npos)
    return "none";
  const std::size_t from = begin + key.size() + 3;
  const std::size_t to = line[from] == '"' ? line.find('"', from + 1) + 1 : line.find_first_of(",}", from);
  return line.substr(from, to - from);
}

}  // namespace

TEST(PaintListenerTest, ReportsHintsAndSlowColourChanges)
{
  Visits game;
  game.Enter("cat");
  game.Paint(1);
  StepFor(game.app, 29);
  game.Select(2);
  StepFor(game.app, 2);
  game.Select(2, false);  // selects the same colour again
  EXPECT_EQ(game.reports.Take(), "");
  game.Select(3);
  const std::string stuck = game.reports.Take();
  EXPECT_EQ(Find(stuck, "e_action"), "\"switch_over30s\"") << stuck;
  EXPECT_EQ(Find(stuck, "e_source"), "2");
  EXPECT_NEAR(std::stoi(Find(stuck, "e_number")), 31000, 100);
  EXPECT_EQ(Find(stuck, "e_cell_number"), "none");
  StepFor(game.app, 10);
  game.Select(1);
  EXPECT_EQ(game.reports.Take(), "");

  game.Paint(2, int(game.CountRemaining(2)) - 5);
  GameResponse::Paint::onPaintHint.Raise({.groupID = 2});
  GlobalData::OfThisRun().IsInPaintGuide = true;
  GameResponse::Paint::onPaintHint.Raise({.groupID = 2});
  GlobalData::OfThisRun().IsInPaintGuide = false;
  const std::string hint = game.reports.Take();
  EXPECT_EQ(std::ranges::count(hint, '\n'), 1) << hint;
  EXPECT_EQ(std::ranges::count(Find(hint, "e_cell_number"), ','), 4) << hint;
}

TEST(PaintListenerTest, ReportsUnpaintedAreasWhenLeaving)
{
  Visits game;
  struct Case {
    int remaining;
    int named;  // number of unpainted areas that the report lists; unused if none remain
  };
  for (const auto& [remaining, named] : std::initializer_list<Case>{{11, 3}, {10, 10}, {8, 8}, {0, -1}}) {
    SCOPED_TRACE(remaining);
    game.Enter("cat" + std::to_string(remaining));
    const int ofColour = std::min(remaining, 3);
    game.Select(1);
    game.Paint(1, int(game.CountRemaining(1)) - ofColour);
    game.Paint(2, int(game.CountRemaining(2)) - (remaining - ofColour + 1) / 2);
    game.Paint(3, int(game.CountRemaining(3)) - (remaining - ofColour) / 2);
    game.reports.Take();
    game.Leave();
    const std::string told = game.reports.Take();
    EXPECT_EQ(told.find("exit_color") == std::string::npos, remaining == 0) << told;
    if (remaining > 0) {
      EXPECT_EQ(Find(told, "e_cell_count"), std::to_string(remaining)) << told;
      EXPECT_EQ(std::ranges::count(Find(told, "e_cell_number"), ',') + 1, named) << told;
      EXPECT_NE(told.find("\"e_source\":1,"), std::string::npos) << told;
    }
    EXPECT_NE(told.find(remaining == 0 ? "\"finish\"" : "\"unfinish\""), std::string::npos) << told;
  }
}

TEST(PaintListenerTest, DoesNotReportAFinishedColourAsSelected)
{
  Visits game;
  game.Enter("cat");
  game.Select(1);
  game.Paint(1, int(game.CountRemaining(1)));
  game.reports.Take();
  game.Leave();
  EXPECT_EQ(Find(game.reports.Take().substr(0), "e_source"), "-1");
}

// Opens, paints and leaves pictures at random. The painting time saved for a picture must count each visit
// from its first stroke until the picture is finished or closed, without pauses.
TEST(PaintListenerTest, CountsPaintingTimeFromTheFirstStroke)
{
  auto folder = std::make_unique<LastingFolder>();
  auto game = std::make_unique<Visits>(folder->path);
  std::mt19937 random(7);
  const auto pick = [&](int below) { return int(random() % unsigned(below)); };
  std::map<std::string, double> expected;
  const auto pass = [&](int frames) {
    for (int i = 0; i < frames; ++i)
      game->app.Step();
    return frames * double(Application::frameLength);
  };
  for (int visit = 0; visit < 20; ++visit) {
    // built-in pictures, since paintings of pictures in no catalogue aren't recorded
    const std::string name = DataHelper::GetBuiltinPicList()->at(pick(4));
    SCOPED_TRACE(std::to_string(visit) + " " + name);
    if (DataHelper::IsPictureHasFinished(name)) {  // starts a finished picture from the beginning
      DataHelper::DeletePicSaveData(name, true);
      expected[name] = 0;
    }
    game->Enter(name);
    pass(pick(200));  // only looks at the picture, which doesn't count as painting
    const bool paints = pick(5) > 0;
    double time = 0;
    if (paints) {
      const auto data = game->Controller().GetCurrentRuntimeData();
      game->Paint(data->GetRemainGroups()[0]->groupID);
      time += pass(1 + pick(300));
      if (pick(3) == 0) {
        game->app.SetPaused(true);
        game->app.Step(3600);
        game->app.SetPaused(false);
      }
      time += pass(pick(100));
    }
    const int end = pick(4);
    if (end == 0) {  // the game is killed: only the time of this visit may be lost
      auto left = std::make_unique<LastingFolder>(folder->path);
      game = nullptr;
      folder = std::move(left);
      game = std::make_unique<Visits>(folder->path);
      const MyPictureInfo* const work = DataHelper::GetMyPic(name);
      const double kept = work ? work->totalPaintTime : 0;
      EXPECT_GE(kept, expected[name] - 0.01);
      EXPECT_LE(kept, expected[name] + time + 0.1);
      expected[name] = kept;
      continue;
    }
    if (end == 1 && paints) {
      for (const int group : {1, 2, 3})
        game->Paint(group, int(game->CountRemaining(group)));
      game->app.StepUntil([&] {
        const bool isReady = game->Controller().GetCurrentState() == PaintController::State::Ready;
        time += isReady ? double(Application::frameLength) : 0;
        return !isReady;
      });
      StepFor(game->app, 1);
    }
    game->Leave();
    if (paints)
      expected[name] += time;
    const MyPictureInfo* const work = DataHelper::GetMyPic(name);
    EXPECT_NEAR(work ? work->totalPaintTime : 0, expected[name], 2 * Application::frameLength * (visit + 1));
    pass(30);
  }
}
