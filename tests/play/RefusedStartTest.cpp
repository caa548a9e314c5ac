#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <thread>

#include "engine/files/Disk.h"
#include "engine/kit/DeskRun.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/VirtualScreen.h"
#include "tests/engine/Unreadable.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

struct End {
  int code = -1;
  std::string output;
};

// Runs the real program with an empty script, so that it ends at once. Returns its exit code and output.
End RunGame(const std::string& environment, const std::string& arguments)
{
  const std::string path = fs::read_symlink("/proc/self/exe").replace_filename("vessa");
  std::FILE* const game =
      popen((environment + " " + path + " --script /dev/null " + arguments + " 2>&1").c_str(), "r");
  End end;
  for (int letter; (letter = std::fgetc(game)) != EOF;)
    end.output += char(letter);
  end.code = WEXITSTATUS(pclose(game));
  return end;
}

std::map<std::string, std::string> ReadAll(const std::string& folder)
{
  std::map<std::string, std::string> files;
  for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder)) {
    std::string& bytes = files[file.path()];
    if (std::error_code linked; file.is_regular_file(linked))
      bytes = {std::istreambuf_iterator(std::ifstream(file.path(), std::ios::binary).rdbuf()), {}};
  }
  files.erase(folder + "/lock");
  return files;
}

bool IsThere(const std::string& process)
{
  // An ended process has no program, even if its parent hasn't noticed the end yet. The command line isn't
  // suitable: it is also empty for a moment when a process starts another program.
  std::error_code ended;
  return fs::exists("/proc/" + process + "/exe", ended);
}

}  // namespace

// If saved files can't be read, the game must refuse to start. Otherwise it would treat the player as new and
// overwrite the files.
TEST(GameStart, IsRefusedIfSavedFilesCannotBeRead)
{
  const LastingFolder folder("tests/play/old/fortnight");
  fs::create_directory(folder.path + "/Pets");
  for (const char* const made :
       {"/Pets/__CommonActivityDataProxy.data", "/NetConfig/__EasterActivityData.ncfg"})
    std::ofstream(folder.path + made) << "{}";
  for (const fs::path file :
       {"PlayerSave/user.player", "PlayerSave/userProp.player", "Phone/texts.log", "preferences.json",
        "Pets/__CommonActivityDataProxy.data", "NetConfig/__EasterActivityData.ncfg", "PicSave"}) {
    SCOPED_TRACE(file);
    const fs::path place = folder.path / file;
    const Unreadable unreadable(place);
    const auto before = ReadAll(folder.path);
    const End end = RunGame("", "--data-folder " + folder.path);
    EXPECT_EQ(end.code, 1);
    EXPECT_NE(end.output.find("can't read what it has saved in " + place.string() + "."), end.output.npos)
        << end.output;
    EXPECT_EQ(ReadAll(folder.path), before);
  }
}

TEST(GameStart, IgnoresOtherFilesInTheSaveFolder)
{
  const LastingFolder folder("tests/play/old/fortnight");
  for (const char* const copy : {"user.player.backup", "user (copy).player", "saves.zip"})
    fs::create_symlink(copy, folder.path + "/PlayerSave/" + copy);
  const End end = RunGame("", "--data-folder " + folder.path);
  EXPECT_EQ(end.code, 0) << end.output;
}

// Without write access, all progress would be lost, so the game must refuse to start.
TEST(GameStart, IsRefusedIfFoldersAreNotWritable)
{
  const LastingFolder folder("tests/play/old/fortnight");
  const bool hasAllRights = geteuid() == 0;
  for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder.path))
    EXPECT_TRUE(!hasAllRights || lchown(file.path().c_str(), 65534, 65534) == 0);
  EXPECT_TRUE(!hasAllRights || lchown(folder.path.c_str(), 65534, 65534) == 0);
  const std::string player = hasAllRights ? "setpriv --reuid 65534 --regid 65534 --clear-groups" : "";
  for (const char* const closed : {"", "PlayerSave", "PicSave", "Phone"}) {
    const fs::path place = folder.path + "/" + closed;
    fs::permissions(place, fs::perms::owner_read | fs::perms::owner_exec);
    const End end = RunGame(player, "--data-folder " + folder.path);
    fs::permissions(place, fs::perms::owner_all);
    EXPECT_EQ(end.code, 1);
    EXPECT_NE(end.output.find("The game can't write to " + place.string()), end.output.npos) << end.output;
  }
  EXPECT_EQ(RunGame(player, "--data-folder " + folder.path).code, 0);
}

// The game must refuse to start on a read-only disk. After errors, the system mounts a disk as read-only.
TEST(GameStart, IsRefusedOnAReadOnlyDisk)
{
  const LastingFolder folder("tests/play/old/fortnight");
  EXPECT_EQ(RunGame("", "--data-folder " + folder.path).code, 0);
  const std::string &place = folder.path, closed = "unshare -rm sh -c 'mount --bind " + place + " " + place +
                                                   " && mount -o remount,ro,bind " + place +
                                                   " && exec \"$0\" \"$@\"'";
  if (std::system((closed + " true 2>/dev/null").c_str()) != 0)
    GTEST_SKIP() << "nobody may mount here";
  const End end = RunGame(closed, "--data-folder " + place);
  EXPECT_EQ(end.code, 1);
  EXPECT_NE(end.output.find("The game can't write to " + place), end.output.npos) << end.output;
}

TEST(GameStart, IsRefusedWithoutAFolderForTemporaryFiles)
{
  const End end = RunGame("TMPDIR=/nowhere", "");
  EXPECT_EQ(end.code, 1);
  EXPECT_NE(end.output.find("The game can't write to /nowhere"), end.output.npos) << end.output;
}

// The system asks the game to end while the game shows why it can't start. The game and its message window
// must close.
TEST(GameStart, ErrorMessageClosesWhenAskedToQuit)
{
  const LastingFolder home;
  const std::string folder = home.path + "/.local/share/vessa";
  // Replaces the program that shows messages. The replacement creates the file "open" and waits for 15
  // seconds.
  std::ofstream(home.path + "/zenity") << "#!/bin/sh\n: > $HOME/open\nexec sleep 15\n";
  fs::permissions(home.path + "/zenity", fs::perms::owner_all);
  const struct {
    const char *unreadable, *reason;
    DeskRun::Way way;
  } cases[] = {{"lock", "The game can't write to ", DeskRun::Way::Session},
               {"preferences.json", "The game can't read what it has saved in ", DeskRun::Way::Terminal}};
  for (const auto& [unreadable, reason, way] : cases) {
    SCOPED_TRACE(reason);
    fs::remove_all(folder);
    fs::create_directories(folder);
    fs::create_symlink(unreadable, folder + "/" + unreadable);
    const VirtualScreen screen;
    DeskRun game("vessa", home.path);
    while (game.IsRunning() && !fs::remove(home.path + "/open") && !game.WaitForWindow(0.1)) {
    }
    ASSERT_TRUE(game.IsRunning());
    const std::string process = std::to_string(game.GetProcess());
    std::string box;
    std::ifstream("/proc/" + process + "/task/" + process + "/children") >> box;
    EXPECT_TRUE(IsThere(box));
    if (const Disk::OpenFile lock(folder + "/lock", O_RDWR); lock >= 0) {
      EXPECT_EQ(flock(lock, LOCK_EX | LOCK_NB), 0) << "the next start is not held up";
    }
    game.AskToEnd(way);
    const DeskRun::End end = game.WaitForEnd();
    EXPECT_LT(end.seconds, 10);
    EXPECT_NE(end.output.find(reason + folder), end.output.npos) << end.output;
    for (int i = 0; i < 100 && IsThere(box); ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_FALSE(IsThere(box));
  }
}
