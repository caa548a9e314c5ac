#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Singleton.h"

namespace vessa {

// Component of every object that ObjPool has created. ObjPool adds it if the template has none; templates can
// bring a derived class that resets the object.
class ObjectPoolItem : public Component {
public:
  virtual void OnGet() { GetObject().SetActive(true); }
  virtual void OnRelease() { GetObject().SetActive(false); }

private:
  friend class ObjPool;

  Ref<SceneObject> m_template;
  bool m_isReleased = false;

  REFLECT_FIELDS(ObjectPoolItem)
};

// Pools of scene objects, one for each template. Released copies are hidden but stay below their parent, and
// are destroyed with the parent.
class ObjPool : public Singleton<ObjPool> {
public:
  // Returns a released or new copy. Only a new copy is placed below the parent, or below the scene if parent
  // is null.
  SceneObject* Get(SceneObject* templateObject, SceneObject* parent);
  SceneObject* GetAndSetParent(SceneObject* templateObject, SceneObject& parent);
  // Returns a copy that was released below this parent, or a new one. For list elements that never change
  // their parent.
  SceneObject* GetBelow(SceneObject* templateObject, SceneObject& parent);
  template <class T>
  T* Get(SceneObject* templateObject, SceneObject& parent)
  {
    SceneObject* const object = GetAndSetParent(templateObject, parent);
    return object ? object->Get<T>() : nullptr;
  }
  // Returns false if the object isn't a copy made by this pool or was released already.
  bool Release(SceneObject* object);

  bool Exist(const SceneObject& templateObject) const;
  void Clear();
  void Clear(const SceneObject& templateObject);

private:
  struct SinglePool {
    Ref<SceneObject> templateObject;
    std::vector<Ref<SceneObject>> idle;
  };

  SinglePool* Find(const SceneObject* templateObject);
  Ref<SceneObject> TakeIdle(const SceneObject* templateObject, const SceneObject* parent);
  SceneObject* Get(SceneObject* templateObject, SceneObject* parent, const SceneObject* idleBelow);

  std::vector<SinglePool> m_bigPool;
};

}  // namespace vessa
