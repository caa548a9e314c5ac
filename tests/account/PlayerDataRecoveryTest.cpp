/*
 * Checks that paintings whose list of works is lost can be found again from their own files.
 * LoseSave() writes paintings made by MakePainting(), cuts some files short and removes the list.
 * Recovery then restores them through the window, as a player would, while the test with kills
 * runs PlayerDataRecovery directly. The tests cover damaged files, a server that refuses, kills in
 * the middle of the work, and how progress is judged from the strokes.
 */
#include <filesystem>
#include <fstream>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/FileHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/widgets/Text.h"
#include "picture/PlayerDataRecovery.h"
#include "tests/account/Device.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Paints the areas 0 to rooms - 1 in turn, times times over, and then the area last. That last
// stroke sets the highest area number, from which the recovery can tell how many areas there are.
// MakePainting(name, 2, 5) paints 0, 1 and 5, which is 3 of 6 areas. Without rooms, there are no
// strokes at all.
PictureSaveData MakePainting(const std::string& name, int rooms, int last, int times = 1)
{
  PictureSaveData data{.picNameID = name, .timestamp = "1000"};
  for (int room = 0; room < rooms * times; ++room)
    data.record.steps.push_back({room % rooms, 0, 0});
  if (rooms > 0)
    data.record.steps.push_back({last, 0, 0});
  return data;
}

// The groups follow each other in the list of names: 0 to 199 are finished, 200 to 229 unfinished,
// 230 to 259 painted over nine times, and 260 to 299 get damaged.
constexpr int finished = 200, unfinished = 30, doubled = 30, cutShort = 40;

void RemoveSave(const std::string& folder)
{
  const std::string save = folder + "/" + PathDefine::GetPlayerSavePath("user");
  // The ".old" file beside the save goes too, so that no list of works is left. A file that
  // doesn't exist is no error here.
  std::filesystem::remove(save);
  std::filesystem::remove(save + ".old");
}

// Creates paintings of 300 pictures with six areas each, damages 40 of the files, and deletes the list of
// works that refers to the paintings.
void LoseSave(const LastingFolder& folder)
{
  const int pictures = finished + unfinished + doubled + cutShort;
  std::vector<std::string> names;
  {
    // The device must be gone before the files are changed below, so that the running game can't
    // write its list of works again.
    Device device(folder, pictures + 40);
    names = device.open;
    names.insert(names.end(), device.locked.begin(), device.locked.end());
    // With fewer names, resize() would fill the rest with empty ones.
    ASSERT_GE(int(names.size()), pictures);
    names.resize(pictures);
    for (int i = 0; i < pictures; ++i)
      FileHelper::SavePicData(i < finished                ? MakePainting(names[i], 6, 5)
                              : i < finished + unfinished ? MakePainting(names[i], 2, 5)
                                                          : MakePainting(names[i], 2, 5, 9));
  }
  for (int i = finished + unfinished + doubled; i < pictures; ++i) {
    const std::string path = folder.path + "/" + PathDefine::GetPicSaveDataPath(names[i]);
    // The files still exist and are found, but 30 bytes are too few to read a painting from them.
    // They are the 40 that the window reports.
    std::filesystem::resize_file(path, 30);
  }
  RemoveSave(folder.path);
}

// A device on which the player restores lost paintings in the window for data recovery.
struct Recovery : Device {
  using Device::Device;

  // Returns false if the result doesn't appear in time. The window must be closed before this is
  // called again on the same device.
  bool Restore()
  {
    UIManager::Instance()->ShowWindow("Panel_DataRecovery");
    Pass(1);
    EXPECT_TRUE(app.Tap("Panel_DataRecovery/btn2_confirm"));
    return app.StepUntil([&] { return IsVisible("Panel_DataRecovery/btn1_root"); }, 300);
  }
  std::string GetText(const char* name)
  {
    return app.Find(std::string("Panel_DataRecovery/") + name)->Get<Text>()->GetText();
  }
};

}  // namespace

TEST(PlayerDataRecovery, RestoresAllReadablePaintings)
{
  const LastingFolder folder;
  LoseSave(folder);
  {
    Recovery device(folder, 340);
    device.Pass(3);
    // No work may be known before the restore, or the counts below would not come from it.
    EXPECT_EQ(DataHelper::GetAllMyPicCount(), 0);
    EXPECT_TRUE(device.Restore());
    // These are the 200 finished, 30 unfinished and 30 repeatedly painted ones.
    EXPECT_EQ(device.GetText("lb_title"), "260 paintings are back");
    EXPECT_TRUE(device.GetText("lb_content").starts_with("40 paintings couldn't be opened.\n"));
    EXPECT_EQ(DataHelper::GetAllFinishPicCount(), finished);
    EXPECT_EQ(DataHelper::GetAllMyPicCount(), finished + unfinished + doubled);
    const auto works = DataHelper::GetAllMyPic();
    for (const MyPictureInfo* const work : works) {
      // The repeated paintings have 19 strokes but only the areas 0, 1 and 5, so they stand at one
      // half like the others.
      EXPECT_FLOAT_EQ(work->paintProgress, work->isFinished ? 1 : 0.5f) << "rooms count, not strokes";
      const bool hasThumbnail = !DataHelper::IsPicShouldRecove_Paint_Low(work->picNameID, false);
      EXPECT_TRUE(work->isFinished || DataHelper::IsWallpaperPic(work->picNameID) || hasThumbnail)
          << work->picNameID;
    }
  }
  // This is a new start on the same folder, so the restored list must have been saved. A second
  // restore must not add the paintings twice, and the damaged ones don't count as found.
  Recovery device(folder, 340);
  EXPECT_EQ(DataHelper::GetAllMyPicCount(), finished + unfinished + doubled);
  EXPECT_TRUE(device.Restore());
  EXPECT_EQ(device.GetText("lb_title"), "Nothing more was found on this device");
}

// During the first attempt, the server can't be reached.
TEST(PlayerDataRecovery, ReportsAndLaterRestoresPaintingsThatNeedAConnection)
{
  const LastingFolder folder;
  LoseSave(folder);
  // Only the .pg files stay, so everything else that the game had stored is gone and has to come
  // from the server.
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) {
    if (entry.is_regular_file() && entry.path().extension() != ".pg")
      std::filesystem::remove(entry.path());
  }
  Recovery device(folder);
  device.server->AddFault({.host = "api.vessa.test", .refuses = true});
  EXPECT_TRUE(device.Restore());
  // Some paintings may come back even without the server, so the later count is compared with this
  // one and not with zero.
  const int known = DataHelper::GetAllMyPicCount();
  EXPECT_NE(device.GetText("lb_content").find("still need a connection"), std::string::npos);
  device.server->ClearFaults();
  UIManager::Instance()->HideWindow("Panel_DataRecovery", false);
  EXPECT_TRUE(device.Restore());
  EXPECT_GT(DataHelper::GetAllMyPicCount(), known + 50);
  EXPECT_EQ(device.GetText("lb_content").find("still need a connection"), std::string::npos);
}

// If the game is killed while it restores lost paintings, the next attempt must restore all of them.
TEST(PlayerDataRecovery, CanBeRepeatedAfterAKill)
{
  const LastingFolder folder;
  const auto start = [](Application& app) {
    RegisterModules();
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return GlobalData::OfThisRun().dataInitFinished; }));
  };
  const auto restore = [](Application& app) {
    PlayerDataRecovery recovery({});
    const Routine routine = recovery.Start().Start(&recovery);
    return app.StepUntil([&] { return recovery.IsFinish(); }, 300);
  };
  int paintings = 0;
  // A process with KILLED_CHILD set skips the setup and uses the paintings that are in the folder
  // already. Its count of paintings stays 0.
  if (!getenv("KILLED_CHILD")) {
    Application app({.dataFolder = folder.path});
    start(app);
    const auto pictures = *DataHelper::GetBuiltinPicList();
    for (const std::string& name : pictures)
      FileHelper::SavePicData(MakePainting(name, 6, 5));
    paintings = int(pictures.size());
  }
  KillRuns runs({.times = 50, .seed = 7, .longestSeconds = 0.5f, .run = {.dataFolder = folder.path}});
  runs.Play([&](Application& app, KillRuns::Child& child) {
    // An earlier run may have restored and saved a part, so each run starts without a list again.
    RemoveSave(Files::DataFolder());
    start(app);
    // The start is confirmed before the restore begins, so the run counts even if the kill hits
    // the restore.
    child.Confirm(child.Confirmed() + 1);
    // The restore runs once, as the first part of the loop, and then the game is stepped until the
    // kill.
    for (restore(app);;)
      app.Step();
  });
  runs.Check([&](Application& app, int) {
    start(app);
    // The list may be empty, partial or complete at this point. Equal counts of finished and of
    // all works show that nothing is missing, doubled or left half done.
    EXPECT_TRUE(restore(app));
    EXPECT_EQ(DataHelper::GetAllFinishPicCount(), paintings);
    EXPECT_EQ(DataHelper::GetAllMyPicCount(), paintings);
  });
}

TEST(PlayerDataRecovery, CountsPaintedAreasAsProgress)
{
  // The highest area is 45, so each painted picture counts as having 46 areas. The first case
  // paints 0 to 38 and 45, which is 40 of 46 and already enough to be finished with progress 1.
  // The second has 30 of 46 and isn't. The third has 91 strokes on only 11 areas. A painting
  // without strokes must give 0 instead of dividing by zero.
  const struct {
    int rooms, last, times;
    bool isFinished;
    float progress;
  } cases[] = {{39, 45, 1, true, 1},
               {29, 45, 1, false, 30 / 46.0f},
               {10, 45, 9, false, 11 / 46.0f},
               {0, 0, 1, false, 0}};
  for (const auto& [rooms, last, times, isFinished, progress] : cases) {
    const auto judged = PlayerDataRecovery::CheckPicSaveDataIsFinished(MakePainting("a", rooms, last, times));
    EXPECT_EQ(judged.isFinished, isFinished) << rooms;
    EXPECT_FLOAT_EQ(judged.progress, progress) << rooms;
  }
}
