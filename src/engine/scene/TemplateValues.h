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

// Reads position and size from text such as "left 20 80, top 120": first the horizontal axis, then the
// vertical one. A single axis such as "fill" counts for both. Forms of an axis:
//
//   left 80       size 80, at the left edge; also center, right, bottom, middle and top
//   left 20 80    size 80, at a distance of 20 from the edge
//   fill 10 20    as large as the parent, without these margins; one number is used for both margins
//   part 0 0.5    from 0 to 0.5 of the parent's length; margins can follow
void ReadRect(std::string_view text, Place& place);

}  // namespace engine
