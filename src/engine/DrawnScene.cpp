/*
 * Turns the tree of scene objects into flat lists, draws them for a view, and finds what lies
 * under a touch. ListBelow walks the tree once per tree version and makes layers (a canvas with
 * its graphics, or a single drawable) and scopes (the fading and clipping that objects inherit).
 * Draw first brings the scopes up to date for its view, then goes through the layers in order; a
 * canvas reuses its batches as long as nothing in it has changed. Touches go through the same
 * layers backwards, so that what is drawn last is asked first.
 */
#include "engine/DrawnScene.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/Canvas.h"
#include "engine/ClipArea.h"
#include "engine/ComponentKinds.h"
#include "engine/Graphic.h"
#include "engine/Group.h"
#include "engine/InPlane.h"
#include "engine/Input.h"
#include "engine/Scenes.h"

namespace engine {

static PerRun<DrawnScene> drawnScene;

void DrawScene(const View& view, DrawList& list)
{
  DrawnScene::Get().Draw(view, list);
}

std::vector<SceneObject*> Input::FindAllTouched(Vec2 screenPoint)
{
  return DrawnScene::Get().FindTouched(screenPoint, true);
}

SceneObject* Input::FindTouched(Vec2 screenPoint)
{
  const auto found = DrawnScene::Get().FindTouched(screenPoint, false);
  return found.empty() ? nullptr : found.front();
}

// The list

DrawnScene& DrawnScene::Get()
{
  // The lists hold plain pointers into the tree, so they are made anew before use whenever its
  // version is another than at the last listing.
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
  // Layers beyond the count stay allocated for later listings; their batches are started over with
  // an empty area.
  for (std::size_t i = m_layerCount; i < m_layers.size(); ++i)
    m_layers[i]->batches.Start({});
}

// Goes depth first, so layers, items and scopes lie in tree order. The scope covers what the
// parents hand down, the layer is that of the nearest canvas above, and top is the outermost
// canvas, whose camera counts for everything below it. An inactive object hides its whole branch.
void DrawnScene::ListBelow(const SceneObject& object, int scope, Layer* layer, const Canvas* top)
{
  if (!object.IsActive())
    return;
  // What holds for the whole object goes first, wherever it stands among the components.
  int kinds = 0;
  for (const auto& component : object.GetComponents()) {
    const int own = component->IsEnabled() ? KindsOf(*component) : 0;
    kinds |= own;
    if (own & IsGroup)
      scope = AddScope({.parent = scope, .group = static_cast<const Group*>(component.get())});
    if (own & IsCanvas) {
      auto* const canvas = static_cast<Canvas*>(component.get());
      top = top ? top : canvas;
      layer = &AddLayer(object, scope, top);
      layer->canvas = canvas;
    }
  }
  int below = scope;
  if (kinds & (IsGraphic | IsDrawable | IsClipArea)) {
    for (const auto& component : object.GetComponents()) {
      const int own = component->IsEnabled() ? KindsOf(*component) : 0;
      // A graphic without a canvas on its object or above has no layer and isn't listed.
      if (own & IsGraphic && layer)
        layer->items.push_back({static_cast<Graphic*>(component.get()), scope});
      if (own & IsDrawable)
        AddLayer(object, scope, top).drawable = dynamic_cast<Drawable*>(component.get());
      // A clip area cuts the children, not the graphics of its own object, so it goes into the
      // scope handed down and not into the one used here.
      if (own & IsClipArea)
        below = AddScope({.parent = below, .clip = static_cast<const ClipArea*>(component.get())});
    }
  }
  for (const auto& child : object.GetChildren())
    ListBelow(*child, below, layer, top);
}

DrawnScene::Layer& DrawnScene::AddLayer(const SceneObject& object, int scope, const Canvas* top)
{
  // Layers are held by pointer, as ListBelow keeps hold of one while deeper calls add more and the
  // vector grows. Each field of the listing is set again below, since the layer may have served an
  // earlier one.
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
  return layer;
}

// Gives an index, as a pointer would break when the vector grows. A scope is added after its
// parent, and UpdateScopes relies on that order.
int DrawnScene::AddScope(const Scope& scope)
{
  m_scopes.push_back(scope);
  return m_scopes.size() - 1;
}

// Drawing

// Those that this camera shows, or the screen without one, as they are drawn.
const std::vector<DrawnScene::Layer*>& DrawnScene::FindLayers(const Camera* camera)
{
  // The result is one shared vector that the next call refills, so a caller must be done with it
  // by then.
  m_found.clear();
  for (int i = 0; i < m_layerCount; ++i) {
    Layer* const layer = m_layers[i].get();
    // Below a canvas, the outermost canvas's camera decides. Otherwise the bit of the object's
    // layer must be set in the camera's mask: a mask of 5 shows the layers 0 and 2. The screen,
    // without a camera, shows canvases alone.
    const bool isShown = layer->top ? layer->top->GetCamera() == camera
                                    : camera && camera->m_layers >> layer->object->GetLayer() & 1;
    if (isShown)
      m_found.push_back(layer);
  }
  // The index settles equal orders, so they keep the order of the tree although the sort isn't
  // stable.
  std::ranges::sort(m_found, {},
                    [](const Layer* layer) { return std::pair(layer->GetOrder(), layer->index); });
  return m_found;
}

void DrawnScene::Draw(const View& view, DrawList& list)
{
  // Must come first: the areas are in pixels of this view's target, and both the layers and their
  // items read them.
  UpdateScopes(view);
  for (Layer* layer : FindLayers(view.camera.Get())) {
    const Scope& scope = m_scopes[layer->scope];
    if (scope.alpha <= 0 || scope.area.IsEmpty())
      continue;
    if (layer->canvas) {
      DrawCanvas(*layer, view, list);
    } else {
      View scoped = view;
      scoped.alpha = scope.alpha;
      scoped.area = scope.area;
      layer->drawable->Draw(scoped, list);
    }
  }
}

// The upright box around a rect that lies there.
static Rect BoxAround(const Matrix& toTarget, const Rect& rect)
{
  // Half the size is carried through the axes without their signs. A rect of 100 by 40, turned by
  // 90 degrees, has the half size (50, 20) and the reach (20, 50), so its box is 40 by 100.
  const Vec2 center = Vec2(toTarget * Vec3(rect.Center()));
  const Vec2 half = rect.Size() / 2;
  const Vec2 reach{std::abs(toTarget.x.x) * half.x + std::abs(toTarget.y.x) * half.y,
                   std::abs(toTarget.x.y) * half.x + std::abs(toTarget.y.y) * half.y};
  return Rect::Between(center - reach, center + reach);
}

static Rect GetInnerRect(const ClipArea& clip)
{
  const Rect rect = clip.GetObject().GetRect();
  const auto [left, bottom, right, top] = clip.m_margins;
  // Positive margins shrink the rect: 100 wide from 0, with 10 on the left and 5 on the right, it
  // goes from 10 to 95.
  return Rect::Between(rect.Min() + Vec2{left, bottom}, rect.Max() - Vec2{right, top});
}

void DrawnScene::UpdateScopes(const View& view)
{
  // One pass is enough, as parents stand before their children and are already up to date.
  for (Scope& scope : m_scopes) {
    const Scope* const parent = scope.parent < 0 ? nullptr : &m_scopes[scope.parent];
    float alpha = parent ? parent->alpha : view.alpha;
    Rect area = parent ? parent->area : view.area;
    if (scope.group)
      alpha = scope.group->GetAlpha() * (scope.group->m_ignoresParents ? view.alpha : alpha);
    // A group of 0.5 inside one of 0.8 gives 0.4 in a view of full alpha, or 0.5 if it ignores its
    // parents. Areas are still inherited then.
    if (scope.clip) {
      const Matrix toTarget = view.toTarget * scope.clip->GetObject().GetToWorld();
      area = area.Intersection(BoxAround(toTarget, GetInnerRect(*scope.clip)));
    }
    // Compared with the last update, so that the canvases know which items to build again.
    scope.hasChanged = alpha != scope.alpha || area != scope.area;
    scope.alpha = alpha;
    scope.area = area;
  }
}

void DrawnScene::DrawCanvas(Layer& layer, const View& view, DrawList& list)
{
  bool hasChanged = layer.toTarget != view.toTarget || layer.area != view.area;
  // Goes on after the first change, since HasChanged also uses up the marks of an item; those left
  // over would cause another rebuild in the next frame.
  for (Item& item : layer.items)
    hasChanged |= HasChanged(item);
  if (hasChanged) {
    layer.toTarget = view.toTarget;
    layer.area = view.area;
    layer.batches.Start(view.area);
    for (Item& item : layer.items)
      DrawItem(item, view, layer.batches);
  }
  layer.batches.Draw(list);
}

bool DrawnScene::HasChanged(Item& item) const
{
  // Both are found out before the return, so that its short circuit can't leave a mark standing.
  const bool hasMoved = item.graphic->GetObject().HasMovedSince(item.seenMoves);
  const bool hasChanged = std::exchange(item.graphic->m_drawn.hasChanged, false);
  return hasMoved || hasChanged || !item.isSettled || m_scopes[item.scope].hasChanged;
}

// A size that is in motion is drawn at one of a few, and exactly once it rests: text needs its glyphs anew
// for each.
static float ChooseScale(float scale, float lastScale)
{
  // A last scale of 0 means that nothing was drawn yet. In motion, the scale goes up to the next
  // power of the square root of 2: 1.2 becomes about 1.41, and 1.5 becomes 2. Rounding up means
  // that glyphs are shrunk rather than enlarged.
  const bool rests = lastScale == 0 || std::abs(scale - lastScale) < scale * 1e-4f;
  return rests ? scale : std::exp2(std::ceil(std::log2(scale) * 2) / 2);
}

static Rect FindBounds(const Mesh& mesh)
{
  if (mesh.vertices.empty())
    return {};
  Vec2 min{1e9f, 1e9f}, max{-1e9f, -1e9f};
  for (const Vertex& vertex : mesh.vertices) {
    min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
    max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
  }
  return Rect::Between(min, max);
}

static void MakeMesh(Graphic& graphic, Mesh& mesh)
{
  mesh.Clear();
  graphic.MakeMesh(mesh);
  // Effects change the mesh one after the other, in the order of the components, so each gets what
  // the one before has left.
  for (const auto& component : graphic.GetObject().GetComponents()) {
    if (component->IsEnabled() && KindsOf(*component) & IsMeshEffect)
      dynamic_cast<MeshEffect&>(*component).ChangeMesh(mesh);
  }
}

static void AddMesh(const Mesh& mesh, const Matrix& toTarget, Color tint, Mesh& to)
{
  const std::uint32_t first = to.vertices.size();
  const bool isColored = tint.r != 1 || tint.g != 1 || tint.b != 1;
  for (const Vertex& vertex : mesh.vertices) {
    Vertex& added = to.vertices.emplace_back(vertex);
    added.position = Vec2(toTarget * vertex.position);
    // Alpha is multiplied here for every vertex: 255 at a tint of 0.5 gives 128. The product for
    // the colors below therefore uses an alpha of 1, or the tint's would count twice.
    added.color.a = std::lround(vertex.color.a * tint.a);
    if (isColored)
      added.color = Color(added.color) * Color{tint.r, tint.g, tint.b, 1};
  }
  for (const std::uint32_t corner : mesh.triangles)
    to.triangles.push_back(first + corner);
}

void DrawnScene::DrawItem(Item& item, const View& view, Batches& batches) const
{
  Graphic& graphic = *item.graphic;
  Graphic::Drawn& drawn = graphic.m_drawn;
  const Scope& scope = m_scopes[item.scope];
  // An item that is skipped below counts as settled; a change of its scope or a move brings it
  // back here.
  item.isSettled = true;
  if (scope.alpha <= 0 || scope.area.IsEmpty())
    return;

  const SceneObject& object = graphic.GetObject();
  const Rect rect = object.GetRect();
  Matrix toTarget = view.toTarget * object.GetToWorld();
  const float scale = std::max(Vec2(toTarget.x).Length(), Vec2(toTarget.y).Length());
  // A mesh that isn't made yet may reach beyond its object; how far can only be guessed.
  constexpr float reach = 200;
  const Rect bounds = drawn.isOld
                          ? Rect::Between(rect.Min() - Vec2{reach, reach}, rect.Max() + Vec2{reach, reach})
                          : drawn.bounds;
  if (scale == 0 || !BoxAround(toTarget, bounds).Overlaps(scope.area))
    return;

  const float chosenScale = ChooseScale(scale, std::exchange(drawn.lastPixelsPerUnit, scale));
  if (drawn.isOld || rect != drawn.rect || (drawn.needsScale && chosenScale != drawn.pixelsPerUnit)) {
    // The marks are cleared, and rect and scale set, before the mesh is made: what the graphic
    // reads or sets while making it then belongs to the new mesh.
    drawn.isOld = drawn.needsScale = drawn.staysOnPixels = false;
    drawn.rect = rect;
    drawn.pixelsPerUnit = chosenScale;
    MakeMesh(graphic, drawn.mesh);
    drawn.bounds = FindBounds(drawn.mesh);
  }
  // Drawn at a stepped scale, the item stays unsettled. HasChanged then reports it in the next
  // frame, where an unchanged scale counts as resting and the mesh is made at its exact size.
  item.isSettled = !drawn.needsScale || chosenScale == scale;
  const Rect box = BoxAround(toTarget, drawn.bounds);
  if (drawn.mesh.triangles.empty() || !box.Overlaps(scope.area))
    return;

  // Rounding the origin puts the mesh on whole pixels, as (10.4, 20.6) becomes (10, 21). That
  // helps only if it is neither turned nor mirrored and was made at exactly this scale.
  const bool isUpright = toTarget.x.y == 0 && toTarget.y.x == 0 && toTarget.x.x > 0 && toTarget.y.y > 0;
  if (drawn.staysOnPixels && isUpright && chosenScale == scale)
    toTarget.origin = {std::round(toTarget.origin.x), std::round(toTarget.origin.y)};
  // Without a clip where none is needed, so that more is drawn alike.
  const Vec2 min = box.Min() - scope.area.Min(), max = scope.area.Max() - box.Max();
  // The smallest distance to the four edges is negative as soon as one side sticks out.
  const bool isCut = std::min({min.x, min.y, max.x, max.y}) < 0;
  Mesh& mesh = batches.Add({graphic.m_material, graphic.GetTexture(), isCut ? scope.area : view.area}, box);
  AddMesh(drawn.mesh, toTarget, drawn.tint * Color{1, 1, 1, scope.alpha}, mesh);
}

// Touches

bool DrawnScene::TakesTouch(const Item& item, Vec2 worldPoint, Vec2 screenPoint) const
{
  const SceneObject& object = item.graphic->GetObject();
  if (!item.graphic->m_takesTouches ||
      !object.GetRect().Contains(FindInPlane(object.GetToWorld(), worldPoint)))
    return false;
  bool asksGroups = true;
  // Climbs from the item's own scope to the root. Each clip on the way must contain the point,
  // tested in the clip's own plane; groups are asked only up to the first that ignores its
  // parents.
  for (int i = item.scope; i >= 0; i = m_scopes[i].parent) {
    const auto& [parent, group, clip, alpha, area, hasChanged] = m_scopes[i];
    if (clip && !GetInnerRect(*clip).Contains(FindInPlane(clip->GetObject().GetToWorld(), worldPoint)))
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
  // The screen lies before all cameras.
  std::vector<const Camera*> cameras;
  // Gathers, once each, the active cameras of canvases that draw to the screen and not into a
  // target of their own.
  for (int i = 0; i < m_layerCount; ++i) {
    const Camera* const camera = m_layers[i]->top ? m_layers[i]->top->GetCamera() : nullptr;
    if (camera && camera->IsActive() && !camera->GetTarget() && !std::ranges::count(cameras, camera))
      cameras.push_back(camera);
  }
  // The deepest number comes first, as that camera draws on top; equal ones keep the order of the
  // layers.
  std::ranges::stable_sort(cameras, std::greater(), [](const Camera* camera) { return camera->m_depth; });
  cameras.insert(cameras.begin(), nullptr);

  std::vector<SceneObject*> found;
  for (const Camera* camera : cameras) {
    const Vec2 worldPoint = camera ? Vec2(camera->ScreenToWorld(screenPoint)) : screenPoint;
    const std::vector<Layer*>& layers = FindLayers(camera);
    // Backwards through layers and items, so the topmost object comes first. An object with
    // several touched graphics is listed once.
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
