#include "activities/common/TokenCounter.h"

namespace vessa {

void TokenCounter::OnCreated()
{
  Subscribe(m_addProp_btn->onClick, &TokenCounter::OnClickAdd);
}

void TokenCounter::SetCount(int count)
{
  m_count = count;
  m_propCount->SetText(count > 999 ? "999+" : std::to_string(count));
}

void TokenCounter::FlyIn(int gained)
{
  SetCount(m_count + gained);
}

}  // namespace vessa
