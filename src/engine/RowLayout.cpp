#include "engine/RowLayout.h"

namespace engine {

void RowLayout::SetSpacing(float spacing)
{
  m_spacing = spacing;
  MarkChanged();
}

Vec2 RowLayout::GetPreferredSize()
{
  return {};
}

void RowLayout::Place() {}

}  // namespace engine
