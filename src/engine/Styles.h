#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/Math.h"

namespace engine {

class Font;

struct TextStyle {
  std::string font = "regular";
  float size = 34;
  float lineSpacing = 1.25f;
};

// The common list of colours, text styles, radii and times, assets/styles.xml. Templates name them with an @,
// as in color="@accent" or radius="@card"; a missing name is an error of the template.
namespace Styles {

Color GetColor(std::string_view name);  // of the light skin; "accent:dark" of the dark one
const TextStyle& GetText(std::string_view name);
float GetNumber(std::string_view name);
bool Has(std::string_view name);
// The text that stands for the name in templates; nothing if there is none.
std::string GetValue(std::string_view name);

}  // namespace Styles
}  // namespace engine
