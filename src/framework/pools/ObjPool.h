#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Singleton.h"

namespace vessa {

// What makes an object reusable by ObjPool, which adds one where it is missing.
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

// Copies of scene objects for reuse. Released ones stay where they are, and go with their parents.
class ObjPool : public Singleton<ObjPool> {
public:
  // Only a new copy is put below the parent; null: below the scene.
  SceneObject* Get(SceneObject* templateObject, SceneObject* parent);
  SceneObject* GetAndSetParent(SceneObject* templateObject, SceneObject& parent);
  // For elements that never leave their parent: one that was released there, or a new copy.
  SceneObject* GetBelow(SceneObject* templateObject, SceneObject& parent);
  template <class T>
  T* Get(SceneObject* templateObject, SceneObject& parent)
  {
    SceneObject* const object = GetAndSetParent(templateObject, parent);
    return object ? object->Get<T>() : nullptr;
  }
  bool Release(SceneObject* object);  // false: it is no copy from here, or was released before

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
