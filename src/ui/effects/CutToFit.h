#pragma once

#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"
#include "ui/effects/ITextureSizeAdaptor.h"

namespace vessa {

// Shows the largest part of a texture that fills the image beside it without being squeezed. Images with
// round corners have UICornerRadius for that.
class CutToFit : public Component, public ITextureSizeAdaptor {
public:
  static Rect GetUv(Vec2 texture, Vec2 place,
                    TextureSizeAdaptStyle adaptStyle = TextureSizeAdaptStyle::Center);
  void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) override;

  REFLECT_FIELDS(CutToFit)
};

}  // namespace vessa
