#include "app/settings/Panel_PaintHighLightSelect.h"

#include "ui/UIManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void Panel_PaintHighLightSelect::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_PaintHighLightSelect>();
}

void Panel_PaintHighLightSelect::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.4f;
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

void Panel_PaintHighLightSelect::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Apply();
}

void Panel_PaintHighLightSelect::OnAndroidBackDown()
{
  if (!IsLock())
    Apply();
}

void Panel_PaintHighLightSelect::Apply()
{
  HighLightPicker::Store(m_picker->GetCurIndex());
  Hide();
}

void Panel_PaintHighLightSelect::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_PaintHighLightSelect::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
