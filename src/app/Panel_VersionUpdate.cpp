#include "app/Panel_VersionUpdate.h"

#include "sdk/SDKManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void Panel_VersionUpdate::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

// The panel grows with the notes.
void Panel_VersionUpdate::OnBeforeShow(UIWindowContextData*)
{
  SceneObject& notes = m_newVersionContent->GetObject();
  const float missing =
      m_newVersionContent->GetPreferredSize(notes.GetRect().width).y - notes.GetRect().height;
  m_content->SetHeight(std::max(920.0f, m_content->GetRect().height + missing));
}

void Panel_VersionUpdate::OnClickButton(SceneObject& button)
{
  if (&button == m_confirmBtn.Get())
    OnClickUpdateVersion();
  else if (&button == m_closeBtn.Get())
    Hide();
}

void Panel_VersionUpdate::OnClickUpdateVersion()
{
  SDKManager::Instance()->TurnToRate();
  Hide();
}

void Panel_VersionUpdate::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaOpen(&GetObject(), std::move(onComplete));
}

void Panel_VersionUpdate::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaClose(&GetObject(), std::move(onComplete));
}

}  // namespace vessa
