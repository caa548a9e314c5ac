#include "ui/EntranceBadge.h"

namespace vessa {

void EntranceBadge::Show(int badge)
{
  constexpr int most = 99;
  m_point->SetActive(badge < 0);
  m_number->SetActive(badge > 0);
  if (badge > 0)
    m_label->SetText(badge > most ? std::to_string(most) + "+" : std::to_string(badge));
}

}  // namespace vessa
