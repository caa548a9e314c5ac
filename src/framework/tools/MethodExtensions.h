#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Helpers that read or change a single property of an object. Null is ignored.
namespace vessa::MethodExtensions {

template <class T>
T* GetOrAddComponent(SceneObject* object)
{
  return object ? &object->GetOrAdd<T>() : nullptr;
}
template <class T>
T* GetOrAddComponent(Component* component)
{
  return component ? &component->GetObject().GetOrAdd<T>() : nullptr;
}

void SetLocalPositionX(SceneObject* object, float x);  // relative to the parent's pivot
void SetLocalPositionY(SceneObject* object, float y);
void SetLocalPositionZ(SceneObject* object, float z);
void SetAnchoredPositionX(SceneObject* object, float x);  // relative to the object's anchors
void SetAnchoredPositionY(SceneObject* object, float y);

void SetAlpha(Graphic* graphic, float alpha);
float GetAlpha(const Graphic* graphic);  // Returns 0 if graphic is null.
// Converts each channel to 0 - 255 and rounds down: 0.999 becomes 254. The engine's own conversion rounds to
// the nearest number.
Color32 ToColor32(Color color);

// Returns copies of all records, without null pointers.
template <class T>
std::vector<std::shared_ptr<T>> CloneAll(const std::vector<std::shared_ptr<T>>& records)
{
  std::vector<std::shared_ptr<T>> copies;
  for (const auto& record : records) {
    if (record)
      copies.push_back(std::make_shared<T>(*record));
  }
  return copies;
}

}  // namespace vessa::MethodExtensions
