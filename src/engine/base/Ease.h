#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"

namespace engine {

// How a motion speeds up and slows down between its start and its end.
enum class Ease : std::int32_t {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack
};
REFLECT_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
             InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InCirc, OutCirc,
             InOutCirc, InBack, OutBack, InOutBack)

// Returns how far a motion has come (0 to 1) after this share of its time (0 to 1). The Back eases briefly
// leave the range of 0 to 1.
float Apply(Ease ease, float share);

}  // namespace engine
