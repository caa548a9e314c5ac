/*
 * Checks the settings that are words and throws BadArt, with the name and the value, at the first
 * unknown one.
 */
#include "pictures/Wishes.h"

#include <algorithm>

#include "pictures/BadArt.h"
#include "pictures/Colour.h"

namespace pictures {

static void Expect(const std::string& name, const std::string& value,
                   std::initializer_list<const char*> known)
{
  if (std::find(known.begin(), known.end(), value) == known.end())
    throw BadArt("Invalid value in the settings of the drawing: \"" + name + "\": \"" + value + "\"");
}

void CheckWords(const Wishes& wishes)
{
  // A readable colour is accepted at once; other text must be one of the two words. The colour
  // itself is dropped here.
  if (Colour colour; !ReadColour(wishes.lines, colour))
    Expect("lines", wishes.lines, {"black", "tinted"});
  Expect("paint", wishes.paint, {"flat", "png", "jpeg"});
  Expect("groups", wishes.groups, {"listed", "byColour"});
  Expect("form", wishes.form, {"plain", "compressed", "scrambled"});
}

}  // namespace pictures
