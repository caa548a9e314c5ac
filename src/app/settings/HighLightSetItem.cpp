#include "app/settings/HighLightSetItem.h"

#include "framework/events/Painting.h"


namespace vessa {

void HighLightSelectComp::OnInit()
{
  m_orgin_height = GetHeight();
  m_picker->onSelect = &HighLightPicker::Store;
  Hide();
}

void HighLightSelectComp::OnBeforeShow()
{
  FoldOutComp::OnBeforeShow();
  m_picker->Select(HighLightPicker::GetStoredIndex());
}

void HighLightSetItem::OnInit()
{
  m_selectComp->Init();
  Subscribe(m_btn->onClick, &HighLightSetItem::OnBtnClick);
  Subscribe(UIBridge::onPaintHighlightTextureIndexSelect, &HighLightSetItem::OnSelected);
  m_highLightExampleComp->SetHighLightIndex(HighLightPicker::GetStoredIndex());
}

void HighLightSetItem::OnBeforeShow()
{
  m_selectComp->Hide();
  BaseUIComponent::OnBeforeShow();
}

void HighLightSetItem::OnBtnClick()
{
  m_selectComp->Toggle();
  if (btnHandler)
    btnHandler();
}

void HighLightSetItem::OnSelected(const PaintHighlightTextureIndexSelectArgs& args)
{
  m_highLightExampleComp->SetHighLightIndex(HighLightExampleComp::HighLight_DataIndex_TO_UIIndex(args.index));
}

}  // namespace vessa
