#pragma once

#include <functional>
#include <vector>

#include "framework/pools/IPoolObject.h"

namespace vessa {

// Copies of one template for reuse. What was destroyed in the meantime is forgotten.
class ObjectPool {
public:
  // Idle copies wait below the given parent. A maximum of 0: no limit.
  ObjectPool(SceneObject& templateObject, int increaseCount, SceneObject& idleParent, int maxCount);

  void Alloc(int count);
  IPoolObject* Pop();              // null: all are in use, and there can't be more
  bool Push(IPoolObject& object);  // false: it is not in use
  void PushAll(const std::function<void(IPoolObject&)>& onBeforePush = {});
  void Clear(bool deleteHolderObject);
  int Count();  // idle and in use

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
