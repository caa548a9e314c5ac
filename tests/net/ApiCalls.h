#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// A call of one method of the API. "done" hears whether it has brought what the sample server says.
struct ApiCall {
  using Done = std::function<void(bool isGood)>;

  std::string method;
  std::function<void(const Tracked* owner, Done done)> send;
};
extern const std::vector<ApiCall> apiCalls;  // all of them

}  // namespace vessa
