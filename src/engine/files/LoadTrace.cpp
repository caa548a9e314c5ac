#include "engine/files/LoadTrace.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Workers.h"

namespace engine {

constinit Event<std::string> onFrameWait;

static LoadTrace* innermost = nullptr;

LoadTrace::LoadTrace(const std::string& path) : m_path(path), m_outer(std::exchange(innermost, this)) {}

LoadTrace::~LoadTrace()
{
  innermost = m_outer;
}

int LoadTrace::CountOpen()
{
  int count = 0;
  for (const LoadTrace* trace = innermost; trace; trace = trace->m_outer)
    ++count;
  return count;
}

std::string LoadTrace::Describe(const std::string& picture)
{
  std::string askers;
  for (const LoadTrace* trace = innermost; trace; trace = trace->m_outer)
    askers = trace->m_path + (askers.empty() ? "" : " > ") + askers;
  return picture + (askers.empty() ? "" : ", for " + askers);
}

void TellFrameWait(const std::string& description)
{
  Log::Write(workers::AreAwaited() ? LogLevel::Info : LogLevel::Error,
             "A frame is delayed until this is loaded: " + description);
  onFrameWait.Raise(description);
}

}  // namespace engine
