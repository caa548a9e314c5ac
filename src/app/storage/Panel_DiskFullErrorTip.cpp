#include "app/storage/Panel_DiskFullErrorTip.h"

#include "analytics/DialogEvents.h"
#include "app/GameMainWindow.h"
#include "app/storage/Panel_QuitUnsavedTip.h"
#include "data/FileIOErrorListener.h"
#include "engine/base/PerRun.h"
#include "engine/widgets/Image.h"
#include "framework/ScreenOpeners.h"
#include "framework/tasks/RoutineRunner.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/AwaitedWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_V_Save_Failed;

// Whether the game has started, no window is opening or closing, and the player isn't touching the screen.
static bool CanCome()
{
  const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return GameMainWindow::instance && top && !top->IsLock() && !IsHandBusy() && !AwaitedWindow::Exists();
}

// Shows the window as soon as CanCome() allows it. Other pop-ups wait until it is closed.
static Routine ShowInFront()
{
  co_yield Until{&CanCome};
  const PopUpPause alone;
  const Ref<BaseWindow> window = UIManager::Instance()->ShowWindow<Panel_DiskFullErrorTip>();
  co_yield Until{[&window] { return !window || !window->IsShown(); }};
}

void Panel_DiskFullErrorTip::TryToShowView()
{
  static PerRun<Routine> shown;
  // Panel_QuitUnsavedTip already tells the player about the problem
  const bool isAsked = UIManager::Instance()->IsWindowShown<Panel_QuitUnsavedTip>();
  if (shown->IsDone() && !isAsked)
    *shown = RoutineRunner::DoRoutine(UIManager::Instance(), ShowInFront());
}

void Panel_DiskFullErrorTip::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Top3;
}

void Panel_DiskFullErrorTip::OnBeforeShow(UIWindowContextData*)
{
  m_isFull = FileIOErrorListener::Instance()->IsDiskFull();
  m_title->SetText(m_isFull ? "There is no room left" : "Your painting can't be saved now");
  m_text->SetText(m_isFull ? "Your phone is full, so your painting can't be saved. Please delete something "
                             "that you no longer need, a video perhaps."
                           : "Your phone's storage refuses it. The game goes on trying: please leave it open "
                             "for now.");
  m_okbtn->Find("label")->Get<LocalizationAgent>()->SetText(m_isFull ? "Make room" : "OK");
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
  if (!m_isFull)
    return Close();
  Send_V_Save_Failed(Action_V_Save_Failed::cleanUpNow);
  Hide();
  if (!GameUtil::IsIOS())  // the platform "IOS" has no settings page for storage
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
