#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentCast.h"
#include "engine/scene/Place.h"

namespace engine {

class Layout;

// A node of the scene. It owns its components and children; everybody else holds them by Ref.
class SceneObject : public Tracked, public Counted<SceneObject> {
public:
  explicit SceneObject(std::string name) : name(std::move(name)) {}
  ~SceneObject() override;

  std::string name;
  std::string tag;
  bool isTemplate = false;  // the top of a template: searches for fields stop here

  // The tree
  SceneObject* GetParent() const { return m_parent; }
  const std::vector<std::unique_ptr<SceneObject>>& GetChildren() const { return m_children; }
  SceneObject& AddChild(std::unique_ptr<SceneObject> child);
  SceneObject& AddChild(std::string name) { return AddChild(std::make_unique<SceneObject>(std::move(name))); }
  void SetParent(SceneObject& parent, bool keepsWorldPlace = false);
  int GetSiblingIndex() const;
  void SetSiblingIndex(int index);
  // The nearest object of this name below this one; "list/title" looks for a title inside the nearest list.
  SceneObject* Find(std::string_view path) const;
  // A copy, whose links to what was copied with it point into the copy.
  SceneObject& CopyTo(SceneObject& parent) const { return parent.AddChild(MakeCopy()); }
  std::unique_ptr<SceneObject> MakeCopy() const;

  void SetActive(bool active);
  bool IsActive() const { return m_active; }
  bool IsActiveInTree() const;

  void Destroy();  // at the end of the frame
  void DestroyNow();
  void DestroyChildren();  // now

  // Components. T can also be an interface.
  Component& Add(std::unique_ptr<Component> component, const ComponentClass& type);
  template <class T>
  T& Add();
  template <class T, class Prepare>
  T& Add(Prepare prepare);  // sets its fields before the first hook runs
  template <class T>
  T* Get() const;
  template <class T>
  T& GetOrAdd();
  template <class T>
  T* GetAbove() const;  // here or in the nearest ancestor
  template <class T>
  std::vector<T*> GetAllBelow() const;  // here and below, inactive ones too
  const std::vector<std::unique_ptr<Component>>& GetComponents() const { return m_components; }

  // The place
  const Place& GetPlace() const
  {
    SolveLayouts();
    return m_place;
  }
  void SetPlace(const Place& place);
  Rect GetRect() const;  // around its own pivot
  const Matrix& GetToWorld() const;
  // Lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> GetWorldCorners() const;

  // Single parts of the place.
  Vec2 GetPosition() const { return Vec2(GetPlace().position); }
  void SetPosition(Vec2 position);
  void SetSize(Vec2 size);  // of the place: beyond the distance of the anchors
  void SetWidth(float width);
  void SetHeight(float height);
  Vec3 GetScale() const { return m_place.scale; }
  void SetScale(Vec3 scale);
  void SetScale(float scale) { SetScale({scale, scale, m_place.scale.z}); }
  void SetRotation(Vec3 degrees);
  Vec3 GetLocalPosition() const;  // from the parent's pivot
  void SetLocalPosition(Vec3 position);
  Vec3 GetWorldPosition() const { return GetToWorld().origin; }
  void SetWorldPosition(Vec3 position);

  // Tells the layout that places this object, if there is one, that it asks for something else now.
  void MarkLayoutAbove();

  int GetLayer() const { return m_layer; }
  void SetLayer(int layer);  // here and below
  // Whether it has moved or changed its size since the caller last asked with this counter.
  bool HasMovedSince(unsigned& seen) const;
  // Another number after an object or component anywhere has come or gone, was switched on or off or changed
  // its place among its siblings.
  static unsigned GetTreeVersion() { return s_treeVersion; }

private:
  friend class Scenes;
  friend class Component;
  friend class Layout;

  void Settle();
  void End();
  void MarkLayout();
  static void SolveLayouts()
  {
    if (s_layoutsWait)
      SolveLayoutsNow();
  }
  static void SolveLayoutsNow();
  std::unique_ptr<SceneObject> Unlink();
  void MarkMoved(bool isResized);
  void Solve() const;
  Vec2 GetAnchorOffset() const;

  inline static unsigned s_treeVersion = 1;
  inline static bool s_layoutsWait = false;

  SceneObject* m_parent = nullptr;
  int m_layer = 0;
  bool m_active = true;
  bool m_isRoot = false;
  bool m_ended = false;
  Layout* m_layout = nullptr;  // of its children
  bool m_listed = false;       // among the objects that frames step
  std::vector<std::unique_ptr<SceneObject>> m_children;
  std::vector<std::unique_ptr<Component>> m_components;

  Place m_place;
  mutable bool m_solved = false;
  mutable unsigned m_moves = 1;
  mutable Vec2 m_size;
  mutable Matrix m_toWorld;
};

template <class T>
T& SceneObject::Add()
{
  return static_cast<T&>(Add(std::make_unique<T>(), ClassOf<typename T::Reflected>()));
}

template <class T, class Prepare>
T& SceneObject::Add(Prepare prepare)
{
  auto component = std::make_unique<T>();
  prepare(*component);
  return static_cast<T&>(Add(std::move(component), ClassOf<typename T::Reflected>()));
}

template <class T>
T* SceneObject::Get() const
{
  for (const auto& component : m_components) {
    if (auto* found = ComponentCast<T>(*component))
      return found;
  }
  return nullptr;
}

template <class T>
T& SceneObject::GetOrAdd()
{
  T* found = Get<T>();
  return found ? *found : Add<T>();
}

template <class T>
T* SceneObject::GetAbove() const
{
  for (const SceneObject* object = this; object; object = object->m_parent) {
    if (T* found = object->Get<T>())
      return found;
  }
  return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAllBelow() const
{
  std::vector<T*> found;
  const auto visit = [&](const auto& self, const SceneObject& object) -> void {
    for (const auto& component : object.m_components) {
      if (auto* match = ComponentCast<T>(*component))
        found.push_back(match);
    }
    for (const auto& child : object.m_children)
      self(self, *child);
  };
  visit(visit, *this);
  return found;
}

}  // namespace engine
