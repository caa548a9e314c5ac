#pragma once

#include <cstdint>
#include <string>

namespace engine {

// Numbers of objects, textures, requests and so on that exist right now. Tests compare the numbers before and
// after an action to find leaks. Some objects of a run's first frame stay until its end.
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
  // Returns text such as "textures 3 -> 4, ..."; empty if all numbers are equal.
  std::string Differences(const Counts& later) const;
  bool operator==(const Counts&) const = default;

  // Number of memory allocations by this thread since the program started; always 0 with a sanitizer.
  static std::int64_t Allocations();
};

}  // namespace engine
