#include "ui/screen/UITools.h"

#include <algorithm>
#include <functional>
#include <limits>

#include "engine/scene/MarginCover.h"
#include "framework/tools/StaticTool.h"
#include "ui/screen/IRenderOrder.h"
#include "ui/windows/BaseWindow.h"

namespace vessa::UITools {

void AddChildToTarget(SceneObject& target, SceneObject& child, bool resetPosition, bool setLayerFromParent)
{
  child.SetParent(target);
  if (resetPosition) {
    Place place = child.GetPlace();
    place.scale = {1, 1, 1};
    place.rotation = place.position = {};
    child.SetPlace(place);
  }
  if (setLayerFromParent)
    child.SetLayer(target.GetLayer());
}

void FillInCanvas(SceneObject& object)
{
  StaticTool::FillInCanvas(&object);
}

void SetShownWidth(SceneObject& object, float width)
{
  object.SetWidth(object.GetPlace().size.x + width - object.GetRect().width);
}

std::string CountText(int count, int most)
{
  return count > most ? std::to_string(most) + "+" : std::to_string(std::max(count, 0));
}

Canvas* FindUIRoot(const SceneObject& target)
{
  Canvas* root = nullptr;
  for (const SceneObject* object = &target; object; object = object->GetParent()) {
    if (Canvas* const canvas = object->Get<Canvas>())
      root = canvas;
  }
  return root;
}

std::vector<Canvas*> GetSortedPanel(const SceneObject& target, bool includeInactive)
{
  std::vector<Canvas*> panels = target.GetAllBelow<Canvas>();
  if (!includeInactive)
    std::erase_if(panels, [](const Canvas* canvas) { return !canvas->IsActive(); });
  std::ranges::stable_sort(panels, {}, &Canvas::GetOrder);
  return panels;
}

SceneObject* GetPanelDepthMaxMin(const SceneObject& target, bool isMax, bool includeInactive)
{
  const std::vector<Canvas*> panels = GetSortedPanel(target, includeInactive);
  return panels.empty() ? nullptr : &(isMax ? panels.back() : panels.front())->GetObject();
}

namespace {

// An element with a draw order: a canvas, or a component that implements IRenderOrder.
struct Ordered {
  const Component* component;
  int order;
  int original;
  std::function<void(int)> set;
};

std::vector<Ordered> GetOrdered(const SceneObject& target)
{
  std::vector<Ordered> found;
  for (Canvas* canvas : target.GetAllBelow<Canvas>()) {
    if (!canvas->GetObject().Get<IRenderOrder>())
      found.push_back(
          {canvas, canvas->GetOrder(), canvas->GetOrder(), [canvas](int order) { canvas->SetOrder(order); }});
  }
  for (IRenderOrder* element : target.GetAllBelow<IRenderOrder>()) {
    found.push_back({dynamic_cast<const Component*>(element), element->GetSortingOrder(),
                     element->GetOriginalValue(), [element](int order) { element->SetSortingOrder(order); }});
  }
  return found;
}

void Number(const std::vector<Ordered>& elements, int from)
{
  for (const Ordered& element : elements)
    element.set(from++);
}

// Returns the highest draw order of the object and everything below it. It is called for all windows of a
// layer whenever a window opens there, so hidden branches are skipped as a whole.
int FindHighest(const SceneObject& object, bool includeInactive)
{
  int highest = -1;
  const auto* const element = object.Get<IRenderOrder>();
  for (const auto& component : object.GetComponents()) {
    if (!includeInactive && !component->IsEnabled())
      continue;
    if (const auto* const ordered = ComponentCast<IRenderOrder>(*component))
      highest = std::max(highest, ordered->GetSortingOrder());
    else if (const auto* const canvas = element ? nullptr : ComponentCast<Canvas>(*component))
      highest = std::max(highest, canvas->GetOrder());
  }
  for (const auto& child : object.GetChildren()) {
    if (includeInactive || child->IsActive())
      highest = std::max(highest, FindHighest(*child, includeInactive));
  }
  return highest;
}

}  // namespace

int GetTargetMaxPanelDepth(const SceneObject& target, bool includeInactive)
{
  return includeInactive || target.IsActiveInTree() ? FindHighest(target, includeInactive) : -1;
}

void SetTargetMinPanelDepth(SceneObject& target, int minDepth)
{
  auto elements = GetOrdered(target);
  std::ranges::stable_sort(elements, {}, &Ordered::order);
  Number(elements, minDepth);
}

void ReCalcRenderOrder(BaseWindow& window)
{
  auto elements = GetOrdered(window.GetObject());
  for (Ordered& element : elements) {
    if (element.component == window.GetPanelCanvas())
      element.original = std::numeric_limits<int>::min();
  }
  std::ranges::stable_sort(elements, {}, &Ordered::original);
  Number(elements, window.GetMinPanelDepth());
}

SceneObject* AddBgColliderToTarget(SceneObject& target, float alpha)
{
  if (target.Find("_WindowBg"))
    return nullptr;
  SceneObject* parent = &target;
  int lowest = std::numeric_limits<int>::max();
  for (Canvas* canvas : target.GetAllBelow<Canvas>()) {
    if (canvas->GetOrder() < lowest) {
      lowest = canvas->GetOrder();
      parent = &canvas->GetObject();
    }
  }
  SceneObject& mask = parent->AddChild("_WindowBg");
  mask.SetSiblingIndex(0);
  FillInCanvas(mask);
  mask.Add<Image>([alpha](Image& image) { image.SetColor({0, 0, 0, alpha}); });
  mask.Add<MarginCover>();
  return &mask;
}

}  // namespace vessa::UITools
