#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/scene/Place.h"

namespace engine {

// What is wrong with a template; whoever catches it first adds where it stands.
using TemplateError = std::runtime_error;

inline std::string Quoted(std::string_view text)
{
  return "'" + std::string(text) + "'";
}

// Fills a value that has a short form, also by a name of the common list, as in "@accent".
void ReadValue(std::string_view text, const ValueType& type, void* value);

// For each axis, horizontal first, an edge with inset and size, or with the size alone: "left 20 80, top
// 120". "fill" takes two margins, one for both or none, "part 0 0.5" a share of the parent with such margins
// behind. One axis alone holds for both.
void ReadRect(std::string_view text, Place& place);

}  // namespace engine
