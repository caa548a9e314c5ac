#include "app/settings/Panel_DarkSettingView.h"

#include "data/UIConfigHelper.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITools.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_DarkSettingView::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_DarkSettingView>();
}

void Panel_DarkSettingView::OnInitEnd()
{
  m_controls->onFollowChanged = [this](bool follow) { ShowChoice(follow); };
  const float factor = GameUtil::GetCanvasRatio().x * 0.9f;
  if (factor <= 1)
    return;
  for (const Ref<SceneObject>& panel : m_adjustTans)
    UITools::SetShownWidth(*panel, panel->GetRect().width * factor);
}

void Panel_DarkSettingView::OnBeforeShow(UIWindowContextData*)
{
  m_controls->Refresh();
  ShowChoice(UIConfigHelper::GetDarkIsFollowSystemSwitch());
}

void Panel_DarkSettingView::ShowChoice(bool follow)
{
  for (const Ref<SceneObject>& object : m_showOrHideObjs)
    object->SetActive(!follow);
}

}  // namespace vessa
