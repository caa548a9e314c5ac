#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

class IPoolObject;

// Where a pooled object returns to while somebody uses it.
class PoolContext : public Tracked {
public:
  virtual bool PutBack(IPoolObject& object) = 0;
};

// A component that makes its object reusable. Whoever takes one out never destroys it, but puts it back.
class IPoolObject {
public:
  virtual ~IPoolObject() = default;

  virtual void OnSpawn() {}    // on leaving its pool
  virtual void OnUnspawn() {}  // on returning to it
  virtual int PreInitCountInPool() const = 0;
  virtual int IncreaseCountInPool() const = 0;  // 0: the pool does not grow on demand
  virtual int MaxCountInPool() const = 0;       // 0 and less: no limit
  virtual SceneObject& AttachedSceneObject() = 0;

  // False: it lies in its pool already, or its pool is gone.
  bool PutBack() { return poolContext && poolContext->PutBack(*this); }

  Ref<PoolContext> poolContext;  // null while it lies in its pool
};

}  // namespace vessa
