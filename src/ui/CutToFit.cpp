#include "ui/CutToFit.h"

#include "engine/SceneObject.h"

namespace vessa {

Rect CutToFit::GetUv(Vec2 texture, Vec2 place)
{
  if (texture.x <= 0 || texture.y <= 0 || place.x <= 0 || place.y <= 0)
    return {0, 0, 1, 1};
  const float shown = (texture.x / texture.y) / (place.x / place.y);
  return shown < 1 ? Rect{0, (1 - shown) / 2, 1, shown} : Rect{(1 - 1 / shown) / 2, 0, 1 / shown, 1};
}

void CutToFit::AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle)
{
  Rect uv = GetUv({float(texWidth), float(texHeight)}, GetObject().GetRect().Size());
  if (adaptStyle == TextureSizeAdaptStyle::Top)
    uv.y = 1 - uv.height;
  else if (adaptStyle == TextureSizeAdaptStyle::Bottom)
    uv.y = 0;
  GetObject().Get<TextureImage>()->SetUv(uv);
}

}  // namespace vessa
