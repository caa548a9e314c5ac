#pragma once

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

// A gap in a text for something else, such as a small picture. The text must contain "character" at this
// position.
struct TextGap {
  static constexpr char character[] = "\xEF\xBF\xBC";  // U+FFFC, "object replacement"

  int byte = 0;  // position of the gap in the text
  Vec2 size;     // size of the gap in canvas units

  bool operator==(const TextGap&) const = default;
};
REFLECT(TextGap, byte, size)

}  // namespace engine
