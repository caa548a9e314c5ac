#include "app/settings/Panel_DarkSettingView.h"

#include "config/UIConfigHelper.h"
#include "ui/GameUtilUI.h"
#include "ui/UIManager.h"
#include "ui/UITools.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void Panel_DarkSettingView::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_DarkSettingView>();
}

void Panel_DarkSettingView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.4f;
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

void Panel_DarkSettingView::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void Panel_DarkSettingView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_DarkSettingView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_DarkSettingView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
