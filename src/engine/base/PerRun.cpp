#include "engine/base/PerRun.h"

#include <mutex>
#include <vector>

#include "engine/base/Frame.h"

namespace engine {

static std::mutex atEndMutex;
static std::vector<std::function<void()>> atEnd;

void AtRunEnd(std::function<void()> function)
{
  const std::lock_guard lock(atEndMutex);
  atEnd.push_back(std::move(function));
}

static std::function<void()> TakeLastAtEnd()
{
  const std::lock_guard lock(atEndMutex);
  if (atEnd.empty())
    return nullptr;
  auto last = std::move(atEnd.back());
  atEnd.pop_back();
  return last;
}

void frame::EndRun()
{
  while (const auto function = TakeLastAtEnd())
    function();
}

}  // namespace engine
