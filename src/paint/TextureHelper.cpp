#include "paint/TextureHelper.h"

#include <cmath>

namespace vessa {

static std::shared_ptr<RenderTarget> Copy(const std::shared_ptr<Texture>& source, int width, int height)
{
  auto copy = RenderTarget::Make(width, height);
  copy->Copy(source);
  return copy;
}

std::shared_ptr<RenderTarget> TextureHelper::RenderTextureToRT(const std::shared_ptr<Texture>& source,
                                                               int width, int height, bool useSizeMip)
{
  if (!source)
    return nullptr;
  const Vec2 size = source->GetSize();
  const bool isAlike = std::abs(size.x / size.y - float(width) / height) < 0.1f;
  std::shared_ptr<Texture> present = source;
  while (useSizeMip && isAlike && width < present->GetWidth() / 2)
    present = Copy(present, present->GetWidth() / 2, present->GetHeight() / 2)->GetTexture();
  return Copy(present, width, height);
}

std::shared_ptr<Texture> TextureHelper::CreateFrom(const std::shared_ptr<Texture>& source, int width,
                                                   int height)
{
  return source ? Copy(source, width, height)->GetTexture() : nullptr;
}

std::shared_ptr<Texture> TextureHelper::CreateFromRT(const RenderTarget& target, int width, int height)
{
  return std::make_shared<Texture>(target.Read({}, {width, height}), target.GetTexture()->GetOptions());
}

void TextureHelper::RenderPattern(RenderTarget& target, const std::shared_ptr<Texture>& source,
                                  const std::shared_ptr<Texture>& pattern, const Rect& patternRect)
{
  if (!source || !pattern)
    return;
  target.Copy(source);
  Material material("copy");
  material.SetBlend(pattern->GetOptions().isPremultiplied ? Blend::Premultiplied : Blend::Alpha);
  material.SetTexture("_MainTex", pattern);
  const Vec2 size = target.GetTexture()->GetSize();
  const Quad quad{Rect::Between(patternRect.Min() / size, patternRect.Max() / size)};
  DrawQuads(target, {&quad, 1}, material);
}

}  // namespace vessa
