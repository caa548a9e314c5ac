#include "app/Panel_LoadingMask.h"

#include "engine/Application.h"
#include "ui/Localization.h"
#include "ui/UIManager.h"

namespace vessa {

void Panel_LoadingMask::ShowView(const LoadingMaskViewData& data)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", data);
  UIManager::Instance()->ShowWindow<Panel_LoadingMask>(context);
}

// What the player waits for can be done while the mask still comes, and the game can end meanwhile.
void Panel_LoadingMask::HideView()
{
  UIManager* const windows = UIManager::InstanceNotAutoCreate();
  auto* const mask = windows ? windows->GetWindow<Panel_LoadingMask>() : nullptr;
  if (mask && mask->IsLock())
    mask->m_isDone = true;
  else if (mask)
    windows->HideWindow<Panel_LoadingMask>();
}

void Panel_LoadingMask::OnInit()
{
  Subscribe(Application::onPause, &Panel_LoadingMask::OnPause);
}

void Panel_LoadingMask::OnBeforeShow(UIWindowContextData* showData)
{
  m_btn_close->SetActive(false);
  m_btn_close_content->SetActive(false);
  m_closewhenAppResume = m_isDone = false;
  const auto* const data = showData ? showData->Get<LoadingMaskViewData>("viewData") : nullptr;
  m_onClose = data ? data->onClose : nullptr;
  if (!data)
    return;
  SetLoadingActive(data->showLoading);
  SetNoticeActive(data->showTxt, data->tipStr);
  SetBgAlpha(data->bgAlpha);
  SetCloseWhenAppResume(data->closewhenAppResume);
  if (data->closeBtnInterval > 0) {
    m_closeBtn = Tween();
    m_closeBtn.AppendInterval(data->closeBtnInterval).AppendCall([this] {
      (m_content->IsActive() ? m_btn_close_content : m_btn_close)->SetActive(true);
    });
  }
  if (data->closeViewInterval > 0) {
    m_closeView = Tween();
    m_closeView.AppendInterval(data->closeViewInterval).AppendCall([this] { Hide(); });
  }
}

void Panel_LoadingMask::OnAfterShow(UIWindowContextData*)
{
  if (m_isDone)
    Hide();
}

void Panel_LoadingMask::OnAfterHide(UIWindowContextData*)
{
  m_closeBtn.Kill();
  m_closeView.Kill();
}

void Panel_LoadingMask::SetLoadingActive(bool isActive)
{
  m_loading->SetActive(isActive);
  ShowContent();
}

void Panel_LoadingMask::SetNoticeActive(bool isActive, const std::string& text)
{
  m_tip->GetObject().SetActive(isActive);
  SetLocalizationText(m_tip, text.empty() ? "Please wait!" : text);
  ShowContent();
}

void Panel_LoadingMask::ShowContent()
{
  m_content->SetActive(m_loading->IsActive() || m_tip->GetObject().IsActive());
}

void Panel_LoadingMask::SetBgAlpha(float alpha)
{
  m_panel->SetAlpha(alpha);
}

void Panel_LoadingMask::OnClickButton(SceneObject& button)
{
  if (&button != m_btn_close.Get() && &button != m_btn_close_content.Get())
    return;
  Hide();
  if (const auto onClose = std::exchange(m_onClose, nullptr))
    onClose();
}

void Panel_LoadingMask::OnPause(bool paused)
{
  if (!paused && m_closewhenAppResume && IsShown())
    Hide();
}

}  // namespace vessa
