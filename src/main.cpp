#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <thread>

#include "app/Modules.h"
#include "config/Texts.h"
#include "data/PlayerRecords.h"
#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/app/EndSignals.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

using namespace engine;

static bool PlayScript(Application& app, const std::string& file)
{
  std::ifstream script;
  if (file != "-")
    script.open(file);
  if (!script)
    std::cout << "The script " << file << " can't be read\n";
  const bool isSound = script && ScriptPlayer(app).PlayAll(file == "-" ? std::cin : script, std::cout);
  app.RequestQuit();  // after the last line of the script, the game ends as if its window was closed
  while (!Application::IsQuitting())
    app.Step();
  return isSound;
}

// Reads a size such as "1080x1920". Returns 0 x 0 if the text has another form or a side isn't from 600 to
// 8000.
static Vec2Int ReadSize(const std::string& text)
{
  Vec2Int size;
  const bool isRead = std::sscanf(text.c_str(), "%dx%d", &size.x, &size.y) == 2;
  const auto isGood = [](int length) { return length >= 600 && length <= 8000; };
  return isRead && isGood(size.x) && isGood(size.y) ? size : Vec2Int();
}

// Returns a text in the player's language. Also works before the game has started.
static std::string Say(const std::string& key, const std::string& place = "")
{
  return Format(vessa::DataHelper::GetLocalizationText(key), place);
}

static std::string HasNoPlace(const std::string& folder)
{
  return Say("The game can't write to {0}: choose another place with --data-folder", folder);
}

// With this option the program only shows the next argument as a message.
static constexpr char onlyTells[] = "--only-tell";

// Prints the reason and returns the exit code. If a player has started the game and no signal has asked it to
// end, replaces this process by one that only shows the message. While the message is open there is then no
// game window, no lock on the data folder and no thread that could write there.
static int RefuseToStart(const std::string& reason, bool isPlayed)
{
  std::cerr << reason << "\n";
  if (isPlayed && !EndSignals::HaveEverCome())
    execl("/proc/self/exe", vessa::programName, onlyTells, reason.c_str(), nullptr);
  return 1;
}

// Makes the program end at once if a file with the player's progress can't be read. The usual end would write
// files.
static void EndWhereUnreadable(bool isPlayed)
{
  // Translated now, since the hook can be called on any thread.
  const std::string words = Say("The game can't read what it has saved in {0}", "{0}");
  Files::ChangeHooks([words, isPlayed](Files::Hooks& hooks) {
    hooks.endUnreadable = [words, isPlayed](const std::string& path) {
      std::_Exit(RefuseToStart(Format(words, path), isPlayed));
    };
  });
}

// Locks the data folder. Waits up to 6 seconds, as the last run may still be ending. Returns "" on success,
// otherwise an error message.
static std::string TakeDataFolder()
{
  using namespace std::chrono_literals;
  const auto end = std::chrono::steady_clock::now() + 6s;
  while (!Files::LockDataFolder()) {
    if (access((Files::DataFolder() + "lock").c_str(), R_OK) != 0)
      return HasNoPlace(Files::DataFolder());
    if (std::chrono::steady_clock::now() > end)
      return Say("The game is open already");
    std::this_thread::sleep_for(50ms);
  }
  return {};
}

int main(int count, char** arguments)
{
  if (count == 3 && arguments[1] == std::string_view(onlyTells)) {
    Device::ShowMessage("Vessa", arguments[2]);
    return 1;
  }
  if (std::any_of(arguments + 1, arguments + count, [](std::string_view word) { return word == "--help"; })) {
    std::cout << Settings::Describe();
    return 0;
  }
  if (const std::string mistake = Settings::ReadArguments(count, arguments); !mistake.empty()) {
    std::cerr << mistake << "; --help lists all options\n";
    return 2;
  }
  const std::string script = Settings::Get("script");
  const bool isPlayed = script.empty();
  const std::string folder = Settings::Get("data-folder");
  RunOptions options{.drawing = isPlayed ? Drawing::Window : Drawing::Headless};
  if (const std::string size = Settings::Get("logical-size"); !size.empty()) {
    options.size = ReadSize(size);
    if (options.size == Vec2Int()) {
      std::cerr << "--logical-size needs a width and a height from 600 to 8000, such as 1080x1920\n";
      return 2;
    }
  } else if (isPlayed) {
    options.size = {};  // 0 x 0 lets the window choose the logical size
  }
  options.dataFolder = isPlayed && folder.empty() ? Device::DataFolder(vessa::programName) : folder;
  if (isPlayed && options.dataFolder.empty())
    return RefuseToStart(HasNoPlace("~"), true);
  Application app(options);
  if (const std::string reason = TakeDataFolder(); !reason.empty())
    return RefuseToStart(reason, isPlayed);
  if (isPlayed && !app.HasWindow()) {
    std::cerr << "The game can't open its window. Without one, it can read commands: --script -\n";
    return RefuseToStart(Say("The game needs a graphics driver with OpenGL ES 3"), true);
  }
  Clock::ReadDate();
  EndWhereUnreadable(isPlayed);
  vessa::PlayerRecords::Check();
  if (const std::string closed = vessa::PlayerRecords::FindClosedFolder(); !closed.empty())
    return RefuseToStart(HasNoPlace(closed), isPlayed);
  if (!Log::Guard("The game can't start", vessa::RegisterModules))
    return 1;
  if (!app.Start("Splash"))
    return 1;
  if (isPlayed)
    return app.Run();
  return PlayScript(app, script) ? 0 : 1;
}
