#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

// Returns the object or component at this path that a reference of this type can hold: the nearest one below
// "top", outside of nested templates. "first/title" looks for a title inside the nearest "first"; "." is the
// object itself. Returns null if there is none. Throws a TemplateError if two at the same depth fit.
Tracked* FindPath(SceneObject& top, std::string_view path, const ValueType& type);

}  // namespace engine
