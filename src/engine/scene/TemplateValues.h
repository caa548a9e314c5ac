#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/scene/Place.h"

namespace engine {

// Describes a fault in a template. The reader adds the place in the file.
using TemplateError = std::runtime_error;

inline std::string Quoted(std::string_view text)
{
  return "'" + std::string(text) + "'";
}

// Reads a value from text. A name such as "@accent" stands for a value of the styles.
void ReadValue(std::string_view text, const ValueType& type, void* value);

// Reads position and size from text. Each axis, horizontal first, has an edge with an inset and a size, or
// only with a size: "left 20 80, top 120". "fill" takes up to two margins. "part 0 0.5" covers a share of the
// parent and can have margins, too. If there is only one axis, it counts for both.
void ReadRect(std::string_view text, Place& place);

}  // namespace engine
