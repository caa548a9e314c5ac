#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>

#include "engine/base/PostToMain.h"

namespace engine {

constinit Event<LogLevel, std::string> Log::onLine;

static const std::thread::id mainThread = std::this_thread::get_id();
static std::atomic<LogLevel> lowestOutput = LogLevel::Info;
static std::mutex logMutex;
static std::string lastError;

static void Raise(LogLevel level, const std::string& text)
{
  static bool isRaising = false;
  if (std::exchange(isRaising, true))
    return;
  try {
    Log::onLine.Raise(level, text);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "error: a listener of the log has failed: %s\n", error.what());
  }
  isRaising = false;
}

// Replaces control characters: texts from files or servers could otherwise change the terminal.
static std::string WithoutControls(std::string text)
{
  for (char& letter : text) {
    if ((letter >= 0 && letter < ' ' && letter != '\n' && letter != '\t') || letter == 127)
      letter = '?';
  }
  // Also replaces control characters beyond ASCII (U+0080 to U+009F).
  for (std::size_t i = 0; (i = text.find('\xc2', i)) != text.npos; ++i) {
    if (i + 1 < text.size() && std::uint8_t(text[i + 1]) < 0xa0)
      text.replace(i, 2, "?");
  }
  return text;
}

void Log::Write(LogLevel level, const std::string& text)
{
  static constexpr const char* prefixes[] = {"", "warning: ", "error: "};
  if (level >= lowestOutput)
    std::fprintf(stderr, "%s%s\n", prefixes[int(level)], WithoutControls(text).c_str());
  if (level == LogLevel::Error) {
    const std::lock_guard lock(logMutex);
    lastError = text;
  }
  static const Tracked always;
  if (std::this_thread::get_id() == mainThread)
    Raise(level, text);
  else
    PostToMain(&always, [level, text] { Raise(level, text); });
}

void Log::Info(const std::string& text)
{
  Write(LogLevel::Info, text);
}

void Log::Warning(const std::string& text)
{
  Write(LogLevel::Warning, text);
}

void Log::Error(const std::string& text)
{
  Write(LogLevel::Error, text);
}

void Log::SetOutput(LogLevel lowest)
{
  lowestOutput = lowest;
}

std::string Log::LastError()
{
  const std::lock_guard lock(logMutex);
  return lastError;
}

}  // namespace engine
