/*
 * Flattens the object tree into layers, which are sorted and drawn, and scopes, which carry
 * transparency and clipping down the tree. Get() makes both lists again when the tree version has
 * changed; they hold plain pointers into the tree, so it has to come before each use. Draw() then
 * picks the layers of one camera, fits its canvases, updates the scopes and after them the canvas
 * batches, which depend on the scopes, and finally sends everything to the draw list in z-order.
 */
#include "engine/scene/DrawnScene.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/Group.h"
#include "engine/scene/InPlane.h"
#include "engine/scene/Scenes.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

static PerRun<DrawnScene> drawnScene;

void DrawScene(const View& view, DrawList& list)
{
  DrawnScene::Get().Draw(view, list);
}

DrawnScene& DrawnScene::Get()
{
  if (std::exchange(drawnScene->m_treeVersion, SceneObject::GetTreeVersion()) !=
      SceneObject::GetTreeVersion())
    drawnScene->List();
  return *drawnScene;
}

int DrawnScene::Layer::GetOrder() const
{
  return canvas ? canvas->GetOrder() : drawable->GetOrder();
}

void DrawnScene::List()
{
  m_scopes.clear();
  m_layerCount = 0;
  ListBelow(Scenes::Root(), AddScope({}), nullptr, nullptr);
  // Layers left over from a longer list are no longer reached by FindLayers(), so their batches
  // are reset here.
  for (std::size_t i = m_layerCount; i < m_layers.size(); ++i)
    m_layers[i]->batches.Start({});
}

void DrawnScene::ListBelow(const SceneObject& object, int scope, Layer* layer, const Canvas* top)
{
  if (!object.IsActive())
    return;
  // Groups and canvases affect the whole object, so they come first, whatever the order of the components.
  int kinds = 0;
  for (const auto& component : object.GetComponents()) {
    // A disabled component counts as having no kind, so the graphics below a disabled canvas go to
    // the layer of the next canvas above.
    const int own = component->IsEnabled() ? KindsOf(*component) : 0;
    kinds |= own;
    if (own & IsGroup)
      scope = AddScope({.parent = scope, .top = top, .group = static_cast<const Group*>(component.get())});
    if (own & IsCanvas) {
      auto* const canvas = static_cast<Canvas*>(component.get());
      // Only the outermost canvas sets the top. A canvas within it gets a layer and z-order of its
      // own, but is still shown by the camera of the top one.
      if (!top)
        scope = AddScope({.parent = scope, .top = top = canvas});
      layer = &AddLayer(object, scope, top);
      layer->canvas = canvas;
    }
  }
  // Clip areas affect only the children: the object's own graphics keep "scope". Several clip
  // areas on one object are chained, so that children are cut off by all of them.
  int below = scope;
  if (kinds & (IsGraphic | IsDrawable | IsClipArea)) {
    for (const auto& component : object.GetComponents()) {
      const int own = component->IsEnabled() ? KindsOf(*component) : 0;
      // A graphic without a canvas above it has no layer and isn't drawn.
      if (own & IsGraphic && layer)
        layer->items.push_back({static_cast<Graphic*>(component.get()), scope});
      if (own & IsDrawable)
        AddLayer(object, scope, top).drawable = dynamic_cast<Drawable*>(component.get());
      if (own & IsClipArea)
        below =
            AddScope({.parent = below, .top = top, .clip = static_cast<const ClipArea*>(component.get())});
    }
  }
  for (const auto& child : object.GetChildren())
    ListBelow(*child, below, layer, top);
}

DrawnScene::Layer& DrawnScene::AddLayer(const SceneObject& object, int scope, const Canvas* top)
{
  // Layers are allocated one by one, so the pointers that ListBelow() holds stay valid while the
  // vector grows.
  if (m_layerCount == int(m_layers.size()))
    m_layers.push_back(std::make_unique<Layer>());
  Layer& layer = *m_layers[m_layerCount];
  layer.canvas = nullptr;
  layer.drawable = nullptr;
  layer.object = &object;
  layer.top = top;
  layer.index = m_layerCount++;
  layer.scope = scope;
  layer.items.clear();
  layer.area = {};  // makes UpdateCanvas() draw the layer again
  return layer;
}

int DrawnScene::AddScope(const Scope& scope)
{
  // Scopes refer to each other by index, since this may move them in memory. A parent's index must
  // exist already, which keeps parents before their children.
  m_scopes.push_back(scope);
  return m_scopes.size() - 1;
}

// Returns the layers that this camera shows, in drawing order. Null stands for the canvases without a camera.
const std::vector<DrawnScene::Layer*>& DrawnScene::FindLayers(const Camera* camera)
{
  // The result is a reused member, so it is valid only until the next call.
  m_found.clear();
  for (int i = 0; i < m_layerCount; ++i) {
    Layer* const layer = m_layers[i].get();
    // Outside canvases, the camera's bit mask decides: m_layers = 5 (binary 101) shows objects on
    // layers 0 and 2. Without a camera, such layers are left out.
    const bool isShown = layer->top ? layer->top->GetCamera() == camera
                                    : camera && camera->m_layers >> layer->object->GetLayer() & 1;
    if (isShown)
      m_found.push_back(layer);
  }
  // Layers of equal order keep the order of the object tree, because the index breaks the tie.
  std::ranges::sort(m_found, {},
                    [](const Layer* layer) { return std::pair(layer->GetOrder(), layer->index); });
  return m_found;
}

void DrawnScene::Draw(const View& view, DrawList& list)
{
  const std::vector<Layer*>& layers = FindLayers(view.camera.Get());
  for (const Layer* layer : layers) {
    if (view.camera && layer->canvas && layer->canvas == layer->top)
      layer->canvas->FitToScreen();  // the camera may have moved, or got a target of another shape
  }
  UpdateScopes(view);
  UpdateCanvases(layers, view);
  // The atlas slowly fills with glyphs that are no longer shown. After it was emptied, all texts need their
  // glyphs again.
  if (GlyphAtlas::MakeRoom())
    UpdateCanvases(layers, view);
  for (Layer* layer : layers) {
    if (!IsVisible(*layer) || layer->GetOrder() >= view.belowOrder)
      continue;
    if (layer->canvas) {
      layer->batches.Draw(list);
    } else {
      // A drawable gets the transparency and clip area of its scope through a copy of the view, so
      // the next layer starts from the original values.
      View scoped = view;
      scoped.alpha = m_scopes[layer->scope].alpha;
      scoped.area = m_scopes[layer->scope].area;
      layer->drawable->Draw(scoped, list);
    }
  }
}

bool DrawnScene::IsVisible(const Layer& layer) const
{
  const Scope& scope = m_scopes[layer.scope];
  return scope.alpha > 0 && !scope.area.IsEmpty();
}

void DrawnScene::UpdateCanvases(const std::vector<Layer*>& layers, const View& view)
{
  for (Layer* layer : layers) {
    // A hidden canvas is skipped without asking its graphics for changes, so their change flags
    // stay set until it is visible again.
    if (layer->canvas && IsVisible(*layer))
      UpdateCanvas(*layer, view);
  }
}

void DrawnScene::UpdateScopes(const View& view)
{
  for (Scope& scope : m_scopes) {
    // Scopes of another camera's canvases keep their values, so that drawing several cameras in
    // turn doesn't make them look changed each time.
    if (scope.top && scope.top->GetCamera() != view.camera.Get())
      continue;
    // The parent stands earlier in the list, so it already has its values for this view.
    const Scope* const parent = scope.parent < 0 ? nullptr : &m_scopes[scope.parent];
    float alpha = parent ? parent->alpha : view.alpha;
    Rect area = parent ? parent->area : view.area;
    // With a parent at 0.5 and a group at 0.4, the result is 0.2; if the group ignores its parents
    // and the view has 1, it is 0.4.
    if (scope.group)
      alpha = scope.group->GetAlpha() * (scope.group->m_ignoresParents ? view.alpha : alpha);
    if (scope.clip) {
      const Matrix toTarget = view.toTarget * scope.clip->GetObject().GetToWorld();
      area = area.Intersection(BoxAround(toTarget, scope.clip->GetInnerRect()));
    }
    // Must be compared before the new values are stored. HasChanged() reads the flag for each item
    // of the scope.
    scope.hasChanged = alpha != scope.alpha || area != scope.area;
    scope.alpha = alpha;
    scope.area = area;
  }
}

}  // namespace engine
