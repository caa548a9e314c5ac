#include "engine/LayoutItem.h"

#include "engine/SceneObject.h"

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
