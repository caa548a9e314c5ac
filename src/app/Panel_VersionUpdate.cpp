#include "app/Panel_VersionUpdate.h"

#include "sdk/SDKManager.h"

namespace vessa {

// Adapts the panel's height to the length of the release notes.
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

}  // namespace vessa
