#include "app/settings/Panel_PaintHighLightSelect.h"

#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_PaintHighLightSelect::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_PaintHighLightSelect>();
}

void Panel_PaintHighLightSelect::OnInitEnd()
{
  m_picker->onSelect = [this](int index) { m_highLightExampleComp->SetHighLightIndex(index); };
}

void Panel_PaintHighLightSelect::OnBeforeShow(UIWindowContextData*)
{
  m_picker->Select(HighLightPicker::GetStoredIndex());
  m_highLightExampleComp->SetHighLightIndex(m_picker->GetCurIndex());
}

void Panel_PaintHighLightSelect::Leave()
{
  HighLightPicker::Store(m_picker->GetCurIndex());
  Hide();
}

}  // namespace vessa
