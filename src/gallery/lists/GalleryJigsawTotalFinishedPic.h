#pragma once

#include <array>

#include "engine/widgets/TextureImage.h"
#include "ui/effects/BaseUIShaderEffect.h"

namespace vessa {

// Shows a finished jigsaw of up to four pictures as one picture on the image of its object.
class GalleryJigsawTotalFinishedPic : public BaseUIShaderEffect {
public:
  using Pictures = std::array<std::shared_ptr<Texture>, 4>;  // the pieces row by row; null: no such piece

  void SetPicture(const Pictures& pictures);
  void SetHeight(float height) { GetObject().SetHeight(height); }

protected:
  std::shared_ptr<Material> CreateMaterial() override;
  void OnApply(Material& material) override;

private:
  float m_cornerRaius = 0.02f;
  float m_smooth = 0.01f;
  Pictures m_pictures;

  REFLECT_FIELDS_FROM(GalleryJigsawTotalFinishedPic, BaseUIShaderEffect, m_cornerRaius, m_smooth)
};

}  // namespace vessa
