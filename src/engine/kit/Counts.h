#pragma once

#include <cstdint>
#include <string>

namespace engine {

// What lives right now. Equal before and after means that nothing was left behind. The first frame of a run
// makes some things that stay.
struct Counts {
  int objects = 0;
  int components = 0;
  int subscriptions = 0;
  int routines = 0;
  int sequences = 0;
  int textures = 0;
  std::int64_t textureBytes = 0;
  int requests = 0;
  int voices = 0;

  static Counts Now();
  // As "textures 3 -> 4, ..."; empty where they are equal.
  std::string Differences(const Counts& later) const;
  bool operator==(const Counts&) const = default;

  // Memory requests of this thread since the program's start.
  static std::int64_t Allocations();
};

}  // namespace engine
