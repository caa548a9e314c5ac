#include "paintview/Panel_PaintExitConfirm.h"

#include "engine/files/Files.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_PaintExitConfirm::ShowView(Answer action)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("data", std::move(action));
  UIManager::Instance()->ShowWindow<Panel_PaintExitConfirm>(context);
}

void Panel_PaintExitConfirm::HideView()
{
  auto* const window = UIManager::Instance()->GetWindow<Panel_PaintExitConfirm>();
  if (!window)
    return;
  window->m_action = nullptr;
  window->Hide();
}

void Panel_PaintExitConfirm::OnBeforeShow(UIWindowContextData* showData)
{
  const Answer* const action = OpenedWith<Answer>(showData, "data");
  m_action = action ? *action : nullptr;
  m_description->SetText(Files::HasRefusedWork()
                             ? "Your painting can't be saved now. The game tries again while it is open."
                             : "Your painting is saved. You can go on at any time.");
}

// Closes the dialog if HideView() was called while the dialog was opening.
void Panel_PaintExitConfirm::OnAfterShow(UIWindowContextData*)
{
  if (!m_action)
    Hide();
}

void Panel_PaintExitConfirm::OnAfterHide(UIWindowContextData*)
{
  m_action = nullptr;
}

void Panel_PaintExitConfirm::Choose(bool leaves)
{
  if (IsLock())
    return;
  const Answer action = std::exchange(m_action, nullptr);
  Hide();
  if (action)
    action(leaves);
}

void Panel_PaintExitConfirm::OnClickButton(SceneObject& button)
{
  Choose(m_btn_no == &button);
}

void Panel_PaintExitConfirm::OnClickBgMask()
{
  Choose(false);
}

void Panel_PaintExitConfirm::OnAndroidBackDown()
{
  Choose(false);
}

}  // namespace vessa
