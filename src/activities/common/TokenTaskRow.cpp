#include "activities/common/TokenTaskRow.h"

namespace vessa {

void TokenTaskRow::OnCreated() {}

void TokenTaskRow::SetTask(TokenTask task)
{
  m_task = std::move(task);
  Refresh();
}

void TokenTaskRow::Refresh() {}

void TokenTaskRow::OnClick()
{
  if (m_task.act)
    m_task.act(this, [this] { onDone.Raise(); });
}

}  // namespace vessa
