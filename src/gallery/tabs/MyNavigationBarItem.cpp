#include "gallery/tabs/MyNavigationBarItem.h"

#include <algorithm>

#include "ui/screen/GameSoundHelp.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

void MyNavigationBarItem::SetFontSizes(float normal, float selected)
{
  m_normalText->SetSize(normal);
  m_selectText->SetSize(selected);
}

void MyNavigationBarItem::SetItem(const PictureClass& picClass)
{
  m_pictureClass = picClass;
  const std::string label = LocalizationAgent::GetText(picClass.name);
  m_normalText->SetText(label);
  m_selectText->SetText(label);
}

float MyNavigationBarItem::GetLayoutWidth(bool select) const
{
  if (!select)
    return m_normalText->GetPreferredSize().x;
  return std::max(m_selectText->GetPreferredSize().x + m_wing, m_minH);
}

void MyNavigationBarItem::SetState(bool select, bool animate)
{
  const float width = GetLayoutWidth(select);
  m_element->SetPreferredSize({width, -1});
  if (select)
    m_selectImg->GetObject().SetWidth(width);
  m_fade.Select({*m_selectImg, *m_selectText, *m_normalText}, select, animate);
}

void MyNavigationBarItem::OnClick()
{
  GameSoundHelp::PlaySound2D("tab_0813");
  if (m_onClick)
    m_onClick(m_pictureClass);
}

}  // namespace vessa
