/*
 * Runs the game offline on a temporary data folder and checks that hints, tokens and buckets are
 * neither lost nor paid twice. PropsRun is one run of the game, and a second one on the same
 * folder, or on a copy of it, shows what was really saved. The counts exist twice: the true
 * numbers, and the numbers on the counters, which may lag behind until an animation has played.
 * Several tests damage files or make writes fail between two runs. Changes become visible to
 * listeners after a step of the application, so most checks follow a call of Step.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <limits>
#include <optional>

#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/HeldProps.h"
#include "data/PathDefine.h"
#include "data/ShowProxy.h"
#include "data/UserPropDataProxy.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/GameStatus.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Paint.h"
#include "loading/DataManager.h"
#include "net/NetDataManager.h"
#include "net/ServerRecords.h"

using namespace vessa;

namespace {

using Counts = std::vector<int>;  // numbers of hints, tokens and buckets

// The true numbers, in the order hints, tokens, buckets that the expected lists use.
Counts GetCounts()
{
  return {DataHelper::GetPropCount(PropType::Hint), DataHelper::GetPropCount(PropType::VideoToken),
          DataHelper::GetPropCount(PropType::Bucket)};
}

// The numbers on the counters, which can be lower than those from GetCounts while gains are held
// back.
Counts GetShown()
{
  return {DataHelper::GetPropCount_Show(PropType::Hint), DataHelper::GetPropCount_Show(PropType::VideoToken),
          DataHelper::GetPropCount_Show(PropType::Bucket)};
}

// A run of the game that continues with the data of earlier runs.
struct PropsRun {
  // The order matters: the game goes offline before it starts, and isNewUser is set before
  // loading, where a new player gets 3 hints and 3 tokens. Loading takes several steps, so the
  // constructor waits for its end before it announces the data.
  explicit PropsRun(const std::string& folder, bool isNewUser = false) : app({.dataFolder = folder})
  {
    HttpClient::SetOffline(true);
    RegisterModules();
    StartUp::Run();
    GlobalData::OfThisRun().isNewUser = isNewUser;
    DataManager::Instance()->LoadData();
    app.StepUntil([] { return DataManager::Instance()->IsDone(); });
    GameResponse::Common::onDataInitFinish.Raise({});
  }

  Application app;
};

// Records the events about changed numbers of hints, tokens and buckets.
struct Heard : Tracked {
  Heard()
  {
    GameResponse::Data::onPropCountChanged.Subscribe(this, &Heard::OnChange);
    GameResponse::Data::onShowProxyChanged.Subscribe(this, &Heard::OnShown);
  }
  void OnChange(const PropCountChangedArgs& args) { changes.push_back(args); }
  void OnShown() { ++shown; }

  std::vector<PropCountChangedArgs> changes;
  int shown = 0;
};

struct HintsAndTokens : testing::Test {
  // As a member of the fixture it outlives the runs inside a test, so the game can still write
  // while it shuts down.
  const LastingFolder folder;
};

std::string ReadAll(const std::string& path)
{
  // A file that does not exist yet reads as an empty string, as happens before the very first run.
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator(file), std::istreambuf_iterator<char>()};
}

}  // namespace

TEST_F(HintsAndTokens, ForNewPlayersAreSavedAtOnce)
{
  std::optional<LastingFolder> after;
  {
    PropsRun run(folder.path, true);
    EXPECT_EQ(GetCounts(), (Counts{3, 3, 0}));
    EXPECT_EQ(GetShown(), (Counts{3, 3, 0}));
    Files::WaitForAll();
    // Copied while the game still runs, so anything it would save at shutdown is missing. The
    // second run must find the 3 hints and 3 tokens in this copy.
    after.emplace(folder.path);
  }
  {
    PropsRun run(after->path);
    EXPECT_EQ(GetCounts(), (Counts{3, 3, 0}));
  }
}

TEST_F(HintsAndTokens, SurviveDamageToOneOfTwoCopies)
{
  const std::string file = folder.path + "/" + PathDefine::GetPlayerSavePath("userProp");
  const std::string texts = folder.path + "/Phone/texts.log";
  std::string before;
  // The lambdas capture by reference, so the last one writes the text that "before" holds in its
  // own round. That text predates the newest bucket, and the save file with the higher number has
  // to win.
  const std::vector<std::pair<std::string, std::function<void()>>> damages = {
      {"nothing", [] {}},
      {"a short file", [&] { std::filesystem::resize_file(file, 7); }},
      {"a missing file", [&] { std::filesystem::remove(file); }},
      {"lost preferences", [&] { std::filesystem::remove_all(folder.path + "/Phone"); }},
      {"older preferences", [&] { std::ofstream(texts, std::ios::binary) << before; }},
  };
  int buckets = 0;
  for (const auto& [name, damage] : damages) {
    SCOPED_TRACE(name);
    before = ReadAll(texts);
    {
      // Just the first round starts as a new player. Later rounds continue with the folder that
      // the previous damage and recovery left behind.
      PropsRun run(folder.path, buckets == 0);
      EXPECT_TRUE(
          DataHelper::AddPropCount(1, PropType::Bucket, PropChangedReason::Editor, {.savesAtOnce = true}));
      ++buckets;
      Files::WaitForAll();
      run.app.Step();
    }
    // Without this check, removing a file that was not there would pass as damage survived.
    ASSERT_TRUE(std::filesystem::exists(file));
    damage();
    PropsRun run(folder.path);
    EXPECT_EQ(GetCounts(), (Counts{3, 3, buckets}));
  }
}

// Makes all further writes to an open file fail, as if the disk were full.
static void RefuseWrites(const std::string& path)
{
  // Writes to /dev/full fail with "no space left". Duplicating it onto the descriptor that the
  // game already holds makes the game's own handle fail without its knowledge.
  const int full = open("/dev/full", O_WRONLY);
  for (const auto& file : std::filesystem::directory_iterator("/proc/self/fd")) {
    // An entry can vanish while the folder is read. With an error code the link then reads as an
    // empty path, which matches nothing, instead of throwing.
    std::error_code closed;
    if (std::filesystem::read_symlink(file, closed) == path)
      dup2(full, std::stoi(file.path().filename()));
  }
  // The duplicates stay open, so writes by the game keep failing after this.
  close(full);
}

TEST_F(HintsAndTokens, AreNotSavedWhilePreferencesCannotBeWritten)
{
  std::optional<LastingFolder> refused, written;
  {
    PropsRun run(folder.path, true);
    const std::string texts = folder.path + "/Phone/texts.log", next = texts + ".next";
    // Writes from the start must be finished first, so that the change below is the one that gets
    // refused.
    Files::WaitForAll();
    run.app.Step();
    std::filesystem::create_directory(next);  // prevents the game from replacing the file with a new one
    RefuseWrites(texts);
    DataHelper::AddPropCount(200, PropType::Hint, PropChangedReason::Editor, {.savesAtOnce = true});
    Files::WaitForAll();
    EXPECT_TRUE(Files::HasRefusedWork());
    // This copy shows the state if the game ended during the failure: still 3 hints, because the
    // new number must not reach the save file ahead of the preferences.
    refused.emplace(folder.path);
    // With the directory gone the game can replace the refusing file by a new one, so the repeated
    // work succeeds and the second copy holds 203 hints.
    std::filesystem::remove(next);
    Files::TryAgain();
    Files::WaitForAll();
    EXPECT_FALSE(Files::HasRefusedWork());
    written.emplace(folder.path);
  }
  for (const auto& [after, hints] : {std::pair(&*refused, 3), std::pair(&*written, 203)}) {
    PropsRun run(after->path);
    EXPECT_EQ(GetCounts(), (Counts{hints, 3, 0}));
  }
}

TEST_F(HintsAndTokens, ChangesApplyCompletelyOrNotAtAll)
{
  constexpr auto hint = PropType::Hint;
  constexpr auto token = PropType::VideoToken;
  constexpr int most = std::numeric_limits<int>::max();
  struct Case {
    std::vector<AddPropInfo> change;
    bool isDone;
    Counts counts;
  };
  // The cases share one run, so each starts from the counts of the one before. Two changes of -2
  // fail together although either alone would fit into 3. A change of 0 counts as done. Tokens
  // stop at the largest int instead of overflowing.
  const std::vector<Case> cases = {
      {{}, false, {3, 3, 0}},
      {{{hint, -4}}, false, {3, 3, 0}},
      {{{hint, 1}, {token, -4}}, false, {3, 3, 0}},
      {{{hint, -2}, {hint, -2}}, false, {3, 3, 0}},
      {{{hint, 0}}, true, {3, 3, 0}},
      {{{hint, -3}}, true, {0, 3, 0}},
      {{{token, most}, {token, most}}, true, {0, most, 0}},
  };
  PropsRun run(folder.path, true);
  for (std::size_t i = 0; i < cases.size(); ++i) {
    SCOPED_TRACE(i);
    // Listens anew for each case. A change that is done raises one event, even with two entries,
    // and a refused one raises none.
    const Heard heard;
    EXPECT_EQ(DataHelper::AddMultiPropCount(cases[i].change, PropChangedReason::Use), cases[i].isDone);
    run.app.Step();
    EXPECT_EQ(GetCounts(), cases[i].counts);
    EXPECT_EQ(GetShown(), cases[i].counts);
    EXPECT_EQ(heard.changes.size(), std::size_t(cases[i].isDone));
  }
}

TEST_F(HintsAndTokens, CountersShowSpendingAtOnceButGainsAfterTheirAnimation)
{
  PropsRun run(folder.path, true);
  const Heard heard;
  // Optional, so that the hold can be released in the middle of the test.
  auto held = std::make_optional<HeldProps>();
  // The true numbers are now 10, 2 and 2, but the gains are held back and the counters show 3, 2
  // and 0.
  DataHelper::AddMultiPropCount({{PropType::Hint, 7}, {PropType::VideoToken, -1}, {PropType::Bucket, 2}},
                                PropChangedReason::Achievement);
  run.app.Step();
  EXPECT_EQ(GetShown(), (Counts{3, 2, 0})) << "what was spent shows at once";
  ASSERT_EQ(heard.changes.size(), 1u);
  EXPECT_EQ(heard.changes[0].changeList.size(), 3u);
  DataHelper::AddPropCount(-1, PropType::Hint, PropChangedReason::Use);
  EXPECT_EQ(GetShown(), (Counts{2, 2, 0})) << "spending shows no new ones";
  DataHelper::AddPropCount_Show(PropType::Hint, 5);
  EXPECT_EQ(GetShown(), (Counts{7, 2, 0}));
  // 7 + 5 would give 12, but 10 - 1 = 9 hints exist, so the counter stops there.
  DataHelper::AddPropCount_Show(PropType::Hint, 5);
  EXPECT_EQ(GetShown(), (Counts{9, 2, 0})) << "never more than there are";

  // Once nothing holds props back, the 2 buckets appear although no animation has shown them.
  held.reset();
  run.app.Step();
  EXPECT_EQ(GetShown(), (Counts{9, 2, 2}));
  DataHelper::AddPropCount(1, PropType::Bucket, PropChangedReason::Achievement);
  run.app.Step();
  EXPECT_EQ(GetShown(), (Counts{9, 2, 3})) << "nobody shows this one, so it is there";

  const HeldProps waiting;  // holds back new props, except on the painting screen
  GameStatus::isInPainting = true;
  DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::WatchVideo);
  run.app.Step();
  // The flag does not belong to the run, so it is reset before it can affect other tests.
  GameStatus::isInPainting = false;
  EXPECT_EQ(GetShown(), (Counts{10, 2, 3}));
}

TEST_F(HintsAndTokens, ArePaidOnceForAFinishedCollection)
{
  PropsRun run(folder.path);
  // The feature data has to be loaded before the events below, which add a collection and finish
  // its pictures.
  NetDataManager::Instance()->LoadData();
  ASSERT_TRUE(run.app.StepUntil([] { return NetDataManager::Instance()->IsDone(); }));
  TempData_FeatureConfig sea{.featureId = "sea"};
  for (const char* const name : {"crab", "whale"}) {
    // The reference is filled before the next round, where emplace_back may move the elements.
    TempData_FeaturePicture& picture = sea.pics.emplace_back();
    picture.picName = name;
    picture.featureId = "sea";
  }
  GameResponse::NetLoad::onFinishLoadFeatureConfig.Raise({.featureList = {sea}});
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = "crab"});
  // One of two pictures is finished, so nothing is paid. After the second one the reward is paid
  // at the first request and refused at the next, which leaves 2 hints and 2 tokens.
  EXPECT_FALSE(DataHelper::GatherFeatureReward("sea"));
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = "whale"});
  EXPECT_EQ(DataHelper::GetFeatureRewardType("sea"), FeatureRewardStatus::NoGet);
  EXPECT_TRUE(DataHelper::GatherFeatureReward("sea"));
  EXPECT_FALSE(DataHelper::GatherFeatureReward("sea"));
  EXPECT_EQ(GetCounts(), (Counts{2, 2, 0}));
}
