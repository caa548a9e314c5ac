#pragma once

#include <memory>
#include <string_view>

#include "engine/drawing/Material.h"

namespace engine {

// A material as XML: <material shader="glow" blend="Additive" keywords="SOFT"> with elements <number>,
// <vector>, <color> and <texture>, each with name and value. Null: the log tells what is wrong.
std::shared_ptr<Material> ReadMaterial(std::string_view name, std::string_view text);

}  // namespace engine
