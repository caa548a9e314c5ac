#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "framework/events/Painting.h"
#include "paint/PictureSide.h"

namespace vessa {

struct PaintHighlightTextureIndexSelectArgs;

// A pattern of the picture's shader in two colours.
struct HighlightTexInfo {
  int typeNumber = 0;
  Color color1, color2;
};
REFLECT(HighlightTexInfo, typeNumber, color1, color2)

// Marks the rooms of the selected colour as the player has chosen in the settings. A new choice shows at
// once.
class PaintHighlightTexSetting : public Component, public IPaintHighlightTexSetting {
public:
  void Apply(Material& pictureMaterial) override;
  void OnCreated() override;

private:
  void OnSelect(const PaintHighlightTextureIndexSelectArgs& args);
  void ApplyIndex(Material& material, int index) const;  // -1: nothing is marked

  std::vector<HighlightTexInfo> m_infos;  // by the stored index

  REFLECT_FIELDS(PaintHighlightTexSetting, m_infos)
};

}  // namespace vessa
