#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/StyleColor.h"

namespace engine {

struct TextStyle {
  std::string font = "regular";
  float size = 34;
  float lineSpacing = 1.25f;
};

// The files of a font in assets/fonts, in the order in which they are asked for a character, and the font
// that <b> takes instead.
struct FontStyle {
  std::vector<std::string> files;
  std::string bold;
};

// The common list of colours, fonts, text styles, radii and times, assets/styles.xml. Templates name them
// with an @, as in color="@accent" or radius="@card"; a missing name is an error of the template.
namespace Styles {

// As the present skin has it; "accent:light" and "accent:dark" stay the same.
Color GetColor(std::string_view name);
const Color* FindColor(std::string_view name);  // null: there is none; the value changes with the skin
const TextStyle& GetText(std::string_view name);
const TextStyle* FindText(std::string_view name);  // null: there is none
const FontStyle& GetFont(std::string_view name);   // the first of the list if there is none of this name
bool Has(std::string_view name);

// From the light skin, 0, to the dark one, 1. Everything whose colour has a name follows at once.
void SetDarkness(float darkness);
float GetDarkness();
unsigned GetColorVersion();  // another one after each change
// The text that stands for the name in templates; nothing if there is none.
std::string GetValue(std::string_view name);

}  // namespace Styles
}  // namespace engine
