#include "app/storage/Panel_DiskFullErrorTip.h"

#include "analytics/DialogEvents.h"
#include "app/PopUITaskMananger.h"
#include "engine/Image.h"
#include "framework/RoutineRunner.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/UIManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

using StatisticsHelper::Action_V_Save_Failed;

static bool IsPopUpShown()
{
  BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top && top->GetWindowProperty().windowType >= UIWindowType::Popup;
}

static Routine ShowInFront()
{
  co_yield Until{[] { return !IsPopUpShown(); }};
  PopUITaskMananger* const queues = PopUITaskMananger::Instance();
  queues->AddWindow(queues->GetActiveScene(), Panel_DiskFullErrorTip::className);
}

void Panel_DiskFullErrorTip::TryToShowView()
{
  static PerRun<Routine> waiting;
  if (waiting->IsDone() && !UIManager::Instance()->IsWindowShown<Panel_DiskFullErrorTip>() &&
      !PopUITaskMananger::Instance()->IsExistWindow(className))
    *waiting = RoutineRunner::DoRoutine(nullptr, ShowInFront());
}

void Panel_DiskFullErrorTip::OnBeforeShow(UIWindowContextData*)
{
  Send_V_Save_Failed(Action_V_Save_Failed::show);
}

void Panel_DiskFullErrorTip::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupOpen2(m_Panel.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_DiskFullErrorTip::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupClose2(m_Panel.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_DiskFullErrorTip::OnClickButton(SceneObject& button)
{
  if (&button != m_okbtn.Get() || IsLock())
    return;
  Send_V_Save_Failed(Action_V_Save_Failed::cleanUpNow);
  Hide();
  if (!GameUtil::IsIOS())  // it has no such page
    SDKManager::Instance()->GoToSystemSetting(GoToSystemSettingType::Storage);
}

void Panel_DiskFullErrorTip::Close()
{
  if (IsLock())
    return;
  Send_V_Save_Failed(Action_V_Save_Failed::close);
  Hide();
}

}  // namespace vessa
