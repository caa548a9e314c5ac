#include "app/Panel_LoadingMask.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "ui/texts/Localization.h"
#include "ui/windows/UIManager.h"

namespace vessa {

int Panel_LoadingMask::ShowView(const LoadingMaskViewData& data)
{
  static int lastNumber = 0;
  auto* const mask = UIManager::Instance()->ShowWindow<Panel_LoadingMask>();
  if (!mask)
    return 0;
  mask->m_waits.push_back({++lastNumber, Clock::GameTime(), data});
  mask->Refresh();
  return lastNumber;
}

void Panel_LoadingMask::HideView(int wait)
{
  UIManager* const windows = UIManager::InstanceNotAutoCreate();  // null if the game is ending
  if (auto* const mask = windows ? windows->GetWindow<Panel_LoadingMask>() : nullptr)
    mask->EndWaits([wait](const Wait& one) { return one.number == wait; });
}

void Panel_LoadingMask::SetNoticeActive(bool isActive, const std::string& text)
{
  Change(&LoadingMaskViewData::showTxt, isActive);
  Change(&LoadingMaskViewData::tipStr, text);
}

void Panel_LoadingMask::OnInit()
{
  Subscribe(Application::onPause, &Panel_LoadingMask::OnPause);
}

// Hides the mask at once if all its tasks have ended while it was appearing.
void Panel_LoadingMask::OnAfterShow(UIWindowContextData*)
{
  if (m_waits.empty())
    Hide();
}

void Panel_LoadingMask::OnAfterHide(UIWindowContextData*)
{
  m_waits.clear();
}

template <class Ends>
void Panel_LoadingMask::EndWaits(Ends ends)
{
  if (std::erase_if(m_waits, ends) == 0)
    return;
  if (!m_waits.empty())
    Refresh();
  else if (!IsLock())
    Hide();
}

void Panel_LoadingMask::Refresh()
{
  const LoadingMaskViewData& data = m_waits.back().data;
  m_loading->SetActive(data.showLoading);
  m_tip->GetObject().SetActive(data.showTxt);
  SetLocalizationText(m_tip, data.tipStr.empty() ? "Please wait!" : data.tipStr);
  m_content->SetActive(data.showLoading || data.showTxt);
  m_panel->SetAlpha(data.bgAlpha);
  ShowCloseButton();
}

void Panel_LoadingMask::ShowCloseButton()
{
  const Wait& wait = m_waits.back();
  const float interval = wait.data.closeBtnInterval;
  const bool isShown = interval > 0 && Clock::GameTime() - wait.begun >= interval;
  m_btn_close_content->SetActive(isShown && m_content->IsActive());
  m_btn_close->SetActive(isShown && !m_content->IsActive());
}

void Panel_LoadingMask::OnUpdate()
{
  EndWaits([](const Wait& wait) {
    return wait.data.closeViewInterval > 0 && Clock::GameTime() - wait.begun >= wait.data.closeViewInterval;
  });
  if (!m_waits.empty())
    ShowCloseButton();
}

void Panel_LoadingMask::OnClickButton(SceneObject& button)
{
  if (m_waits.empty() || (&button != m_btn_close.Get() && &button != m_btn_close_content.Get()))
    return;
  const Wait closed = m_waits.back();
  HideView(closed.number);
  if (closed.data.onClose)
    closed.data.onClose();
}

void Panel_LoadingMask::OnAndroidBackDown()
{
  for (const Ref<SceneObject>& button : {m_btn_close, m_btn_close_content}) {
    if (button->IsActive())
      return OnClickButton(*button);
  }
}

void Panel_LoadingMask::OnPause(bool paused)
{
  if (!paused)
    EndWaits([](const Wait& wait) { return wait.data.closewhenAppResume; });
}

}  // namespace vessa
