/*
 * Resolves a path of names to an object or component that a reference of the given type can hold.
 * FindPath() takes one name at a time, FindNearest() looks for it below the object found before,
 * and FindFitting() chooses between an object and its components.
 */
#include "engine/scene/TemplateLinks.h"

#include "engine/scene/TemplateValues.h"

namespace engine {

static Tracked* FindFitting(SceneObject& object, const ValueType& type)
{
  if (type.reference.fits(&object))
    return &object;
  for (const auto& component : object.GetComponents()) {
    if (type.reference.fits(component.get()))
      return component.get();
  }
  return nullptr;
}

// Searches level by level for an object of this name that the reference can hold, or that has such a
// component.
static Tracked* FindNearest(SceneObject& top, std::string_view name, const ValueType& type)
{
  for (std::vector<SceneObject*> level{&top}, next; !level.empty(); level = std::exchange(next, {})) {
    Tracked* found = nullptr;
    for (SceneObject* object : level) {
      // Objects inside a nested template stay hidden, though its top object can be found. As the
      // top is exempt, a path can still enter a nested template by naming it first.
      if (object != &top && object->isTemplate)
        continue;
      for (const auto& child : object->GetChildren()) {
        next.push_back(child.get());
        Tracked* const fitting = child->name == name ? FindFitting(*child, type) : nullptr;
        // Only matches on the same level clash; a nearer one hides those further down.
        if (fitting && found)
          throw TemplateError(Quoted(name) +
                              " is ambiguous: several suitable objects have this name, one in " +
                              Quoted(object->name));
        found = fitting ? fitting : found;
      }
    }
    if (found)
      return found;
  }
  return nullptr;
}

Tracked* FindPath(SceneObject& top, std::string_view path, const ValueType& type)
{
  if (path == ".")
    return FindFitting(top, type);
  const std::size_t slash = path.find('/');
  if (slash == path.npos)
    return FindNearest(top, path, type);
  auto* const inner =
      static_cast<SceneObject*>(FindNearest(top, path.substr(0, slash), TypeOf<Ref<SceneObject>>()));
  // The rest is searched in the nearest match alone. "list/." gives the list itself or a fitting
  // component of it.
  return inner ? FindPath(*inner, path.substr(slash + 1), type) : nullptr;
}

}  // namespace engine
