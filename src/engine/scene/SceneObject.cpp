/*
 * Keeps the tree of objects and calculates their places on demand. A parent owns its children, so
 * moving or destroying an object starts with taking it out of the parent's list. Setters store a
 * new place, drop the calculated values of the object and those below it, and mark the layouts
 * concerned. Getters call Solve(), which lets waiting layouts finish and then calculates the
 * parent before the object. Changes of the tree also raise a shared version number.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <deque>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Scenes.h"

namespace engine {

// Calls a function for all elements of a list that the function itself may change. After such a change the
// loop may start again, so the function must do nothing when it is called twice for an element.
template <class List, class Function>
static void ForAllSettling(const List& list, Function function)
{
  for (std::size_t i = 0; i < list.size();) {
    // After the call, the pointer is only compared and not followed, since the element may be
    // gone. If the call for B in A, B, C removes A, index 1 holds C, and the loop starts again
    // with B.
    auto* const element = list[i].get();
    function(*element);
    i = i < list.size() && list[i].get() == element ? i + 1 : 0;
  }
}

SceneObject::~SceneObject() = default;

// The child is linked and marked before Settle(), so code that runs there already finds it in its
// new parent. It is marked as resized because its size can depend on the parent's.
SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child)
{
  SceneObject& added = *child;
  added.m_parent = this;
  m_children.push_back(std::move(child));
  ++s_treeVersion;
  added.MarkMoved(true);
  MarkLayout();
  added.Settle();
  return added;
}

// Needs a parent. The pointer is moved out before the erasure, which would otherwise destroy the
// object; the caller becomes the owner.
std::unique_ptr<SceneObject> SceneObject::Unlink()
{
  auto& siblings = m_parent->m_children;
  const auto place = siblings.begin() + GetSiblingIndex();
  auto self = std::move(*place);
  siblings.erase(place);
  std::exchange(m_parent, nullptr)->MarkLayout();
  ++s_treeVersion;
  return self;
}

void SceneObject::SetParent(SceneObject& parent, bool keepsWorldPlace)
{
  if (m_ended)
    return;  // the object is already being destroyed
  for (const SceneObject* above = &parent; above; above = above->m_parent) {
    if (above == this)
      return Log::Error("'" + name + "' can't become a child of itself or of its own children");
  }
  // Read before the object leaves its old parent, on which the result depends. Only the position
  // is kept in the world; rotation and scale then apply within the new parent.
  const Vec3 position = GetWorldPosition();
  parent.AddChild(Unlink());
  if (keepsWorldPlace)
    SetWorldPosition(position);
}

int SceneObject::GetSiblingIndex() const
{
  const auto& siblings = m_parent->m_children;
  return std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin();
}

// Indexes outside the list are clamped to its ends. The others close up and keep their order: in
// A, B, C, D, moving A to 2 gives B, C, A, D.
void SceneObject::SetSiblingIndex(int index)
{
  auto& siblings = m_parent->m_children;
  const auto from = siblings.begin() + GetSiblingIndex();
  const auto to = siblings.begin() + std::clamp<int>(index, 0, siblings.size() - 1);
  ++s_treeVersion;
  m_parent->MarkLayout();
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
}

// Searches level by level, so the match nearest to this object wins. Each part of a path may lie
// at any depth below the one before: "a/b" also finds a "b" deeper inside "a". Only the first "a"
// is searched; if it has no "b", the result is null.
SceneObject* SceneObject::Find(std::string_view path) const
{
  const auto slash = path.find('/');
  std::deque<const SceneObject*> level{this};
  for (; !level.empty(); level.pop_front()) {
    for (const auto& child : level.front()->m_children) {
      if (child->name == path.substr(0, slash))
        return slash == path.npos ? child.get() : child->Find(path.substr(slash + 1));
      level.push_back(child.get());
    }
  }
  return nullptr;
}

void SceneObject::SetActive(bool active)
{
  if (std::exchange(m_active, active) != active) {
    ++s_treeVersion;
    MarkLayoutAbove();
  }
  Settle();
}

// Climbs until an object is inactive, ended or without a parent. A tree whose top isn't marked as
// a root, such as a copy that hasn't been added yet, thus counts as inactive.
bool SceneObject::IsActiveInTree() const
{
  const SceneObject* object = this;
  while (object->m_active && !object->m_ended && object->m_parent)
    object = object->m_parent;
  return object->m_active && !object->m_ended && object->m_isRoot;
}

void SceneObject::Settle()
{
  ForAllSettling(m_components, [](Component& component) { component.Settle(); });
  ForAllSettling(m_children, [](SceneObject& child) { child.Settle(); });
}

// The flag is set first, so that IsActiveInTree() is already false for everything below while the
// components end.
void SceneObject::End()
{
  m_ended = true;
  ++s_treeVersion;
  ForAllSettling(m_components, [](Component& component) { component.End(); });
  ForAllSettling(m_children, [](SceneObject& child) { child.End(); });
  EndLife();
}

void SceneObject::Destroy()
{
  Scenes::DestroyLater(*this);
}

// The flag makes a second call return at once, even one made from within Settle() or End(). An
// object with a parent is handed over to Scenes::Bury() at the end.
void SceneObject::DestroyNow()
{
  if (std::exchange(m_ended, true))
    return;
  Settle();
  End();
  if (m_parent)
    Scenes::Bury(Unlink());
}

// Each destroyed child leaves the list, which sends the loop back to the start until no child is
// left to destroy.
void SceneObject::DestroyChildren()
{
  ForAllSettling(m_children, [](SceneObject& child) { child.DestroyNow(); });
}

// The class and the object are set before Settle(), where the component may need them.
Component& SceneObject::Add(std::unique_ptr<Component> component, const ComponentClass& type)
{
  Component& added = *component;
  added.m_class = &type;
  added.m_object = this;
  m_components.push_back(std::move(component));
  ++s_treeVersion;
  added.Settle();
  return added;
}

namespace {

using Copies = std::unordered_map<const Tracked*, Tracked*>;

std::unique_ptr<Component> Copy(const Component& from)
{
  const ComponentClass& type = from.GetClass();
  // Without REFLECT_FIELDS of its own, a class would report that of its base, and the copy would
  // be an object of the base class.
  if (type.type != typeid(from)) {
    Log::Error(std::string(typeid(from).name()) + " can't be copied: it lacks REFLECT_FIELDS");
    return nullptr;
  }
  auto copy = type.make();
  // Only reflected fields are copied; the others keep the values that a new component has.
  for (const Field& field : type.fields)
    field.type().copy(field.In(&from), field.In(copy.get()));
  return copy;
}

std::unique_ptr<SceneObject> Copy(const SceneObject& from, Copies& copies)
{
  auto copy = std::make_unique<SceneObject>(from.name);
  copies[&from] = copy.get();
  copy->tag = from.tag;
  copy->isTemplate = from.isTemplate;
  copy->SetPlace(from.GetPlace());
  copy->SetLayer(from.GetLayer());
  copy->SetActive(from.IsActive());
  for (const auto& component : from.GetComponents()) {
    if (auto added = Copy(*component)) {
      copies[component.get()] = added.get();
      // Set before Add(), which settles the component, so that a disabled one is never treated as
      // enabled in the copy.
      added->SetEnabled(component->IsEnabled());
      copy->Add(std::move(added), component->GetClass());
    }
  }
  for (const auto& child : from.GetChildren())
    copy->AddChild(Copy(*child, copies));
  return copy;
}

// Changes references to copied objects, so that they point to the copies. Searches lists and records, too.
void Relink(const ValueType& type, void* value, const Copies& copies)
{
  if (type.kind == ValueType::Kind::Reference) {
    // References to anything outside the copied tree aren't in the map and stay as they are.
    if (const auto copy = copies.find(type.reference.get(value)); copy != copies.end())
      type.reference.set(value, copy->second);
  } else if (type.kind == ValueType::Kind::Record && type.fields) {
    for (const Field& field : type.fields())
      Relink(field.type(), field.In(value), copies);
  } else if (type.kind == ValueType::Kind::List) {
    for (std::size_t i = 0; i < type.list.size(value); ++i)
      Relink(type.list.element(), const_cast<void*>(type.list.at(value, i)), copies);
  }
}

}  // namespace

// References are changed in a second pass, since a component may refer to an object that is copied
// after it.
std::unique_ptr<SceneObject> SceneObject::MakeCopy() const
{
  Copies copies;
  auto copy = Copy(*this, copies);
  for (Component* component : copy->GetAllBelow<Component>()) {
    for (const Field& field : component->GetClass().fields)
      Relink(field.type(), field.In(component), copies);
  }
  return copy;
}

void SceneObject::SetPlace(const Place& place)
{
  // Setting the same place again marks nothing, which also lets repeated layout passes come to
  // rest.
  if (place == m_place)
    return;
  // A mere move, turn or scaling doesn't concern the layout above; a new size or new anchors do.
  const bool isResized = place.size != m_place.size || place.anchorMin != m_place.anchorMin ||
                         place.anchorMax != m_place.anchorMax;
  m_place = place;
  MarkMoved(isResized);
  if (isResized)
    MarkLayoutAbove();
}

void SceneObject::MarkLayout()
{
  if (m_layout)
    m_layout->MarkChanged();
}

void SceneObject::MarkLayoutAbove()
{
  if (m_parent)
    m_parent->MarkLayout();
}

void SceneObject::SolveLayoutsNow()
{
  Layout::SolveWaiting();
}

void SceneObject::SetPosition(Vec2 position)
{
  Place place = m_place;
  place.position = {position, place.position.z};
  SetPlace(place);
}

void SceneObject::SetSize(Vec2 size)
{
  Place place = m_place;
  place.size = size;
  SetPlace(place);
}

void SceneObject::SetWidth(float width)
{
  SetSize({width, m_place.size.y});
}

void SceneObject::SetHeight(float height)
{
  SetSize({m_place.size.x, height});
}

void SceneObject::SetScale(Vec3 scale)
{
  Place place = m_place;
  place.scale = scale;
  SetPlace(place);
}

void SceneObject::SetRotation(Vec3 degrees)
{
  Place place = m_place;
  place.rotation = degrees;
  SetPlace(place);
}

// Returns the vector from the parent's pivot to the anchors. If the two anchors differ, the vector leads to a
// point between them, at the share given by this object's own pivot.
Vec2 SceneObject::GetAnchorOffset() const
{
  if (!m_parent)
    return {};
  m_parent->Solve();
  const Vec2 span = m_place.anchorMax - m_place.anchorMin;
  // In a parent 200 wide with pivot 0.5, anchors at 0 give (0 - 0.5) * 200 = -100, the parent's
  // left edge.
  return (m_place.anchorMin + span * m_place.pivot - m_parent->m_place.pivot) * m_parent->m_size;
}

Vec3 SceneObject::GetLocalPosition() const
{
  return m_place.position + Vec3(GetAnchorOffset());
}

void SceneObject::SetLocalPosition(Vec3 position)
{
  Place place = m_place;
  place.position = position - Vec3(GetAnchorOffset());
  SetPlace(place);
}

void SceneObject::SetWorldPosition(Vec3 position)
{
  SetLocalPosition(m_parent ? m_parent->GetToWorld().Inverse() * position : position);
}

std::array<Vec3, 4> SceneObject::GetWorldCorners() const
{
  // GetRect() also brings m_toWorld up to date. The corners follow in the order lower left, upper
  // left, upper right, lower right.
  const Rect rect = GetRect();
  const Vec2 min = rect.Min(), max = rect.Max();
  return {m_toWorld * Vec3(min), m_toWorld * Vec3(min.x, max.y), m_toWorld * Vec3(max),
          m_toWorld * Vec3(max.x, min.y)};
}

// Reaches all present descendants; a child added later keeps its own layer.
void SceneObject::SetLayer(int layer)
{
  m_layer = layer;
  for (const auto& child : m_children)
    child->SetLayer(layer);
}

// If this object has no calculated position, its children have none either and needn't be marked. Only
// layouts must still learn of a new size.
void SceneObject::MarkMoved(bool isResized)
{
  if (!std::exchange(m_solved, false) && !isResized)
    return;
  ++m_moves;
  if (isResized)
    MarkLayout();
  // A child changes its size with the parent only if its anchors differ; otherwise it just moves.
  for (const auto& child : m_children)
    child->MarkMoved(isResized && child->m_place.anchorMin != child->m_place.anchorMax);
}

// Layouts go first, because they may still change this place. During their own calculation, that
// call returns at once. A solved object has solved ancestors, a rule on which MarkMoved() relies
// when it stops early.
void SceneObject::Solve() const
{
  SolveLayouts();
  if (std::exchange(m_solved, true))
    return;
  m_size = m_place.size;
  Vec3 position = m_place.position;
  Matrix parentToWorld;
  if (m_parent) {
    m_parent->Solve();
    // With anchors 0 and 1 and size -20 in a parent 400 wide, the width is -20 + 400 = 380.
    m_size = m_size + (m_place.anchorMax - m_place.anchorMin) * m_parent->m_size;
    position = GetLocalPosition();
    parentToWorld = m_parent->m_toWorld;
  }
  m_toWorld = parentToWorld * Matrix::From(position, m_place.rotation, m_place.scale);
}

// The origin is the pivot: size 100 by 40 with pivot 0.5 gives a rectangle from -50, -20.
Rect SceneObject::GetRect() const
{
  Solve();
  const Vec2 min = m_place.pivot * m_size * -1;
  return {min.x, min.y, m_size.x, m_size.y};
}

const Matrix& SceneObject::GetToWorld() const
{
  Solve();
  return m_toWorld;
}

// The caller keeps "seen" between calls. Solving first matters: MarkMoved() doesn't count moves of
// an unsolved object, so later ones would go unnoticed.
bool SceneObject::HasMovedSince(unsigned& seen) const
{
  Solve();
  return std::exchange(seen, m_moves) != m_moves;
}

}  // namespace engine
