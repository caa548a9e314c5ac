#include "ui/buttons/HighLightExampleComp.h"

#include <algorithm>
#include <array>

namespace vessa {

// Data indexes of the styles, in the order of the UI index. -1 is a style like the others, not a missing
// value.
static constexpr std::array dataIndexes = {0, 1, -1, 5, 3, 2, 4, 6};

int HighLightExampleComp::HighLight_UIIndex_TO_DataIndex(int uiIndex)
{
  return uiIndex >= 0 && uiIndex < int(dataIndexes.size()) ? dataIndexes[uiIndex] : uiIndex;
}

int HighLightExampleComp::HighLight_DataIndex_TO_UIIndex(int dataIndex)
{
  const auto found = std::ranges::find(dataIndexes, dataIndex);
  return found == dataIndexes.end() ? dataIndex : int(found - dataIndexes.begin());
}

void HighLightExampleComp::SetHighLightIndex(int uiIndex)
{
  if (m_looks.empty())
    return;
  const HighLightLook& look = m_looks[uiIndex >= 0 && uiIndex < int(m_looks.size()) ? uiIndex : 0];
  m_HighLight->SetSprite(look.sprite);
  m_HighLight->SetStyleColor(look.color);
}

}  // namespace vessa
