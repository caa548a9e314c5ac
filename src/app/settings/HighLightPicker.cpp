#include "app/settings/HighLightPicker.h"

#include "data/GlobalData.h"
#include "framework/events/Painting.h"

namespace vessa {

void HighLightSelectItem::OnCreated()
{
  Subscribe(m_btn->onClick, &HighLightSelectItem::OnClick);
  m_sample->SetHighLightIndex(CurIndex);
}

void HighLightSelectItem::SetStatus(int index)
{
  const bool isSelected = index == CurIndex;
  m_bg->SetStyleColor(isSelected ? m_selectColor : m_normalColor);
  m_selectedObj->SetActive(isSelected);
}

void HighLightPicker::OnCreated()
{
  for (HighLightSelectItem* const item : GetObject().GetAllBelow<HighLightSelectItem>())
    item->btnHandle = [this](int index) { OnItemSelect(index); };
}

void HighLightPicker::Select(int index)
{
  m_curIndex = index;
  for (HighLightSelectItem* const item : GetObject().GetAllBelow<HighLightSelectItem>())
    item->SetStatus(index);
  const float place = std::clamp(index * m_scrollStep, 0.0f, 1.0f);
  m_scrollRect->AnimateTo(m_scrollRect->GetPositionAt({place, 0}), 0.6f);
}

void HighLightPicker::OnItemSelect(int index)
{
  if (index == m_curIndex)
    return;
  Select(index);
  onSelect(index);
}

int HighLightPicker::GetStoredIndex()
{
  return HighLightExampleComp::HighLight_DataIndex_TO_UIIndex(GlobalData::paintHighlightTextureIndex);
}

void HighLightPicker::Store(int index)
{
  const int dataIndex = HighLightExampleComp::HighLight_UIIndex_TO_DataIndex(index);
  if (dataIndex == GlobalData::paintHighlightTextureIndex)
    return;
  GlobalData::paintHighlightTextureIndex = dataIndex;
  UIBridge::onPaintHighlightTextureIndexSelect.Raise({dataIndex});
}

}  // namespace vessa
