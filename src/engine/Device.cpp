/*
 * Answers questions about the machine on a Linux desktop from system files, SDL, statvfs and the
 * OpenGL driver, and hands addresses, messages and copied text over to SDL. Several getters share
 * ReadEntry, which looks up one line of a text file by its name. What can't be found out comes
 * back as -1, an empty string or a default rather than as an error. Without an application window,
 * addresses are just logged and the clipboard is a string of the program's own.
 */
#include "engine/Device.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <sys/statvfs.h>

#include <cstdlib>
#include <fstream>
#include <memory>
#include <optional>

#include "engine/Application.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Settings.h"

namespace engine {

using Disk = struct statvfs;

// The member pointer picks which block count to read. Both count in units of f_frsize, so 1000
// blocks of 4096 give 4096000 bytes; the factors are widened first, as the product could overflow
// a narrower type. Gives -1 if the folder can't be examined.
static std::int64_t Storage(fsblkcnt_t Disk::*blocks)
{
  Disk disk;
  if (statvfs(Files::DataFolder().c_str(), &disk) != 0)
    return -1;
  return std::int64_t(disk.*blocks) * std::int64_t(disk.f_frsize);
}

std::int64_t Device::TotalStorage()
{
  return Storage(&Disk::f_blocks);
}

std::int64_t Device::FreeStorage()
{
  // f_bavail leaves out the blocks kept for the superuser, which f_bfree would count.
  return Storage(&Disk::f_bavail);
}

// What stands behind "name" and its separator in a file of the system's; empty where there is no such line.
static std::string ReadEntry(const char* file, std::string_view name, char separator)
{
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    // The separator must follow at once, or a longer name with the same beginning would match.
    if (line.starts_with(name) && line.size() > name.size() && line[name.size()] == separator)
      return line.substr(name.size() + 1);
  }
  return {};
}

static std::int64_t Memory(std::string_view name)
{
  const std::string kilobytes = ReadEntry("/proc/meminfo", name, ':');
  // The file counts in kB: "MemTotal:  2048 kB" gives 2097152 bytes. atoll skips the blanks before
  // the number and stops at the unit.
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

// The interface of the default route, as "eth0"; empty where there is none.
static std::string GetDefaultInterface()
{
  std::ifstream routes("/proc/net/route");
  // The heading line passes through here too, but its second word isn't a row of zeros.
  for (std::string name, target, rest; routes >> name >> target && std::getline(routes, rest);) {
    if (target == "00000000")
      return name;
  }
  return {};
}

bool Device::IsOverMobileLine()
{
  // A choice made by SetOverMobileLine, even false, goes before what the system says.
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
  // SDL makes the folder if need be, and its memory must go back through SDL_free.
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("", program.c_str()), SDL_free);
  return folder ? folder.get() : "";
}

std::string Device::PicturesFolder()
{
  const char* const home = std::getenv("HOME");
  if (!home)
    return {};
  const std::string entry =
      ReadEntry((std::string(home) + "/.config/user-dirs.dirs").c_str(), "XDG_PICTURES_DIR", '=');
  constexpr std::string_view start = "\"$HOME/";  // a path in quotation marks
  // Of the 16 characters of "$HOME/Pictures" with its quotation marks, the first 6 and the last
  // go, and "/Pictures" is put behind the home folder. An entry that doesn't begin with $HOME
  // gives an empty string.
  return entry.starts_with(start) ? home + entry.substr(start.size() - 1, entry.size() - start.size()) : "";
}

namespace {

struct Locale {
  std::string language, country;
};

// The first of those that the system prefers.
Locale GetLocale()
{
  const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
  const auto text = [](const char* value) { return std::string(value ? value : ""); };
  return locales ? Locale{text(locales->language), text(locales->country)} : Locale{};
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
  // Unlike the language, the country has no default and may stay empty.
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

void Device::OpenAddress(const std::string& url)
{
  const Application* const app = Application::Current();
  if (!app || !app->HasWindow())
    Log::Info("Would open " + url);
  else if (SDL_OpenURL(url.c_str()) != 0)
    Log::Warning("Nothing opens " + url + ": " + SDL_GetError());
}

void Device::ShowMessage(const std::string& title, const std::string& text)
{
  const Application* const app = Application::Current();
  // Shown before there is an application, too, which SDL allows even before it is initialized; an
  // application without a window shows nothing.
  if (!app || app->HasWindow())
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
    Log::Warning(std::string("Nothing was copied: ") + SDL_GetError());
}

// Without a context, the driver gives null.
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
