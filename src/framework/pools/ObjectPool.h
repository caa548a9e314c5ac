#pragma once

#include <functional>
#include <vector>

#include "framework/pools/IPoolObject.h"

namespace vessa {

// Pool of copies of one template whose component is an IPoolObject. Copies that were destroyed elsewhere are
// dropped from the pool.
class ObjectPool {
public:
  // Idle copies are kept below idleParent. increaseCount: copies that are added when the pool is empty.
  // maxCount 0: no limit.
  ObjectPool(SceneObject& templateObject, int increaseCount, SceneObject& idleParent, int maxCount);

  void Alloc(int count);
  // Returns null if all copies are in use and no further copy can be added.
  IPoolObject* Pop();
  // Puts a copy back into the pool. Returns false if the copy isn't in use.
  bool Push(IPoolObject& object);
  void PushAll(const std::function<void(IPoolObject&)>& onBeforePush = {});
  void Clear(bool deleteHolderObject);
  int Count();  // Returns the number of idle and used copies.

  SceneObject* GetTemplate() const { return m_template.Get(); }

private:
  void DropDead();

  Ref<SceneObject> m_template;
  int m_increaseCount;
  int m_maxCount;
  Ref<SceneObject> m_idleParent;
  std::vector<Ref<IPoolObject>> m_idleStack;
  std::vector<Ref<IPoolObject>> m_usingList;
};

}  // namespace vessa
