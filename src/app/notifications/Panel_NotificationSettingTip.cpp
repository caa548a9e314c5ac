#include "app/notifications/Panel_NotificationSettingTip.h"

#include "app/notifications/NotificationSysSettingStatusManager.h"
#include "app/notifications/PushManager.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using GuideAction = StatisticsHelper::Action_Dlg_Notification_Guide;

BaseWindow* Panel_NotificationSettingTip::ShowView(Source source, std::function<void()> onHide)
{
  const auto context = std::make_shared<UIWindowContextData>("data", source);
  if (onHide)
    context->AddAction("onHide", std::move(onHide));
  return UIManager::Instance()->ShowWindow<Panel_NotificationSettingTip>(context);
}

void Panel_NotificationSettingTip::OnBeforeShow(UIWindowContextData* showData)
{
  const Source* const source = OpenedWith<Source>(showData);
  m_source = source ? *source : Source::auto_;
  m_onHideHandle = showData ? showData->GetAction("onHide") : nullptr;
}

void Panel_NotificationSettingTip::OnShow(UIWindowContextData*)
{
  StatisticsHelper::Send_Dlg_Notification_Guide(GuideAction::show, m_source);
}

void Panel_NotificationSettingTip::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Cancel();
  else if (&button == m_setNowBtn.Get())
    SetNow();
}

void Panel_NotificationSettingTip::Cancel()
{
  if (IsLock())
    return;
  StatisticsHelper::Send_Dlg_Notification_Guide(GuideAction::cancel, m_source);
  Hide();
}

void Panel_NotificationSettingTip::SetNow()
{
  StatisticsHelper::Send_Dlg_Notification_Guide(GuideAction::click_go_to_settings, m_source);
  PushManager& push = *PushManager::Instance();
  // Checks the permission again, because the player may have allowed notifications in the phone's settings
  // while this window was open.
  const bool isAllowed = NotificationSysSettingStatusManager::Instance()->AllowNotification();
  if (!isAllowed && push.ShouldRequestPushPermission())
    push.RequestPushPermissionAndRegisterPush();
  else if (!isAllowed)
    SDKManager::Instance()->GoToSystemSetting(GameUtil::IsIOS() ? GoToSystemSettingType::Notification
                                                                : GoToSystemSettingType::ProjectSetting);
  Hide();
}

void Panel_NotificationSettingTip::OnAfterHide(UIWindowContextData*)
{
  if (const auto onHide = std::exchange(m_onHideHandle, nullptr))
    onHide();
}

void Panel_NotificationSettingTip::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaOpen(m_content.Get(), std::move(onComplete));
}

void Panel_NotificationSettingTip::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaClose(m_content.Get(), std::move(onComplete));
}

}  // namespace vessa
