#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"

namespace engine {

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

// Both from 0 to 1; the back eases leave that range on their way.
float Apply(Ease ease, float share);

}  // namespace engine
