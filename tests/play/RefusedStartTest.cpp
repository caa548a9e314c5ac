#include <gtest/gtest.h>
#include <sys/wait.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>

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

// The program as it is, without a window: it plays no line.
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

}  // namespace

// He would be a new player otherwise, and written down as one.
TEST(RefusedStart, WhereThePlayersOwnRecordsCannotBeRead)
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
    EXPECT_NE(end.output.find("can't read what it has saved in " + place.parent_path().string()),
              end.output.npos)
        << end.output;
    EXPECT_EQ(ReadAll(folder.path), before);
  }
}

TEST(RefusedStart, WithoutAPlaceForTemporaryFiles)
{
  const End end = RunGame("TMPDIR=/nowhere", "");
  EXPECT_EQ(end.code, 1);
  EXPECT_NE(end.output.find("The game can't write to /nowhere"), end.output.npos) << end.output;
}

// While it tells the player why.
TEST(RefusedStart, EndsWhenTheSystemAsksForIt)
{
  const LastingFolder home;
  const std::string folder = home.path + "/.local/share/vessa";
  fs::create_directories(folder);
  fs::create_symlink("lock", folder + "/lock");  // it can't be opened
  // The box of a desk whose display has no letters.
  std::ofstream(home.path + "/zenity") << "#!/bin/sh\n: > $HOME/open\nexec sleep 15\n";
  fs::permissions(home.path + "/zenity", fs::perms::owner_all);
  for (const DeskRun::Way way : {DeskRun::Way::Session, DeskRun::Way::Terminal}) {
    const VirtualScreen screen;
    DeskRun game("vessa", home.path);
    while (game.IsRunning() && !fs::remove(home.path + "/open") && !game.WaitForWindow(0.1)) {
    }
    ASSERT_TRUE(game.IsRunning());
    game.AskToEnd(way);
    const DeskRun::End end = game.WaitForEnd();
    EXPECT_LT(end.seconds, 10);
    EXPECT_NE(end.output.find("The game can't write to " + folder), end.output.npos) << end.output;
  }
}
