#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// The part of a texture that stays visible when it is cropped.
enum class TextureSizeAdaptStyle : std::int32_t { Center, Top, Bottom };
REFLECT_ENUM(TextureSizeAdaptStyle, Center, Top, Bottom)

// Component that crops a texture so that it fills its element without distortion.
class ITextureSizeAdaptor {
public:
  virtual ~ITextureSizeAdaptor() = default;
  virtual void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) = 0;
};

}  // namespace vessa
