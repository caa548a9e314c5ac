#pragma once

#include <memory>
#include <vector>

#include "engine/widgets/Image.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A style in which the regions of the selected colour can be highlighted.
struct HighLightLook {
  std::shared_ptr<Sprite> sprite;  // pattern of the highlight; null: only the colour is shown
  StyleColor color;
};
REFLECT(HighLightLook, sprite, color)

// Sample of how the regions of the selected colour are highlighted while painting. The settings show the
// styles in an order of their own, the UI index. The player's choice is stored as a data index.
class HighLightExampleComp : public BaseUIComponent {
public:
  void SetHighLightIndex(int uiIndex);

  static int HighLight_UIIndex_TO_DataIndex(int uiIndex);
  static int HighLight_DataIndex_TO_UIIndex(int dataIndex);

private:
  Ref<Image> m_HighLight;
  std::vector<HighLightLook> m_looks;  // looks of the styles, in the order of the UI index

  REFLECT_FIELDS_FROM(HighLightExampleComp, BaseUIComponent, m_HighLight, m_looks)
};

}  // namespace vessa
