#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

// Changes of a single part of something. Null is left alone.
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

void SetLocalPositionX(SceneObject* object, float x);  // from the parent's pivot
void SetLocalPositionY(SceneObject* object, float y);
void SetLocalPositionZ(SceneObject* object, float z);
void SetAnchoredPositionX(SceneObject* object, float x);  // from its anchors
void SetAnchoredPositionY(SceneObject* object, float y);

void SetAlpha(Graphic* graphic, float alpha);
float GetAlpha(const Graphic* graphic);  // 0 for null
// Cuts off, where the engine's own conversion rounds: 0.999 is 254.
Color32 ToColor32(Color color);

// Copies of all records; null ones are left out.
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
