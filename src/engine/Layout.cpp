#include "engine/Layout.h"

#include <sstream>

namespace engine {

bool FromText(std::string_view text, Padding& value)
{
  std::istringstream in{std::string(text)};
  float numbers[4];
  int count = 0;
  while (count < 4 && in >> numbers[count])
    ++count;
  if (!in.eof() && !(in >> std::ws).eof())
    return false;
  if (count == 1)
    value = {numbers[0], numbers[0], numbers[0], numbers[0]};
  else if (count == 2)
    value = {numbers[0], numbers[0], numbers[1], numbers[1]};
  else if (count == 4)
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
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
