#include "engine/kit/Counts.h"

namespace engine {

Counts Counts::Now()
{
  return {};
}

std::string Counts::Differences(const Counts&) const
{
  return {};
}

std::int64_t Counts::Allocations()
{
  return 0;
}

}  // namespace engine
