/*
 * Shows one dot per page and makes the chosen one wider and differently coloured; surplus dots are
 * kept but hidden.
 */
#include "ui/lists/PageDots.h"

namespace vessa {

static constexpr float chosenWidth = 28;

void PageDots::Show(int count, int chosen)
{
  if (m_dots.empty())
    m_dots.push_back(m_dot);
  while (int(m_dots.size()) < count)
    m_dots.push_back(&m_dot->CopyTo(*m_dot->GetParent()));
  // Only widths change here, so the height still gives a plain dot's width.
  const float plainWidth = m_dot->GetRect().height;
  for (int i = 0; i < int(m_dots.size()); ++i) {
    m_dots[i]->SetActive(count > 1 && i < count);
    m_dots[i]->SetWidth(i == chosen ? chosenWidth : plainWidth);
    m_dots[i]->Get<Image>()->SetStyleColor(i == chosen ? m_chosenColor : m_color);
  }
}

}  // namespace vessa
