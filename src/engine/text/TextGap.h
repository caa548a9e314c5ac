#pragma once

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

// A place in a text for something that isn't text, such as a small picture: there it has this character.
struct TextGap {
  static constexpr char character[] = "\xEF\xBF\xBC";  // U+FFFC, "object replacement"

  int byte = 0;  // in the text
  Vec2 size;     // in canvas units

  bool operator==(const TextGap&) const = default;
};
REFLECT(TextGap, byte, size)

}  // namespace engine
