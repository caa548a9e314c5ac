/*
 * Finds out by dynamic_cast which kinds a component has and keeps the bits in its ComponentClass,
 * so that further components of the same class need no casts.
 */
#include "engine/scene/ComponentKinds.h"

#include "engine/drawing/Drawable.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/Group.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutItem.h"

namespace engine {

template <class T>
static int KindIf(const Component& component, ComponentKinds kind)
{
  return dynamic_cast<const T*>(&component) ? kind : 0;
}

static int FindKinds(const Component& component)
{
  // The bits add up: a Graphic that is also a LayoutItem gives 1 | 256 = 257.
  return KindIf<Graphic>(component, IsGraphic) | KindIf<Group>(component, IsGroup) |
         KindIf<ClipArea>(component, IsClipArea) | KindIf<Canvas>(component, IsCanvas) |
         KindIf<Drawable>(component, IsDrawable) | KindIf<MeshEffect>(component, IsMeshEffect) |
         KindIf<TouchFilter>(component, IsTouchFilter) | KindIf<Layout>(component, IsLayout) |
         KindIf<LayoutItem>(component, IsLayoutItem);
}

int KindsOf(const Component& component)
{
  const ComponentClass& type = component.GetClass();
  if (type.type != typeid(component))  // a class without REFLECT_FIELDS shares the ComponentClass of its base
    return FindKinds(component);
  // Zero is a valid result, for a class with none of these kinds, so only a negative value means
  // that nothing is cached yet.
  if (type.kinds < 0)
    type.kinds = FindKinds(component);
  return type.kinds;
}

}  // namespace engine
