/*
 * Has the parent's layout measure again when an item changes; an item without an object tells
 * nobody.
 */
#include "engine/scene/LayoutItem.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void LayoutItem::SetPreferredSize(Vec2 size)
{
  m_preferredSize = size;
  MarkChanged();
}

void LayoutItem::MarkChanged()
{
  if (HasObject())
    GetObject().MarkLayoutAbove();
}

}  // namespace engine
