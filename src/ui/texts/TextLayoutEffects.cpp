#include "ui/texts/TextLayoutEffects.h"

#include <algorithm>

#include "config/Texts.h"
#include "engine/scene/LayoutItem.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITools.h"
#include "ui/texts/LocalizationAgent.h"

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

// Returns how far the letters must move to the right to be centred in the element.
static float FindOffsetToMiddle(const SceneObject& element, const Mesh& mesh)
{
  if (mesh.vertices.empty())
    return 0;
  const auto [left, right] =
      std::ranges::minmax_element(mesh.vertices, {}, [](const Vertex& vertex) { return vertex.position.x; });
  return element.GetRect().Center().x - (left->position.x + right->position.x) / 2;
}

void Text_OffsetListener::ChangeMesh(Mesh& mesh)
{
  if (mesh.vertices.empty())
    return;
  m_hoffset = FindOffsetToMiddle(GetObject(), mesh);
  Act_OffsetChanged.Call(m_hoffset);
}

void Text_AutoMiddle::ChangeMesh(Mesh& mesh)
{
  const float offset = FindOffsetToMiddle(GetObject(), mesh);
  for (Vertex& vertex : mesh.vertices)
    vertex.position.x += offset;
}

void UITextSpaceCharacterAdaptor::OnLateFrame()
{
  Text* const text = GetObject().Get<Text>();
  if (!text || text->GetText() == m_seen)
    return;
  m_seen = UITextTools::KeepSpacesTogether(text->GetText());
  text->SetText(m_seen);
}

void MyText::OnLateFrame()
{
  const float width = GetPreferredSize().x;
  if (std::exchange(m_lastWidth, width) != width)
    onWidthChange.Raise(width);
}

void MyUnderLine::OnCreated()
{
  Subscribe(m_myText->onWidthChange, &MyUnderLine::OnWidthChange);
}

void MyUnderLine::OnWidthChange(float width)
{
  const float shown = std::min(width, m_myText->GetObject().GetRect().width);
  const float wider = GameUtil::GetCurAspect() - GameUtil::GetOriginalAspect();
  UITools::SetShownWidth(GetObject(), shown * (1 - m_fixParam * wider));
}

float ZephLayoutVertical_Text::GetTotalVertical() const
{
  Text* const text = GetObject().Get<Text>();
  return text ? text->GetPreferredSize(GetObject().GetRect().width).y : 0;
}

float ZephLayout::GetTotalVertical() const
{
  if (!m_isVertical)
    return 0;
  const auto count = float(m_rectList.size() + m_iRectList.size());
  float total = m_verticalSpace * std::max(count - 1, 0.0f) + m_padding.up + m_padding.down;
  for (const Ref<SceneObject>& element : m_rectList)
    total += element->GetRect().height;
  for (const Ref<ZephLayoutVertical>& element : m_iRectList)
    total += element->GetTotalVertical();
  return total;
}

}  // namespace vessa
