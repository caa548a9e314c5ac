#include "activities/common/ActivityWindow.h"

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/common/GiveBackPictures.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "activities/common/Panel_GetTokens.h"
#include "app/pay/OfferDialog.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "packages/GamePackageLoader.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void ActivityWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
}

void ActivityWindow::OnInit()
{
  eventOf<ActivityEventType::Data_CommonActivitySwitchChanged_>.Subscribe(this,
                                                                          &ActivityWindow::OnSwitchChanged);
  eventOf<GameEventType::Paint_UI_StartGame_>.Subscribe(this, &ActivityWindow::OnStartPainting);
  if (m_btn_info)
    m_btn_info->SetActive(!m_rules.empty());
}

void ActivityWindow::OnBeforeShow(UIWindowContextData*)
{
  m_isOver = false;
  m_popUpPause.emplace();
  if (!m_music.empty())
    m_wantedBgm.emplace(m_music, m_musicVolume);
  const ActivityKind* const kind = ActivityKinds::GetKindOfWindow(GetClass().name);
  const ActivityMemoryData* const data = kind ? ActivityKinds::Find(kind->type) : nullptr;
  if (data && m_countDownComp)
    m_countDownComp->SetEndTime(data->endDt);
}

void ActivityWindow::OnAfterShow(UIWindowContextData*)
{
  Cover();
}

// Notifies the topmost other event window that it is covered.
void ActivityWindow::Cover()
{
  for (BaseWindow* const window : UIManager::Instance()->GetAllShownWindows()) {
    auto* const other = dynamic_cast<ActivityWindow*>(window);
    m_covered = other && other != this ? other : m_covered.Get();
  }
  if (m_covered)
    m_covered->OnCovered(true);
}

void ActivityWindow::Uncover()
{
  if (const Ref<ActivityWindow> covered = std::exchange(m_covered, nullptr))
    covered->OnCovered(false);
}

// Returns whether the window is a dialog on top of an event window, which closes together with the event
// window.
static bool IsPaper(const BaseWindow* window)
{
  return dynamic_cast<const Panel_ActivityInfo*>(window) || dynamic_cast<const Panel_GetTokens*>(window) ||
         dynamic_cast<const OfferDialog*>(window);
}

void ActivityWindow::OnBeforeHide(UIWindowContextData*)
{
  m_wantedBgm.reset();
  Uncover();
  for (BaseWindow* const window : UIManager::Instance()->GetAllShownWindows()) {
    if (IsPaper(window) && window->IsLock())
      UIManager::Instance()->DestroyWindow(*window);
    else if (IsPaper(window))
      window->Hide();
  }
}

void ActivityWindow::OnAfterHide(UIWindowContextData*)
{
  m_popUpPause.reset();
  if (CommonActivityDataProxy* const activities = CommonActivityDataProxy::Get())
    activities->Upload();
  GiveBack();
}

void ActivityWindow::GiveBack()
{
  const std::string package = GamePackageLoader::Instance()->FindOwner("ui/" + std::string(GetClass().name));
  if (!package.empty())
    GiveBackPictures({package}).Start(UIManager::Instance());
}

void ActivityWindow::OnDestroyWindow()
{
  Uncover();
}

void ActivityWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get()) {
    Hide();
    OnClickBack();
  } else if (&button == m_btn_info.Get()) {
    Panel_ActivityInfo::ShowView(this, {.content = m_rules});
  }
}

void ActivityWindow::OnAndroidBackDown()
{
  if (IsLock())
    return;
  OnClickBack();
  Hide();
}

void ActivityWindow::OnSwitchChanged(const ActivityEventArgs::Data_CommonActivitySwitchChanged_& change)
{
  const ActivityKind* const kind = ActivityKinds::GetKindOfWindow(GetClass().name);
  if (kind && change.type == kind->type)
    m_isOver = !change.isOpen;
}

// Closes the window after its event has ended. A window can't be hidden while its opening animation runs, so
// this is checked in each frame.
void ActivityWindow::OnUpdate()
{
  if (m_isOver && IsShown() && !IsLock()) {
    m_isOver = false;
    Hide();
    Panel_CommonTipView::ShowView("This event is over");
  }
}

void ActivityWindow::OnStartPainting()
{
  Close(false);
}

void ActivityWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void ActivityWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void CloseActivityWindows()
{
  UIManager* const manager = UIManager::InstanceNotAutoCreate();
  if (!manager)
    return;
  const BaseWindow* top = nullptr;
  for (const BaseWindow* const window : manager->GetAllShownWindows())
    top = dynamic_cast<const ActivityWindow*>(window) ? window : top;
  for (BaseWindow* const window : manager->GetAllShownWindows()) {
    if (dynamic_cast<ActivityWindow*>(window))
      window->Hide(window == top);
  }
}

void GoPainting()
{
  CloseActivityWindows();
  ScreenOpeners::ShowPicturesToPaint();
}

}  // namespace vessa
