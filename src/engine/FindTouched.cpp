#include <algorithm>

#include "engine/Graphic.h"
#include "engine/Input.h"
#include "engine/Scenes.h"

namespace engine {

SceneObject* Input::FindTouched(Vec2 screenPoint)
{
  const auto all = FindAllTouched(screenPoint);
  return all.empty() ? nullptr : all.front();
}

std::vector<SceneObject*> Input::FindAllTouched(Vec2 screenPoint)
{
  std::vector<SceneObject*> found;
  for (const Graphic* graphic : Scenes::Root().GetAllBelow<Graphic>()) {
    SceneObject& object = graphic->GetObject();
    const Vec2 local(object.GetToWorld().Inverse() * Vec3(screenPoint));
    if (graphic->m_takesTouches && graphic->IsActive() && object.GetRect().Contains(local))
      found.push_back(&object);
  }
  std::ranges::reverse(found);
  return found;
}

}  // namespace engine
