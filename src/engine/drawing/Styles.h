#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/StyleColor.h"

namespace engine {

// A text style from assets/styles.xml. lineSpacing is a multiple of the font size.
struct TextStyle {
  std::string font = "regular";
  float size = 34;
  float lineSpacing = 1.25f;
};

// A font: its files in assets/fonts, which are searched for a character in this order, and the name of the
// font for <b>.
struct FontStyle {
  std::vector<std::string> files;
  std::string bold;
};

// The list of colours, fonts, text styles, radii and times in assets/styles.xml. Templates refer to an entry
// with an @, as in color="@accent" or radius="@card"; an unknown name is an error in the template.
namespace Styles {

// Returns the colour for the present skin. "accent:light" and "accent:dark" don't depend on the skin.
Color GetColor(std::string_view name);
// Returns null if there is no such colour; the value behind the pointer changes with the skin.
const Color* FindColor(std::string_view name);
const TextStyle& GetText(std::string_view name);
const TextStyle* FindText(std::string_view name);  // returns null if there is no such text style
const FontStyle& GetFont(std::string_view name);  // returns the first font of the list if the name is unknown
// Whether the name has one value for both skins. "accent" has two, "accent:light" and "accent:dark" have one.
bool Has(std::string_view name);

// Blends all named colours between the light skin (0) and the dark skin (1). Changes the screen at once.
void SetDarkness(float darkness);
float GetDarkness();
unsigned GetColorVersion();  // a number that is increased by each SetDarkness()
// Returns the text that replaces the name in templates, or "" if Has() is false.
std::string GetValue(std::string_view name);

}  // namespace Styles
}  // namespace engine
