#include "engine/app/Device.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <fcntl.h>
#include <pthread.h>
#include <spawn.h>
#include <sys/prctl.h>
#include <sys/statvfs.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <optional>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Routine.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

namespace engine {

using Space = struct statvfs;

static std::int64_t Storage(fsblkcnt_t Space::*blocks)
{
  Space disk;
  if (statvfs(Files::DataFolder().c_str(), &disk) != 0)
    return -1;
  return std::int64_t(disk.*blocks) * std::int64_t(disk.f_frsize);
}

std::int64_t Device::TotalStorage()
{
  return Storage(&Space::f_blocks);
}

std::int64_t Device::FreeStorage()
{
  return Storage(&Space::f_bavail);
}

// Returns the text behind "name" and the separator from a system file, or "" if there is no such line.
static std::string ReadEntry(const char* file, std::string_view name, char separator)
{
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with(name) && line.size() > name.size() && line[name.size()] == separator)
      return line.substr(name.size() + 1);
  }
  return {};
}

static std::int64_t Memory(std::string_view name)
{
  const std::string kilobytes = ReadEntry("/proc/meminfo", name, ':');
  return kilobytes.empty() ? -1 : std::atoll(kilobytes.c_str()) * 1024;
}

std::int64_t Device::TotalMemory()
{
  return Memory("MemTotal");
}

std::int64_t Device::FreeMemory()
{
  return Memory("MemAvailable");
}

static PerRun<std::optional<bool>> chosenLine;

// Returns the network interface of the default route, such as "eth0", or "" if there is none.
static std::string GetDefaultInterface()
{
  std::ifstream routes("/proc/net/route");
  for (std::string name, target, rest; routes >> name >> target && std::getline(routes, rest);) {
    if (target == "00000000")
      return name;
  }
  return {};
}

bool Device::IsOverMobileLine()
{
  if (*chosenLine)
    return **chosenLine;
  const std::string name = GetDefaultInterface();
  const std::string description = "/sys/class/net/" + name + "/uevent";
  return name.starts_with("rmnet") || name.starts_with("ppp") ||
         ReadEntry(description.c_str(), "DEVTYPE", '=') == "wwan";
}

void Device::SetOverMobileLine(bool isMobile)
{
  *chosenLine = isMobile;
}

std::string Device::DataFolder(const std::string& program)
{
  constexpr char chosenPlace[] = "XDG_DATA_HOME";
  if (const char* const place = std::getenv(chosenPlace); place && *place != '/')
    unsetenv(chosenPlace);  // the XDG standard says to ignore relative paths, but SDL would use them
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("", program.c_str()), SDL_free);
  return folder ? folder.get() : "";
}

static std::string ReadVariable(const char* name)
{
  const char* const value = std::getenv(name);
  return value ? value : "";
}

std::string Device::PicturesFolder()
{
  const std::string home = ReadVariable("HOME"), config = ReadVariable("XDG_CONFIG_HOME");
  if (home.empty())
    return {};
  const std::string file = (config.starts_with('/') ? config : home + "/.config") + "/user-dirs.dirs";
  // The value is a path in quotation marks, either absolute or beginning with $HOME. A backslash stands
  // before characters that are special in a shell.
  const std::string entry = ReadEntry(file.c_str(), "XDG_PICTURES_DIR", '=');
  std::string path;
  for (std::size_t i = 1; i < entry.size() && entry[i] != '"'; ++i)
    path += entry[i] == '\\' && i + 1 < entry.size() ? entry[++i] : entry[i];
  constexpr std::string_view fromHome = "$HOME";
  if (path.starts_with(fromHome))
    path.replace(0, fromHome.size(), home);
  while (path.ends_with('/'))
    path.pop_back();
  return path.starts_with('/') ? path : home + "/Pictures";
}

namespace {

struct Locale {
  std::string language, country;
};

// Reads a value such as "de_CH.UTF-8". From a list such as "fr:de", uses the first entry.
Locale ReadLocale(std::string text)
{
  text.resize(std::min(text.find_first_of(".@:"), text.size()));
  if (text == "C" || text == "POSIX")
    return {};
  const std::size_t end = std::min(text.find('_'), text.size());
  return {text.substr(0, end), end < text.size() ? text.substr(end + 1) : ""};
}

// Returns the language and country of the user. The variable LANGUAGE overrides the language of the system's
// messages, unless that is "C" or "POSIX", which means that no language was chosen.
Locale GetLocale()
{
  std::string text;
  for (const char* const variable : {"LANG", "LC_MESSAGES", "LC_ALL"}) {
    if (const std::string value = ReadVariable(variable); !value.empty())
      text = value;
  }
  const Locale system = ReadLocale(text), preferred = ReadLocale(ReadVariable("LANGUAGE"));
  if (preferred.language.empty() || text == "C" || text == "POSIX")
    return system;
  return {preferred.language, preferred.country.empty() ? system.country : preferred.country};
}

}  // namespace

std::string Device::Language()
{
  for (const std::string& language : {Settings::Get("language"), GetLocale().language}) {
    if (!language.empty())
      return language;
  }
  return "en";
}

std::string Device::Country()
{
  const std::string chosen = Settings::Get("country");
  return chosen.empty() ? GetLocale().country : chosen;
}

std::string Device::SystemName()
{
  std::string name = ReadEntry("/etc/os-release", "PRETTY_NAME", '=');
  std::erase(name, '"');
  return name.empty() ? SDL_GetPlatform() : name;
}

std::string Device::Model()
{
  std::string model;
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
  return model.empty() ? "Desktop" : model;
}

constinit Event<std::string> Device::onNothingOpens;

// Opens an address with xdg-open, and checks its exit status to find out whether a program was found.
static Routine Open(std::string address)
{
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
  posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  sigset_t signals;
  sigemptyset(&signals);
  sigaddset(&signals, SIGPIPE);  // SIGPIPE is ignored in this program, but must end the new one as usual
  posix_spawnattr_setsigdefault(&attributes, &signals);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGDEF);
  std::string name = "xdg-open";
  char* const arguments[] = {name.data(), address.data(), nullptr};
  pid_t program = -1;
  int status = posix_spawnp(&program, arguments[0], &files, &attributes, arguments, environ);
  posix_spawn_file_actions_destroy(&files);
  posix_spawnattr_destroy(&attributes);
  if (status == 0) {
    while (waitpid(program, &status, WNOHANG) == 0)
      co_yield Frames{1};
  }
  if (status == 0)
    co_return;
  Log::Warning("No program can open " + address);
  Device::onNothingOpens.Raise(address);
}

void Device::OpenAddress(const std::string& address)
{
  const Application* const app = Application::Current();
  if (app && app->HasWindow())
    Open(address).Start();
  else
    Log::Info("Would open " + address);
}

void Device::ShowMessage(const std::string& title, const std::string& text)
{
  // SDL shows the message in a child process. This call makes the child end together with the program.
  pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGTERM); });
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

static PerRun<std::string> ownClipboard;

std::string Device::GetClipboard()
{
  const Application* const app = Application::Current();
  if (!app || !app->HasWindow())
    return *ownClipboard;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Device::SetClipboard(const std::string& text)
{
  const Application* const app = Application::Current();
  if (!app || !app->HasWindow())
    *ownClipboard = text;
  else if (SDL_SetClipboardText(text.c_str()) != 0)
    Log::Warning(std::string("The text can't be copied to the clipboard: ") + SDL_GetError());
}

// Returns "" if there is no OpenGL context.
static std::string ReadGraphics(GLenum name)
{
  const auto* const text = reinterpret_cast<const char*>(glGetString(name));
  return text ? text : "";
}

std::string Device::GraphicsName()
{
  return ReadGraphics(GL_RENDERER);
}

std::string Device::GraphicsVendor()
{
  return ReadGraphics(GL_VENDOR);
}

std::string Device::GraphicsVersion()
{
  return ReadGraphics(GL_VERSION);
}

}  // namespace engine
