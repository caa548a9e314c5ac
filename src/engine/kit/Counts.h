#pragma once

#include <cstdint>
#include <string>

namespace engine {

// What lives right now. Equal before and after means that nothing was left behind.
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
  std::string Differences(const Counts& later) const;  // empty where they are equal
  bool operator==(const Counts&) const = default;

  // Memory requests of this thread since the program's start; counted where the kit is linked.
  static std::int64_t Allocations();
};

}  // namespace engine
