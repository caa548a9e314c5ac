#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/DrawnScene.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/Group.h"
#include "engine/scene/InPlane.h"
#include "engine/scene/SceneObject.h"

namespace engine {

std::vector<SceneObject*> Input::FindAllTouched(Vec2 screenPoint)
{
  return DrawnScene::Get().FindTouched(screenPoint, true);
}

SceneObject* Input::FindTouched(Vec2 screenPoint)
{
  const auto found = DrawnScene::Get().FindTouched(screenPoint, false);
  return found.empty() ? nullptr : found.front();
}

bool DrawnScene::TakesTouch(const Item& item, Vec2 worldPoint, Vec2 screenPoint) const
{
  const SceneObject& object = item.graphic->GetObject();
  if (!item.graphic->m_takesTouches ||
      !object.GetRect().Contains(FindInPlane(object.GetToWorld(), worldPoint)))
    return false;
  bool asksGroups = true;
  for (int i = item.scope; i >= 0; i = m_scopes[i].parent) {
    const Group* const group = m_scopes[i].group;
    const ClipArea* const clip = m_scopes[i].clip;
    if (clip && !clip->GetInnerRect().Contains(FindInPlane(clip->GetObject().GetToWorld(), worldPoint)))
      return false;
    if (group && asksGroups) {
      if (!group->m_takesTouches)
        return false;
      asksGroups = !group->m_ignoresParents;
    }
  }
  return std::ranges::all_of(object.GetComponents(), [&](const auto& component) {
    return !component->IsEnabled() || !(KindsOf(*component) & IsTouchFilter) ||
           dynamic_cast<TouchFilter&>(*component).TakesTouch(screenPoint);
  });
}

std::vector<SceneObject*> DrawnScene::FindTouched(Vec2 screenPoint, bool all)
{
  // The screen itself (null) is drawn in front of all cameras, so it is searched first.
  std::vector<const Camera*> cameras;
  for (int i = 0; i < m_layerCount; ++i) {
    const Camera* const camera = m_layers[i]->top ? m_layers[i]->top->GetCamera() : nullptr;
    if (camera && camera->IsActive() && !camera->GetTarget() && !std::ranges::count(cameras, camera))
      cameras.push_back(camera);
  }
  std::ranges::stable_sort(cameras, std::greater(), [](const Camera* camera) { return camera->m_depth; });
  cameras.insert(cameras.begin(), nullptr);

  std::vector<SceneObject*> found;
  for (const Camera* camera : cameras) {
    const Vec2 worldPoint = camera ? Vec2(camera->ScreenToWorld(screenPoint)) : screenPoint;
    const std::vector<Layer*>& layers = FindLayers(camera);
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
      const std::vector<Item>& items = (*layer)->items;
      for (auto item = items.rbegin(); item != items.rend(); ++item) {
        if (!TakesTouch(*item, worldPoint, screenPoint))
          continue;
        SceneObject* const object = &item->graphic->GetObject();
        if (!std::ranges::count(found, object))
          found.push_back(object);
        if (!all)
          return found;
      }
    }
  }
  return found;
}

}  // namespace engine
