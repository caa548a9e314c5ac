#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

enum class TextureSizeAdaptStyle : std::int32_t { Center, Top, Bottom };  // which part stays when it is cut
REFLECT_ENUM(TextureSizeAdaptStyle, Center, Top, Bottom)

// A component beside a picture that shows the part which fills the element without distortion.
class ITextureSizeAdaptor {
public:
  virtual ~ITextureSizeAdaptor() = default;
  virtual void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) = 0;
};

}  // namespace vessa
