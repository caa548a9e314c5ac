#include "engine/base/Random.h"

#include <random>

namespace engine {

static std::mt19937_64 generator{std::random_device{}()};

void Random::Seed(std::uint64_t seed)
{
  generator.seed(seed);
}

// Doesn't use the standard library's distributions, as they give other numbers with other compilers.
int Random::Range(int from, int to)
{
  return to <= from ? from : from + int(generator() % std::uint64_t(std::int64_t(to) - from));
}

float Random::Range(float from, float to)
{
  return from + (to - from) * float(generator() >> 40) / float(1 << 24);
}

}  // namespace engine
