#pragma once

#include "framework/pools/ObjPool.h"

// Small elements that stay below one parent, also while they wait there for their next use, such as the icons
// that fly out of a counter. What they do on their way out and back stands in their ObjectPoolItem.
namespace vessa::SpecialObjPool {

inline ObjectPoolItem* GetItem(SceneObject* parent, SceneObject* templateObject)
{
  ObjPool* const pool = parent ? ObjPool::Instance() : nullptr;
  SceneObject* const object = pool ? pool->GetBelow(templateObject, *parent) : nullptr;
  return object ? object->Get<ObjectPoolItem>() : nullptr;
}

inline void PushBack(ObjectPoolItem* item)
{
  ObjPool* const pool = item ? ObjPool::Instance() : nullptr;
  if (pool)
    pool->Release(&item->GetObject());
}

}  // namespace vessa::SpecialObjPool
