#include "ui/effects/UICornerRadius.h"

#include "ui/effects/CutToFit.h"

namespace vessa {

static float GetAspect(const SceneObject& element)
{
  const auto corners = element.GetWorldCorners();
  const float height = (corners[1] - corners[0]).Length();
  return height > 0 ? (corners[3] - corners[0]).Length() / height : 1;
}

void WriteCorners(Material& material, const SceneObject& element, const CornerInfo& corners,
                  const CornerPosInfo& cut)
{
  const float aspect = GetAspect(element);
  material.SetNumber("_CornerRadius", corners.cornerRadius);
  material.SetNumber("_CornerSmooth", corners.smooth);
  material.SetNumber("_InnerSize", corners.innerSize);
  material.SetVector("_Aspect", {aspect, aspect > 0 ? 1 / aspect : 0, 1, 1});
  material.SetKeyword("USE_CORNER_MASK", cut.enable);
  material.SetVector("_CornerMaskValue", {float(cut.bottomLeft), float(cut.topLeft), float(cut.topRight),
                                          float(cut.bottomRight)});
}

void CornerEffect::SetTexSampleST(float scaleX, float scaleY, float offsetX, float offsetY)
{
  const Vec4 sample{scaleX, scaleY, offsetX, offsetY};
  if (sample != m_texSampleST)
    Set(m_texSampleST, sample);
}

void CornerEffect::OnApply(Material& material)
{
  material.SetVector("_TexSampleST", m_texSampleST);
  WriteCorners(material, GetObject(), {m_cornerRadius, m_smooth, m_innerSize}, m_cornerPosInfo);
}

void UICornerRadius_Rectangle::AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle)
{
  const Rect uv =
      CutToFit::GetUv({float(texWidth), float(texHeight)}, GetObject().GetRect().Size(), adaptStyle);
  SetTexSampleST(uv.width, uv.height, uv.x, uv.y);
}

std::shared_ptr<Material> UICornerRadius_Rectangle::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UICornerRadius_Rectangle");
}

void UICornerRadius::AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle)
{
  const float width = float(texWidth), height = float(texHeight);
  if (texWidth == 0 || texHeight == 0)
    SetTexSampleST(1, 1, 0, 0);
  else if (texWidth < texHeight)
    SetTexSampleST(1, width / height, 0, (1 - width / height) / 2);
  else
    SetTexSampleST(height / width, 1, (1 - height / width) / 2, 0);
}

void UICornerRadius::OnCreated()
{
  CornerEffect::OnCreated();
  for (const Ref<Graphic>& target : m_applyToChildTargets) {
    if (target)
      ApplyTo(*target);
  }
}

void UICornerRadius::OnDestroyed()
{
  CornerEffect::OnDestroyed();
  for (const Ref<Graphic>& target : m_applyToChildTargets) {
    if (target && target->GetMaterial() == GetMaterial())
      target->SetMaterial(nullptr);
  }
}

std::shared_ptr<Material> UICornerRadius::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UICornerRadius");
}

void UICornerRadius::OnApply(Material& material)
{
  CornerEffect::OnApply(material);
  material.SetKeyword("USE_OUTLINE", m_outline.enable);
  material.SetNumber("_OutlineSize", m_outline.size);
  material.SetColor("_OutlineColor", m_outline.color);
  material.SetKeyword("USE_CIRCLE_MASK", m_maskInfo.enable);
  material.SetNumber("_MaskAmount", m_maskInfo.amount);
  material.SetNumber("_MaskSmooth", m_maskInfo.smooth);
  material.SetColor("_MaskColor", m_maskInfo.color);
  material.SetKeyword("USE_COLOR_REPLACEMENT", m_colorReplacementInfo.enable);
  material.SetTexture("_ColorReplacementTex", m_colorReplacementInfo.texture);
}

}  // namespace vessa
