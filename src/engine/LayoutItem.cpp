#include "engine/LayoutItem.h"

#include "engine/SceneObject.h"

namespace engine {

void LayoutItem::SetMinSize(Vec2 size)
{
  m_minSize = size;
  MarkChanged();
}

void LayoutItem::SetPreferredSize(Vec2 size)
{
  m_preferredSize = size;
  MarkChanged();
}

void LayoutItem::SetIgnored(bool ignored)
{
  m_ignored = ignored;
  MarkChanged();
}

void LayoutItem::MarkChanged()
{
  if (HasObject())
    GetObject().MarkLayoutAbove();
}

}  // namespace engine
