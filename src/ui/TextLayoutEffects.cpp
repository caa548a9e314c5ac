#include "ui/TextLayoutEffects.h"

#include <algorithm>

#include "config/Texts.h"
#include "engine/LayoutItem.h"
#include "ui/LocalizationAgent.h"
#include "ui/UITools.h"

namespace vessa {

void Text_SetWidth::OnCreated()
{
  if (m_UseRectWidhtAsMax)
    m_maxWidht = GetObject().GetRect().width;
}

void Text_SetWidth::RefreshWidth()
{
  Text* const text = GetObject().Get<Text>();
  if (!text || m_maxWidht <= 0)
    return;
  const float width = std::clamp(text->GetPreferredSize().x, std::min(m_minWidht, m_maxWidht), m_maxWidht);
  UITools::SetShownWidth(GetObject(), width);
  if (LayoutItem* const item = GetObject().Get<LayoutItem>())
    item->SetPreferredSize({width, item->GetPreferredSize().y});
}

void Text_SetWidth::RefreshWidth(float maxWidth, float minWidth)
{
  m_maxWidht = maxWidth;
  if (minWidth >= 0)
    m_minWidht = minWidth;
  RefreshWidth();
}

void AutoFontSizeCtrl::OnCreated()
{
  if (auto* const agent = GetObject().Get<LocalizationAgent>())
    Subscribe(agent->m_onStrChangeAct, &AutoFontSizeCtrl::CallSetFontSize);
  CallSetFontSize();
}

void AutoFontSizeCtrl::CallSetFontSize()
{
  Text* const text = GetObject().Get<Text>();
  const auto own =
      std::ranges::find(m_languageStructList, DataHelper::GetCurrentLanguage(), &LanguageStruct::m_language);
  if (text && own != m_languageStructList.end())
    text->SetSize(float(own->m_fontSize));
}

void Text_OffsetListener::ChangeMesh(Mesh& mesh)
{
  if (mesh.vertices.empty())
    return;
  const auto [left, right] =
      std::ranges::minmax_element(mesh.vertices, {}, [](const Vertex& vertex) { return vertex.position.x; });
  m_Hoffset = GetObject().GetRect().Center().x - (left->position.x + right->position.x) / 2;
  Act_OffsetChanged.Call(m_Hoffset);
}

}  // namespace vessa
