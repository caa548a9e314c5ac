#pragma once

#include "analytics/DialogEvents.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks the player to allow the game's notifications on the phone.
class Panel_NotificationSettingTip : public DialogWindow {
public:
  using Source = StatisticsHelper::Source_Dlg_Notification_Guide;
  static BaseWindow* ShowView(Source source, std::function<void()> onHide = {});

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Cancel(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Cancel();
  void SetNow();

  Ref<SceneObject> m_content, m_closeBtn, m_setNowBtn;
  std::function<void()> m_onHideHandle;
  Source m_source{};

  REFLECT_FIELDS_FROM(Panel_NotificationSettingTip, DialogWindow, m_content, m_closeBtn, m_setNowBtn)
};

}  // namespace vessa
