#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

// The part of the object at this path that a reference of this type can hold: the nearest below, outside of
// nested templates; "first/title" looks for a title inside the nearest "first", "." is the object itself.
// Null: there is none. Two at the same depth are a TemplateError.
Tracked* FindPath(SceneObject& top, std::string_view path, const ValueType& type);

}  // namespace engine
