#include <gtest/gtest.h>

#include <filesystem>
#include <optional>
#include <set>

#include "app/DataSaver.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/StartUp.h"
#include "framework/events/Finish.h"
#include "framework/events/Painting.h"
#include "loading/DataManager.h"
#include "net/NetDataManager.h"
#include "paint/PaintController.h"
#include "tests/data/KnownPictures.h"
#include "tests/engine/PowerCuts.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

// Starts the game without its windows, which would open and close pictures by themselves.
void StartGame(Application& app)
{
  HttpClient::SetOffline(true);
  RegisterModules();
  ASSERT_TRUE(app.Start("Game"));
  StartUp::Run();
  DataManager::Instance()->LoadData();
  ASSERT_TRUE(app.StepUntil([] { return DataManager::Instance()->IsDone(); }));
  NetDataManager::Instance()->LoadData();
  ASSERT_TRUE(app.StepUntil([] { return NetDataManager::Instance()->IsDone(); }));
}

constexpr int rooms = 9;
const std::string& PictureFile()
{
  static const std::string file = pictures::MakeTestPicture({.rooms = rooms, .colours = 3}).file;
  return file;
}

// The functions below define what the player does with each picture, by its number. All changes of a picture
// are confirmed together.
int StrokesOf(int number)
{
  return number % rooms + 1;
}
bool IsLiked(int number)
{
  return number % 3 == 0;
}
bool IsDeleted(int number)
{
  return number % 5 == 4;
}

// tokens at the beginning; each picture costs one
constexpr int tokens = 1'000'000;

void Play(Application& app, int number)
{
  const std::string name = std::to_string(number);
  MakeKnown({name});
  ASSERT_TRUE(OpenPicture(app, PictureFile(), name)) << number;
  PaintController& controller = *PaintController::Instance();
  UIBridge::onPaintViewAfterShow.Raise({});
  const int present = int(controller.GetCurrentRuntimeData()->GetFinishedRooms().size());
  for (int stroke = present; stroke < StrokesOf(number); ++stroke) {
    int group = 1;
    while (controller.GetRemainRoomsInGroup(group).empty())
      ++group;
    controller.PaintBiggestRoom(group, false);
    app.Step();
  }
  app.StepUntil([&] { return number % rooms + 1 < rooms || DataHelper::IsPicHaveFinished(name); });
  UIBridge::onBeforePaintViewExit.Raise({.exitReason = PaintViewExitArgs::ExitReason::ClickBack});
  if (IsLiked(number))
    DataHelper::RecordFavouritePic(name);
  if (IsDeleted(number))
    DataHelper::DeletePicSaveData(name, true);
  const int left = DataHelper::GetPropCount(PropType::VideoToken);
  if (left < tokens / 2)
    DataHelper::AddPropCount(tokens - left, PropType::VideoToken, PropChangedReason::Editor);
  if (!DataHelper::IsPicHasWatchedUnlockVideo(name)) {
    DataHelper::AddPropCount(-1, PropType::VideoToken, PropChangedReason::UnlockPic);
    DataHelper::AddWatchUnlockVideoPic(name);
  }
  const int buckets = DataHelper::GetPropCount(PropType::Bucket);
  DataHelper::AddPropCount(number - buckets, PropType::Bucket, PropChangedReason::Editor);
  DataSaver::Instance()->SaveData();
  Files::WaitForAll();
}

void Check(int number)
{
  const std::string name = std::to_string(number);
  SCOPED_TRACE(name);
  EXPECT_EQ(DataHelper::IsPicMyFavourite(name), IsLiked(number));
  EXPECT_EQ(DataHelper::IsPicHaveFinished(name), StrokesOf(number) == rooms);
  EXPECT_EQ(DataHelper::IsPictureHasPainted(name), !IsDeleted(number));
  const auto record = FileHelper::LoadPicSaveData(name);
  ASSERT_EQ(record.has_value(), !IsDeleted(number));
  if (record) {
    EXPECT_EQ(int(record->record.steps.size()), StrokesOf(number));
  }
}

}  // namespace

namespace {

template <class Child>
void PlayPictures(Application& app, Child& child)
{
  StartGame(app);
  for (int number = child.Confirmed() + 1; !testing::Test::HasFailure(); ++number) {
    Play(app, number);
    child.Confirm(number);
  }
}

void CheckPictures(Application& app, int confirmed)
{
  StartGame(app);
  for (int number = 1; number <= confirmed; ++number)
    Check(number);
  EXPECT_GE(DataHelper::GetPropCount(PropType::Bucket), confirmed);
  if (const int left = DataHelper::GetPropCount(PropType::VideoToken); left > tokens / 2) {
    const bool isNextOpen = DataHelper::IsPicHasWatchedUnlockVideo(std::to_string(confirmed + 1));
    EXPECT_LE(tokens - left, confirmed + isNextOpen) << "a token is gone without its picture";
  }
  for (const std::string& file : Files::List("PicSave", ".pg")) {
    const std::string name = file.substr(0, file.size() - 3);
    EXPECT_TRUE(DataHelper::IsPictureHasPainted(name)) << name;
    EXPECT_TRUE(FileHelper::LoadPicSaveData(name)) << name;
  }
}

}  // namespace

TEST(SavedGame, KeepsAllSavedWorkWhenKilled)
{
  KillRuns runs({.times = 200, .longestSeconds = 0.6f, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) { PlayPictures(app, child); });
  int last = 0;
  runs.Check([&](Application& app, int confirmed) {
    CheckPictures(app, confirmed);
    last = confirmed;
  });
  EXPECT_GT(last, 0);
}

TEST(SavedGame, KeepsAllSavedWorkAfterPowerCuts)
{
  PowerCuts cuts({.lastConfirmed = 5, .cuts = std::getenv("FULL_TESTS") ? 0 : 15});
  cuts.Play([](Application& app, PowerCuts::Child& child) { PlayPictures(app, child); });
  cuts.Check(&CheckPictures);
}

TEST(SavedGame, LosesFewerThanTenStrokesWhenKilled)
{
  const std::string file =
      pictures::MakeTestPicture({.rooms = 100, .colours = 1, .width = 512, .height = 512}).file;
  const auto paint = [&](Application& app, const std::function<void(int)>& afterEach) {
    OpenPicture(app, file, "open");
    PaintController& controller = *PaintController::Instance();
    UIBridge::onClickColorBlock.Raise({.groupId = 1});
    const auto rooms = controller.GetRemainRoomsInGroup(1);
    int strokes = 100 - int(rooms.size());
    for (const Room* room : rooms) {
      controller.GetSide<IPaintDragCtrl>()->onPressUp.Raise(controller.RoomToScreenPos(*room));
      app.Step();
      afterEach(++strokes);
    }
  };
  KillRuns runs({.times = 50, .longestSeconds = 0.5f});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    StartGame(app);
    paint(app, [&](int strokes) {
      if (strokes % 10 != 0 || strokes == 100)
        return;
      Files::WaitForAll();
      child.Confirm(strokes);
    });
  });
  runs.Check([&](Application& app, int confirmed) {
    StartGame(app);
    const auto record = FileHelper::LoadPicSaveData("open");
    ASSERT_EQ(record.has_value() || confirmed > 0, record.has_value());
    if (!record)
      return;
    EXPECT_GE(int(record->record.steps.size()), confirmed);
    std::set<int> painted;
    for (const StepInfo& step : record->record.steps)
      EXPECT_TRUE(painted.insert(step.roomID).second) << "painted twice";
  });
}

namespace {

// Paints while the disk is full, then simulates a power failure: the next run gets the files that are on the
// disk at that moment.
void PaintOnFullDisk(const std::function<int(Files::Step, const std::string&)>& fault,
                     const std::function<void()>& check)
{
  const LastingFolder folder;
  std::optional<LastingFolder> after;
  {
    Application app({.dataFolder = folder.path});
    StartGame(app);
    Play(app, 6);
    Files::SetFault(fault);
    Play(app, rooms - 1);
    after.emplace(folder.path);
    Files::SetFault({});
  }
  {
    Application app({.dataFolder = after->path});
    StartGame(app);
    check();
  }
}

}  // namespace

TEST(SavedGame, UsesTheReserveFileToSaveOnAFullDisk)
{
  const auto isFull = [](Files::Step step, const std::string&) {
    const bool hasReserve = std::filesystem::exists(Files::DataFolder() + "reserve");
    return step == Files::Step::Write && hasReserve ? ENOSPC : 0;
  };
  PaintOnFullDisk(isFull, [] {
    Check(6);
    Check(rooms - 1);
  });
}

TEST(SavedGame, KeepsEarlierPicturesIfWritingFails)
{
  const auto isFull = [](Files::Step step, const std::string&) {
    return step == Files::Step::Write ? ENOSPC : 0;
  };
  PaintOnFullDisk(isFull, [] {
    Check(6);
    EXPECT_FALSE(DataHelper::IsPictureHasPainted(std::to_string(rooms - 1)));
  });
}
