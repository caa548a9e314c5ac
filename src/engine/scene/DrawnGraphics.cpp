#include <algorithm>
#include <span>

#include "engine/base/Clock.h"
#include "engine/drawing/Styles.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/DrawnScene.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/InPlane.h"
#include "engine/scene/MarginCover.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

// Makes the batches of a canvas again if the view or one of the canvas's graphics has changed.
void DrawnScene::UpdateCanvas(Layer& layer, const View& view)
{
  bool hasChanged = layer.toTarget != view.toTarget || layer.area != view.area ||
                    layer.glyphVersion != GlyphAtlas::GetVersion() ||
                    layer.colorVersion != Styles::GetColorVersion();
  for (Item& item : layer.items)
    hasChanged |= HasChanged(item);
  if (!hasChanged)
    return;
  layer.toTarget = view.toTarget;
  layer.area = view.area;
  layer.glyphVersion = GlyphAtlas::GetVersion();
  layer.colorVersion = Styles::GetColorVersion();
  layer.batches.Start(view.area);
  for (Item& item : layer.items)
    DrawItem(item, view, layer.batches);
}

bool DrawnScene::HasChanged(Item& item) const
{
  const bool hasMoved = item.graphic->GetObject().HasMovedSince(item.seenMoves);
  const bool hasChanged = std::exchange(item.graphic->m_drawn.hasChanged, false);
  return hasMoved || hasChanged || !item.isSettled || m_scopes[item.scope].hasChanged;
}

static bool IsSameScale(float a, float b)
{
  return std::abs(a - b) < a * 1e-4f;
}

// Returns the scale for which a graphic's mesh is made. While the size changes, only a few steps are used,
// since text needs new glyphs for each size. At rest the scale is exact.
float DrawnScene::ChooseScale(Graphic& graphic, float scale)
{
  Graphic::Drawn& drawn = graphic.m_drawn;
  const std::int64_t frame = Clock::FrameNumber();
  const bool isMoving = drawn.lastFrame == frame - 1 && drawn.lastPixelsPerUnit > 0 &&
                        !IsSameScale(scale, drawn.lastPixelsPerUnit);
  drawn.lastFrame = frame;
  drawn.lastPixelsPerUnit = scale;
  return isMoving ? std::exp2(std::ceil(std::log2(scale) * 2) / 2) : scale;
}

bool DrawnScene::IsWorn(const Graphic& graphic, float scale)
{
  const Graphic::Drawn& drawn = graphic.m_drawn;
  return drawn.isOld || drawn.colorVersion != Styles::GetColorVersion() ||
         graphic.GetObject().GetRect() != drawn.rect ||
         (drawn.needsScale &&
          (!IsSameScale(scale, drawn.pixelsPerUnit) || drawn.glyphVersion != GlyphAtlas::GetVersion()));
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
    added.color.a = std::lround(vertex.color.a * tint.a);
    if (isColored)
      added.color = Color(added.color) * Color{tint.r, tint.g, tint.b, 1};
  }
  for (const std::uint32_t corner : mesh.triangles)
    to.triangles.push_back(first + corner);
}

constexpr float nearEdge = 0.5f;  // pixels; a graphic this close to an edge counts as touching the edge

static bool CoversMargins(const Graphic& graphic, const Rect& box, const Rect& clip, const Rect& screen)
{
  if (const auto* const cover = graphic.GetObject().Get<MarginCover>())
    return cover->IsEnabled();
  const Vec2 min = screen.Min() - box.Min(), max = box.Max() - screen.Max();
  return clip == screen && std::min({min.x, min.y, max.x, max.y}) >= -nearEdge && !graphic.GetTexture() &&
         !graphic.GetMaterial();
}

// Extends a clip area to the edges of the window in each direction in which it spans the game's screen. For
// example, the rows of a list can continue beside the screen, but are cut off above the list.
static Rect ExtendToWindow(const Rect& clip, const View& view)
{
  Vec2 min = clip.Min(), max = clip.Max();
  for (float Vec2::*const axis : {&Vec2::x, &Vec2::y}) {
    if (min.*axis > view.area.Min().*axis + nearEdge || max.*axis < view.area.Max().*axis - nearEdge)
      continue;
    min.*axis = 0;
    max.*axis = view.GetWindow().Max().*axis;
  }
  return Rect::Between(min, max);
}

// Extends a graphic from the edges of the game's screen to those of the window. Only the outline of the mesh
// moves, so shapes within keep their form.
static void CoverMargins(std::span<Vertex> vertices, const Rect& box, const Rect& screen, const Rect& clip)
{
  constexpr float same = 0.01f;
  const Vec2 min = screen.Min(), max = screen.Max(), first = clip.Min(), last = clip.Max();
  const auto reach = [&](float Vec2::*axis, float Vec3::*place) {
    const float low = box.Min().*axis, high = box.Max().*axis;
    for (Vertex& vertex : vertices) {
      float& value = vertex.position.*place;
      if (low <= min.*axis + nearEdge && value <= low + same)
        value = std::min(value, first.*axis);
      else if (high >= max.*axis - nearEdge && value >= high - same)
        value = std::max(value, last.*axis);
    }
  };
  reach(&Vec2::x, &Vec3::x);
  reach(&Vec2::y, &Vec3::y);
}

void DrawnScene::DrawItem(Item& item, const View& view, Batches& batches) const
{
  Graphic& graphic = *item.graphic;
  Graphic::Drawn& drawn = graphic.m_drawn;
  const Scope& scope = m_scopes[item.scope];
  item.isSettled = true;
  if (scope.alpha <= 0 || scope.area.IsEmpty())
    return;

  const SceneObject& object = graphic.GetObject();
  const Rect rect = object.GetRect();
  Matrix toTarget = view.toTarget * object.GetToWorld();
  const float scale = std::max(Vec2(toTarget.x).Length(), Vec2(toTarget.y).Length());
  // Canvas units by which a mesh may exceed the rectangle of its object. The real size is unknown until the
  // mesh is made.
  constexpr float reach = 200;
  const Rect bounds = drawn.isOld
                          ? Rect::Between(rect.Min() - Vec2{reach, reach}, rect.Max() + Vec2{reach, reach})
                          : drawn.bounds;
  if (scale == 0 || !BoxAround(toTarget, bounds).Overlaps(scope.area))
    return;

  const float chosenScale = ChooseScale(graphic, scale);
  if (IsWorn(graphic, chosenScale)) {
    drawn.isOld = drawn.needsScale = drawn.staysOnPixels = false;
    drawn.rect = rect;
    drawn.pixelsPerUnit = chosenScale;
    drawn.glyphVersion = GlyphAtlas::GetVersion();
    drawn.colorVersion = Styles::GetColorVersion();
    MakeMesh(graphic, drawn.mesh);
    drawn.bounds = FindBounds(drawn.mesh);
  }
  item.isSettled = !drawn.needsScale || chosenScale == scale;
  const Rect box = BoxAround(toTarget, drawn.bounds);
  if (drawn.mesh.triangles.empty() || !box.Overlaps(scope.area))
    return;

  const bool isUpright = toTarget.x.y == 0 && toTarget.y.x == 0 && toTarget.x.x > 0 && toTarget.y.y > 0;
  if (drawn.staysOnPixels && isUpright && chosenScale == scale)
    toTarget.origin = {std::round(toTarget.origin.x), std::round(toTarget.origin.y)};
  // Graphics that aren't cut off use the clip area of the whole view, so that more of them fit into one
  // batch.
  const Vec2 min = box.Min() - scope.area.Min(), max = scope.area.Max() - box.Max();
  const bool isCut = std::min({min.x, min.y, max.x, max.y}) < 0;
  const bool coversMargins = CoversMargins(graphic, box, scope.area, view.area);
  const Rect clip = coversMargins ? ExtendToWindow(scope.area, view) : isCut ? scope.area : view.area;
  Mesh& mesh = batches.Add({graphic.m_material, graphic.GetTexture(), clip}, box);
  const std::size_t first = mesh.vertices.size();
  AddMesh(drawn.mesh, toTarget, drawn.tint * Color{1, 1, 1, scope.alpha}, mesh);
  const auto* const cover = coversMargins ? object.Get<MarginCover>() : nullptr;
  if (coversMargins && (!cover || cover->m_stretches))
    CoverMargins(std::span(mesh.vertices).subspan(first), box, view.area, clip);
}

}  // namespace engine
