#pragma once

#include <memory>
#include <string_view>

#include "framework/Engine.h"

namespace engine {
class Bundle;
}

namespace vessa::DataDecodeAgent {

// Opens the bundle of an animated picture; those of scenes lie in a wrapping. Null: it is damaged, and the log
// tells how. Any thread may ask.
std::shared_ptr<const Bundle> OpenBundle(std::string_view file, bool isEncoded);

}  // namespace vessa::DataDecodeAgent
