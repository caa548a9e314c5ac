#include "engine/Layout.h"

namespace engine {

bool FromText(std::string_view text, Padding& value)
{
  float n[4];
  const int count = ReadNumbers(text, n);
  if (count == 1)
    value = {n[0], n[0], n[0], n[0]};
  else if (count == 2)
    value = {n[0], n[0], n[1], n[1]};
  else if (count == 4)
    value = {n[0], n[1], n[2], n[3]};
  return count == 1 || count == 2 || count == 4;
}

void Layout::OnEnabled()
{
  MarkChanged();
}

void Layout::SetPadding(const Padding& padding)
{
  m_padding = padding;
  MarkChanged();
}

void Layout::MarkChanged() {}

void Layout::SolveNow() {}

}  // namespace engine
