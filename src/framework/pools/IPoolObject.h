#pragma once

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

class IPoolObject;

// The pool to which a pooled object returns after use.
class PoolContext : public Tracked {
public:
  virtual bool PutBack(IPoolObject& object) = 0;
};

// Interface of components whose scene object can be pooled. Take such an object from its pool and return it
// with PutBack(); never destroy it.
class IPoolObject {
public:
  virtual ~IPoolObject() = default;

  virtual void OnSpawn() {}    // called after the object was taken from its pool
  virtual void OnUnspawn() {}  // called before the object returns to its pool
  virtual int PreInitCountInPool() const = 0;
  virtual int IncreaseCountInPool() const = 0;  // copies that are added when the pool is empty; 0: none
  virtual int MaxCountInPool() const = 0;       // maximum number of copies; 0 or less: no limit
  virtual SceneObject& AttachedSceneObject() = 0;

  // Returns false if the object is already in its pool or the pool no longer exists.
  bool PutBack() { return poolContext && poolContext->PutBack(*this); }

  Ref<PoolContext> poolContext;  // null while the object is in its pool
};

}  // namespace vessa
