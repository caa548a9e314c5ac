#include "app/settings/DarkSelectComp.h"

#include "data/UIConfigHelper.h"

namespace vessa {

void DarkSelectComp::OnInit()
{
  m_orgin_height_content = GetHeight();
  m_controls->onFollowChanged = [this](bool follow) { SetDarkFollowSysUI(follow, true); };
}

float DarkSelectComp::GetContentElementHeight(bool showRoot3) const
{
  return m_orgin_height_content - (showRoot3 ? 0 : m_root3->GetRect().height);
}

void DarkSelectComp::SetDarkFollowSysUI(bool follow, bool ani)
{
  m_seq.Complete();
  m_root3->SetActive(true);
  m_seq = Tween().Join(HeightTo(GetContentElementHeight(!follow))).OnComplete([this, follow] {
    m_root3->SetActive(!follow);
  });
  if (!ani)
    m_seq.Complete();
}

void DarkSelectComp::OnBeforeShow()
{
  const bool wasShown = isShown();
  FoldOutComp::OnBeforeShow();
  m_controls->Refresh();
  if (!wasShown)
    m_root3->SetActive(!UIConfigHelper::GetDarkIsFollowSystemSwitch());
}

}  // namespace vessa
