#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// Calls a method of the server's API. `done` gets true if the sample server has answered as expected.
struct ApiCall {
  using Done = std::function<void(bool isGood)>;

  std::string method;
  std::function<void(const Tracked* owner, Done done)> send;
};
extern const std::vector<ApiCall> apiCalls;  // one call for each method of the API

}  // namespace vessa
