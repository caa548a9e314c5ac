#pragma once

#include "engine/widgets/TextureImage.h"
#include "paint/ITextureSizeAdaptor.h"
#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Which corners are rounded. If "enable" is false, all four are.
struct CornerPosInfo {
  bool enable = false;
  bool bottomLeft = true, topLeft = true, topRight = true, bottomRight = true;
};
REFLECT(CornerPosInfo, enable, bottomLeft, topLeft, topRight, bottomRight)

// Shape of round corners. Lengths are shares of the element's shorter side, so a radius of 0.5 makes a square
// round.
struct CornerInfo {
  float cornerRadius = 0.1f;
  float smooth = 0;
  float innerSize = 0;  // above 0: only a frame of this width along the edge is drawn
};
REFLECT(CornerInfo, cornerRadius, smooth, innerSize)
// Writes the values that shaders need for round corners into the material.
void WriteCorners(Material& material, const SceneObject& element, const CornerInfo& corners,
                  const CornerPosInfo& cut);

// Base class of effects that round the corners of their object's picture. Edges are always smooth.
class CornerEffect : public BaseUIShaderEffect, public ITextureSizeAdaptor {
public:
  void SetCornerRadius(float radius) { Set(m_cornerRadius, std::clamp(radius, 0.0f, 1.0f)); }
  float GetCornerRadius() const { return m_cornerRadius; }
  void SetSmooth(float smooth) { Set(m_smooth, std::clamp(smooth, 0.0f, 1.0f)); }
  // If the size is above 0, only a frame of this width is drawn.
  void SetInnerSize(float size) { Set(m_innerSize, std::clamp(size, 0.0f, 0.5f)); }
  void SetCornerPos(const CornerPosInfo& corners) { Set(m_cornerPosInfo, corners); }
  const CornerPosInfo& GetCornerPos() const { return m_cornerPosInfo; }
  // Sets which part of the texture is shown.
  void SetTexSampleST(float scaleX, float scaleY, float offsetX, float offsetY);
  Vec4 GetTexSampleST() const { return m_texSampleST; }

protected:
  void OnApply(Material& material) override;

private:
  float m_cornerRadius = 0.1f;
  float m_smooth = 0;
  float m_innerSize = 0;
  CornerPosInfo m_cornerPosInfo;
  Vec4 m_texSampleST{1, 1, 0, 0};

  REFLECT_FIELDS_FROM(CornerEffect, BaseUIShaderEffect, m_cornerRadius, m_smooth, m_innerSize,
                      m_cornerPosInfo)
};

// Round corners for elements of any shape. Textures are cropped to the element's aspect ratio.
class UICornerRadius_Rectangle : public CornerEffect {
public:
  void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;

  REFLECT_FIELDS_FROM(UICornerRadius_Rectangle, CornerEffect)
};

// Outline along the inside of an element's edge.
struct OutlineInfo {
  bool enable = false;
  float size = 0.05f;  // thickness, as a share of the element's shorter side
  StyleColor color = Color{0, 0, 0, 1};
};
REFLECT(OutlineInfo, enable, size, color)

// Colour that covers everything outside a circle around the element's middle.
struct CircleMaskInfo {
  bool enable = false;
  float amount = 0.5f;  // radius of the visible circle, as a share of the element's size
  float smooth = 0.03f;
  StyleColor color;
};
REFLECT(CircleMaskInfo, enable, amount, smooth, color)

// Recolours a picture: the texture gives the new colour for each brightness, with the darkest at its left
// edge.
struct ColorReplacementInfo {
  bool enable = false;
  std::shared_ptr<Texture> texture;
};
REFLECT(ColorReplacementInfo, enable, texture)

// Round corners for square thumbnails: textures are cropped to a square. Can also draw an outline and a mask,
// replace colours, and draw other graphics in the same way.
class UICornerRadius : public CornerEffect {
public:
  void SetOutline(const OutlineInfo& outline) { Set(m_outline, outline); }
  void SetMask(const CircleMaskInfo& mask) { Set(m_maskInfo, mask); }
  void SetColorReplacement(const ColorReplacementInfo& replacement)
  {
    Set(m_colorReplacementInfo, replacement);
  }
  const ColorReplacementInfo& GetColorReplacement() const { return m_colorReplacementInfo; }
  void AdaptTextureSize(int texWidth, int texHeight, TextureSizeAdaptStyle adaptStyle) override;

  void OnCreated() override;
  void OnDestroyed() override;

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  OutlineInfo m_outline;
  CircleMaskInfo m_maskInfo;
  ColorReplacementInfo m_colorReplacementInfo;
  std::vector<Ref<Graphic>> m_applyToChildTargets;

  REFLECT_FIELDS_FROM(UICornerRadius, CornerEffect, m_outline, m_maskInfo, m_colorReplacementInfo,
                      m_applyToChildTargets)
};

}  // namespace vessa
