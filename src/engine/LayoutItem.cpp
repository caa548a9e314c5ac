#include "engine/LayoutItem.h"

namespace engine {

void LayoutItem::SetMinSize(Vec2 size)
{
  m_minSize = size;
}

void LayoutItem::SetPreferredSize(Vec2 size)
{
  m_preferredSize = size;
}

void LayoutItem::SetIgnored(bool ignored)
{
  m_ignored = ignored;
}

}  // namespace engine
