#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "framework/events/Painting.h"
#include "paint/PictureSide.h"

namespace vessa {

struct PaintHighlightTextureIndexSelectArgs;

// A two-coloured pattern of the picture's shader. typeNumber selects the pattern.
struct HighlightTexInfo {
  int typeNumber = 0;
  Color color1, color2;
};
REFLECT(HighlightTexInfo, typeNumber, color1, color2)

// Marks rooms of the selected colour with the pattern that the player has chosen in the settings. A new
// choice is visible at once.
class PaintHighlightTexSetting : public Component, public IPaintHighlightTexSetting {
public:
  void Apply(Material& pictureMaterial) override;
  void OnCreated() override;

private:
  void OnSelect(const PaintHighlightTextureIndexSelectArgs& args);
  void ApplyIndex(Material& material, int index) const;  // -1: no pattern

  std::vector<HighlightTexInfo> m_infos;  // the settings store an index into this list

  REFLECT_FIELDS(PaintHighlightTexSetting, m_infos)
};

}  // namespace vessa
