#pragma once

#include <memory>
#include <string_view>

#include "engine/drawing/Material.h"

namespace engine {

// Reads a material from XML: <material shader="glow" blend="Additive" keywords="SOFT"> with elements
// <number>, <vector>, <color> and <texture>, each with a name and a value. Returns null and logs the reason
// if the XML is wrong.
std::shared_ptr<Material> ReadMaterial(std::string_view name, std::string_view text);

}  // namespace engine
