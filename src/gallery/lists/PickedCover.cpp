#include "gallery/lists/PickedCover.h"

#include "framework/CInput.h"

namespace vessa {

void PickedCover::ShowRow(PictureRowPtr row)
{
  m_row = std::move(row);
  Refresh();
}

void PickedCover::Refresh()
{
  const auto* const window = GetObject().GetAbove<IPictureChoice>();
  m_marks->SetActive(m_row && window && window->IsPicked(*m_row));
}

void PickedCover::OnClick()
{
  auto* const window = GetObject().GetAbove<IPictureChoice>();
  if (!m_row || !window || CInput::touchCount() > 1)
    return;
  window->Pick(*m_row);
  Refresh();
}

}  // namespace vessa
