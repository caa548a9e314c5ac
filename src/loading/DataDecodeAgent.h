#pragma once

#include <memory>
#include <string_view>

#include "framework/Engine.h"

namespace engine {
class Bundle;
}

namespace vessa::DataDecodeAgent {

// Opens the bundle of an animated picture. isEncoded: the file is stored scrambled, as bundles with scenes
// are. Returns null and logs the reason if the file is damaged. Can be called on any thread.
std::shared_ptr<const Bundle> OpenBundle(std::string_view file, bool isEncoded);

}  // namespace vessa::DataDecodeAgent
