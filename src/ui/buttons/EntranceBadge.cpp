#include "ui/buttons/EntranceBadge.h"

#include "ui/screen/UITools.h"

namespace vessa {

void EntranceBadge::Show(int badge)
{
  m_point->SetActive(badge < 0);
  m_number->SetActive(badge > 0);
  if (badge > 0)
    m_label->SetText(UITools::CountText(badge, 99));
}

}  // namespace vessa
