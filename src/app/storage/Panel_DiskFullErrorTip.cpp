#include "app/storage/Panel_DiskFullErrorTip.h"

#include "analytics/DialogEvents.h"
#include "app/PopUITaskMananger.h"
#include "data/FileIOErrorListener.h"
#include "engine/Clock.h"
#include "engine/Image.h"
#include "engine/Input.h"
#include "framework/RoutineRunner.h"
#include "framework/ScreenOpeners.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"
#include "ui/AwaitedWindow.h"
#include "ui/ButtonGuide.h"
#include "ui/LongVisit.h"
#include "ui/UIManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

using StatisticsHelper::Action_V_Save_Failed;

static bool IsPopUpShown()
{
  BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
  return top && top->GetWindowProperty().windowType >= UIWindowType::Popup;
}

namespace {

// Whether the player is on a page where he can stay for long, and nothing has moved there for a moment.
class QuietPage {
public:
  bool IsThere()
  {
    constexpr double moment = 1;
    BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    const bool isQuiet = dynamic_cast<LongVisit*>(top) && !top->IsLock() && Input::GetTouches().empty() &&
                         !AwaitedWindow::Exists();
    if (!isQuiet)
      m_since = Clock::GameTime();
    return Clock::GameTime() >= m_since + moment;
  }

private:
  double m_since = Clock::GameTime();
};

}  // namespace

// It waits for its turn on the screen where the player is. On pages without a queue it opens by itself, and
// until it has gone nothing else comes unasked.
static Routine ShowInFront(PopUITaskMananger* queues)
{
  constexpr std::string_view tip = Panel_DiskFullErrorTip::className;
  QuietPage page;
  for (;;) {
    co_yield Until{[&page] { return page.IsThere() || !IsPopUpShown(); }};
    if (page.IsThere()) {
      const PopUpPause alone;
      const Ref<BaseWindow> window = UIManager::Instance()->ShowWindow<Panel_DiskFullErrorTip>();
      co_yield Until{[&window] { return !window || !window->IsShown(); }};
      co_return;
    }
    const PopWindowScene scene = queues->GetActiveScene();
    queues->AddWindow(
        scene, tip, [] { return true; },
        [] { return UIManager::Instance()->ShowWindow<Panel_DiskFullErrorTip>(); });
    while (queues->IsExistWindow(scene, tip) && queues->GetActiveScene() == scene && !page.IsThere()) {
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
