#include "engine/Input.h"

namespace engine {

SceneObject* Input::FindTouched(Vec2 screenPoint)
{
  const auto all = FindAllTouched(screenPoint);
  return all.empty() ? nullptr : all.front();
}

std::vector<SceneObject*> Input::FindAllTouched(Vec2)
{
  return {};
}

}  // namespace engine
