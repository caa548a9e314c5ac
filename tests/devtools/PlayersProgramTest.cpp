#include <cstdio>
#include <filesystem>
#include <fstream>
#include <future>
#include <map>
#include <thread>

#include "data/GlobalData.h"
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "tests/play/Player.h"

using namespace vessa;

// Runs the players' version of the game with a script and returns its output.
static std::string PlayAsPlayer(const std::string& folder, const std::string& lines)
{
  const std::string script = folder + "/script.txt";
  std::ofstream(script) << lines;
  const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("vessa");
  const std::string command =
      program + " --script " + script + " --data-folder " + folder + " --time '2025-05-05 05:05' 2>&1";
  const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
  std::string text;
  for (int letter; (letter = std::fgetc(output.get())) != EOF;)
    text += char(letter);
  return text;
}

TEST(PlayersProgram, HasNoDebugCommandsAndUsesTheRealTime)
{
  const LastingFolder folder;
  {
    Player player({.dataFolder = folder.path}, [] { Settings::Set("time", "2025-02-10 09:00"); });
    EXPECT_EQ(DataHelper::GetDate(), DateTime(2025, 2, 10));
  }
  const std::string output = PlayAsPlayer(folder.path, "wait 5\nkey F1\nwait 1\ndebug AddDay\ndebug\n");
  EXPECT_NE(output.find("Line 4: There is no command 'debug'"), std::string::npos) << output;
  EXPECT_NE(output.find("Line 5: There is no command 'debug'"), std::string::npos) << output;

  const Application app({.dataFolder = folder.path});
  Clock::ReadDate();
  const double local = Clock::DeviceTime() + Clock::UtcOffset();
  EXPECT_EQ(DateTime(GlobalData::lastLoginDateTime), DateTime::FromUnixSeconds(local).Date());
}

TEST(PlayersProgram, CannotBeOpenedTwice)
{
  const LastingFolder folder;
  const std::string lines = "wait 5\n";
  const auto readAll = [&] {
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) {
      if (entry.is_regular_file() && entry.path().filename() != "script.txt")
        files[entry.path()] = Files::Read(entry.path());
    }
    return files;
  };
  {
    Player player({.dataFolder = folder.path});
    ASSERT_TRUE(Files::LockDataFolder());
    Files::WaitForAll();
    const auto before = readAll();
    EXPECT_GT(before.size(), 3u);
    EXPECT_EQ(PlayAsPlayer(folder.path, lines), "The game is open already\n");
    EXPECT_EQ(readAll(), before);
  }
  EXPECT_EQ(PlayAsPlayer(folder.path, lines).find("open already"), std::string::npos);
}

TEST(PlayersProgram, WaitsUntilTheLastRunHasEnded)
{
  const LastingFolder folder;
  std::optional<Application> last(std::in_place, RunOptions{.dataFolder = folder.path});
  ASSERT_TRUE(Files::LockDataFolder());
  auto next = std::async(std::launch::async, [&] { return PlayAsPlayer(folder.path, "wait 1\n"); });
  std::this_thread::sleep_for(std::chrono::seconds(2));
  last.reset();
  EXPECT_EQ(next.get().find("open already"), std::string::npos);
}
