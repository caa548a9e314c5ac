#include "engine/ColumnLayout.h"

namespace engine {

void ColumnLayout::SetSpacing(float spacing)
{
  m_spacing = spacing;
  MarkChanged();
}

Vec2 ColumnLayout::GetPreferredSize()
{
  return {};
}

void ColumnLayout::Place() {}

}  // namespace engine
