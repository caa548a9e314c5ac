#include "app/Panel_BackToGameLoading.h"

#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_BackToGameLoading::ShowView(std::function<void()> actionOnClose, float closeViewInterval)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("closeViewInterval", closeViewInterval);
  context->AddAction("actionOnClose", std::move(actionOnClose));
  UIManager::Instance()->ShowWindow<Panel_BackToGameLoading>(context);
}

void Panel_BackToGameLoading::OnBeforeShow(UIWindowContextData* showData)
{
  const float* const given = OpenedWith<float>(showData, "closeViewInterval");
  const float interval = given ? *given : 0.5f;
  m_actionOnClose = showData ? showData->GetAction("actionOnClose") : nullptr;
  if (interval <= 0)
    return;
  m_closing = Tween();
  m_closing.AppendInterval(interval).AppendCall([this] {
    DoCloseAction();
    m_leaving = Tween();
    m_leaving.SetRealTime().AppendInterval(0.1f).AppendCall([this] { Hide(); });
  });
}

void Panel_BackToGameLoading::DoCloseAction()
{
  if (const auto action = std::exchange(m_actionOnClose, nullptr))
    action();
}

void Panel_BackToGameLoading::OnAfterHide(UIWindowContextData*)
{
  m_closing.Kill();
  m_leaving.Kill();
  m_actionOnClose = nullptr;
}

}  // namespace vessa
