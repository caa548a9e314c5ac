#include "activities/common/TokenTaskRow.h"

#include "engine/base/Format.h"
#include "engine/scene/SceneObject.h"
#include "ui/windows/BaseWindow.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void TokenTaskRow::OnCreated()
{
  Subscribe(m_claim->onClick, &TokenTaskRow::OnClick);
  Subscribe(m_todo->onClick, &TokenTaskRow::OnClick);
  Subscribe(m_done->onClick, &TokenTaskRow::OnClickDone);
}

void TokenTaskRow::SetTask(TokenTask task, const std::string& token, DateTime end)
{
  m_task = std::move(task);
  m_end = end;
  m_icon->SetSprite(m_task.icon);
  m_token->SetSprite(token);
  m_title->SetText(m_task.title);
  Refresh();
}

void TokenTaskRow::Refresh()
{
  using enum TokenTask::Look;
  const TokenTask::State state = m_task.getState();
  GetObject().SetActive(state.gain > 0);
  const struct {
    Button* button;
    TokenTask::Look look;
    std::string caption;
  } buttons[] = {{m_claim.Get(), Claim, "Claim"},
                 {m_todo.Get(), ToDo, m_task.button},
                 {m_wait.Get(), Wait, "Loading"},
                 {m_done.Get(), Done, "Claimed"}};
  for (const auto& [button, look, caption] : buttons) {
    button->GetObject().SetActive(state.look == look);
    if (state.look == look)
      button->GetObject().Find("label")->Get<LocalizationAgent>()->SetText(
          state.caption.empty() ? caption : state.caption);
  }
  m_count->SetText("+" + std::to_string(state.gain));
  m_left->GetObject().SetActive(state.limit > 0 || !state.note.empty());
  m_left->SetText(!state.note.empty() ? "· " + state.note
                                      : Format("· {0}/{1} {2}", state.left, state.limit,
                                               LocalizationAgent::GetText("Available")));
}

// Starts the task's action. Ignores touches while an action is running (a video takes a moment to start) and
// while the window around the row opens or closes.
void TokenTaskRow::OnClick()
{
  const BaseWindow* const sheet = GetObject().GetAbove<BaseWindow>();
  if (!m_task.act || (sheet && sheet->IsLock()) || m_isActing)
    return;
  m_isActing = true;
  if (m_task.onTouch)
    m_task.onTouch();
  m_task.act(this, [self = Ref(this)] {
    if (!self)
      return;
    self->m_isActing = false;
    self->onDone.Raise();
  });
}

void TokenTaskRow::OnClickDone()
{
  if (m_task.onTouch)
    m_task.onTouch();
  Panel_CommonTipView::ShowView(HasTomorrow(m_end) ? m_task.doneTip : "Completed, today is the last day");
}

}  // namespace vessa
