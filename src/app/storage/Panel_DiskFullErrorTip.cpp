#include "app/storage/Panel_DiskFullErrorTip.h"

#include "analytics/DialogEvents.h"
#include "app/PopUITaskMananger.h"
#include "data/FileIOErrorListener.h"
#include "engine/Image.h"
#include "framework/RoutineRunner.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/ButtonGuide.h"
#include "ui/UIManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

using StatisticsHelper::Action_V_Save_Failed;

static bool IsPopUpShown()
{
  BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top && top->GetWindowProperty().windowType >= UIWindowType::Popup;
}

// It waits for its turn on the screen where the player is.
static Routine ShowInFront(PopUITaskMananger* queues)
{
  constexpr std::string_view tip = Panel_DiskFullErrorTip::className;
  co_yield Until{[] { return !IsPopUpShown(); }};
  for (;;) {
    const PopWindowScene scene = queues->GetActiveScene();
    queues->AddWindow(
        scene, tip, [] { return true; },
        [] { return UIManager::Instance()->ShowWindow<Panel_DiskFullErrorTip>(); });
    while (queues->IsExistWindow(scene, tip) && queues->GetActiveScene() == scene) {
      UIManager::Instance()->HideWindow<ButtonGuide>();  // or else it would wait until somebody follows that
      co_yield Frames{1};
    }
    if (!queues->IsExistWindow(scene, tip))
      co_return;
    queues->RemoveWindow(scene, tip);
  }
}

void Panel_DiskFullErrorTip::TryToShowView()
{
  static PerRun<Routine> waiting;
  PopUITaskMananger* const queues = PopUITaskMananger::Instance();
  if (waiting->IsDone() && !UIManager::Instance()->IsWindowShown<Panel_DiskFullErrorTip>())
    *waiting = RoutineRunner::DoRoutine(queues, ShowInFront(queues));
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
