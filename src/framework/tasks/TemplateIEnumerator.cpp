#include "framework/tasks/TemplateIEnumerator.h"

namespace vessa {

TemplateIEnumerator::TemplateIEnumerator(const std::function<void(TemplateIEnumerator)>& begin)
{
  if (begin)
    begin(*this);
  else
    Finished();
}

static Routine WaitUntil(std::shared_ptr<const bool> isDone)
{
  while (!*isDone)
    co_yield Frames{1};
}

Routine TemplateIEnumerator::Wait() const
{
  return WaitUntil(m_isDone);
}

}  // namespace vessa
