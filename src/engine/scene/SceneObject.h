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

// A node of the scene's tree. It owns its components and children; all other code refers to it by Ref.
class SceneObject : public Tracked, public Counted<SceneObject> {
public:
  explicit SceneObject(std::string name) : name(std::move(name)) {}
  ~SceneObject() override;

  std::string name;
  std::string tag;
  bool isTemplate = false;  // whether this is the top object of a template; searches for references stop here

  SceneObject* GetParent() const { return m_parent; }
  const std::vector<std::unique_ptr<SceneObject>>& GetChildren() const { return m_children; }
  SceneObject& AddChild(std::unique_ptr<SceneObject> child);
  SceneObject& AddChild(std::string name) { return AddChild(std::make_unique<SceneObject>(std::move(name))); }
  void SetParent(SceneObject& parent, bool keepsWorldPlace = false);
  int GetSiblingIndex() const;
  void SetSiblingIndex(int index);
  // Returns the nearest object of this name below this one, or null. "list/title" looks for a title inside
  // the nearest list.
  SceneObject* Find(std::string_view path) const;
  // Copies the object with everything below it. References between the copied objects point to the copies.
  SceneObject& CopyTo(SceneObject& parent) const { return parent.AddChild(MakeCopy()); }
  std::unique_ptr<SceneObject> MakeCopy() const;

  void SetActive(bool active);
  bool IsActive() const { return m_active; }
  bool IsActiveInTree() const;

  void Destroy();  // destroys the object at the end of the frame
  void DestroyNow();
  void DestroyChildren();  // destroys all children immediately

  // The functions below add and find components. T can also be an interface that components implement.
  Component& Add(std::unique_ptr<Component> component, const ComponentClass& type);
  template <class T>
  T& Add();
  template <class T, class Prepare>
  T& Add(Prepare prepare);  // calls "prepare" with the component before its first hook
  template <class T>
  T* Get() const;
  template <class T>
  T& GetOrAdd();
  template <class T>
  T* GetAbove() const;  // searches this object, then its ancestors
  template <class T>
  std::vector<T*> GetAllBelow() const;  // searches this object and everything below, even if inactive
  const std::vector<std::unique_ptr<Component>>& GetComponents() const { return m_components; }

  const Place& GetPlace() const
  {
    SolveLayouts();
    return m_place;
  }
  void SetPlace(const Place& place);
  Rect GetRect() const;  // rectangle of the object, relative to its pivot
  const Matrix& GetToWorld() const;
  // Returns the corners in this order: lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> GetWorldCorners() const;

  // Position relative to the anchors, like Place::position.
  Vec2 GetPosition() const { return Vec2(GetPlace().position); }
  void SetPosition(Vec2 position);
  void SetSize(Vec2 size);  // changes Place::size, which is added to the distance between the anchors
  void SetWidth(float width);
  void SetHeight(float height);
  Vec3 GetScale() const { return m_place.scale; }
  void SetScale(Vec3 scale);
  void SetScale(float scale) { SetScale({scale, scale, m_place.scale.z}); }
  void SetRotation(Vec3 degrees);
  Vec3 GetLocalPosition() const;  // position relative to the parent's pivot
  void SetLocalPosition(Vec3 position);
  Vec3 GetWorldPosition() const { return GetToWorld().origin; }
  void SetWorldPosition(Vec3 position);

  // Tells the layout that places this object, if there is one, that the object's preferred size has changed.
  void MarkLayoutAbove();

  int GetLayer() const { return m_layer; }
  void SetLayer(int layer);  // sets the layer of this object and of all objects below
  // Returns whether the object has moved or changed its size since the last call with this counter.
  bool HasMovedSince(unsigned& seen) const;
  // Returns a number that changes whenever an object or component anywhere is added, removed, enabled,
  // disabled or reordered.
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
  Layout* m_layout = nullptr;  // layout that places the children, or null
  bool m_listed = false;       // whether Scenes steps this object in each frame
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
