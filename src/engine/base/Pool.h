#pragma once

#include "engine/base/WorkQueue.h"

// Background threads that all parts of the program share for short work.
namespace engine::Pool {

WorkQueue& GetQueue();

inline void Run(std::function<void()> work)
{
  GetQueue().Run(std::move(work));
}

template <class Work, class Done>
void Run(Ref<const Tracked> owner, Work work, Done done)
{
  GetQueue().Run(std::move(owner), std::move(work), std::move(done));
}

}  // namespace engine::Pool
