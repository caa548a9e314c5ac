#include "ui/effects/CutToFit.h"

#include "engine/scene/SceneObject.h"

namespace vessa {

Rect CutToFit::GetUv(Vec2 texture, Vec2 place, TextureSizeAdaptStyle adaptStyle)
{
  if (texture.x <= 0 || texture.y <= 0 || place.x <= 0 || place.y <= 0)
    return {0, 0, 1, 1};
  const float shown = (texture.x / texture.y) / (place.x / place.y);
  if (shown >= 1)
    return {(1 - 1 / shown) / 2, 0, 1 / shown, 1};
  const float below = adaptStyle == TextureSizeAdaptStyle::Top      ? 1
                      : adaptStyle == TextureSizeAdaptStyle::Bottom ? 0
                                                                    : 0.5f;
  return {0, (1 - shown) * below, 1, shown};
}

void CutToFit::AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle)
{
  GetObject().Get<TextureImage>()->SetUv(
      GetUv({float(texWidth), float(texHeight)}, GetObject().GetRect().Size(), adaptStyle));
}

}  // namespace vessa
