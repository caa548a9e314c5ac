#pragma once

#include "framework/pools/ObjPool.h"

// Pool for small elements that stay below the same parent even while they are unused, such as icons that fly
// out of a counter. Their ObjectPoolItem defines what happens when they are taken and returned.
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
