#pragma once

#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"
#include "paint/ITextureSizeAdaptor.h"

namespace vessa {

// Crops a texture so that it fills its object's TextureImage without distortion. For images with round
// corners, UICornerRadius does that.
class CutToFit : public Component, public ITextureSizeAdaptor {
public:
  static Rect GetUv(Vec2 texture, Vec2 place,
                    TextureSizeAdaptStyle adaptStyle = TextureSizeAdaptStyle::Center);
  void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) override;

  REFLECT_FIELDS(CutToFit)
};

}  // namespace vessa
