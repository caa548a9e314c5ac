/*
 * Composes the picture of the screen, or of one camera's target, as a DrawList. A View maps the
 * world or the logical pixels to target pixels; ListAll() turns each view into drawing commands.
 * ListScreen() puts the views in order: black, then the cameras by depth, then the canvases
 * without a camera. List() leaves the result to its caller, while DrawBelow() and DrawCamera()
 * pass theirs to the renderer and do nothing without one.
 */
#include "engine/scene/Screen.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/drawing/Drawable.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Camera.h"

namespace engine {

namespace {

void ListAll(const View& view, DrawList& list)
{
  const Camera* const camera = view.camera.Get();
  if (camera && camera->m_clears)
    list.Fill(camera->m_clearColor);
  DrawScene(view, list);
}

// Returns the view of the game's screen in a window of this size: as large as it fits, centred. Canvases
// without a camera use logical pixels from the lower left corner.
View GetScreenView(Vec2Int pixels)
{
  const Vec2 size = Application::GetScreenSize(), whole(pixels);
  // The smaller ratio makes both sides fit. For example, a logical size of 800 x 600 in a window
  // of 1600 x 900 gives min(2, 1.5) = 1.5, so 1200 x 900 pixels are shown, starting at (200, 0).
  const float scale = std::min(whole.x / size.x, whole.y / size.y);
  const Vec2 shown = size * scale;
  return {.toTarget = {{scale, 0, 0}, {0, scale, 0}, {0, 0, scale}, (whole - shown) / 2},
          .area = Rect::Between((whole - shown) / 2, (whole + shown) / 2),
          .pixelsPerUnit = scale};
}

View GetCameraView(Camera& camera, const Rect& area)
{
  // The camera's m_size is half the height it shows, in world units: with an area 900 pixels high
  // and a size of 5, one unit takes 90 pixels. The width shown follows from the shape of the area.
  const float scale = area.height / (camera.m_size * 2);
  const Matrix toPixels{{scale, 0, 0}, {0, scale, 0}, {0, 0, scale}, area.Center()};
  return {.camera = &camera,
          .toTarget = toPixels * camera.GetWorldToCamera(),
          .area = area,
          .pixelsPerUnit = scale};
}

std::vector<Ref<Camera>> SortCameras()
{
  std::vector<Ref<Camera>> cameras;
  for (Camera* const camera : Camera::GetAll()) {
    if (camera->IsActive())
      cameras.push_back(camera);
  }
  // A stable sort, so that cameras of equal depth keep their order from GetAll() and don't swap
  // places between frames.
  std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->m_depth; });
  return cameras;
}

}  // namespace

Rect screen::GetArea(Vec2Int pixels)
{
  return GetScreenView(pixels).area;
}

Vec2Int screen::GetPixels()
{
  const Vec2 logical = Application::GetScreenSize() * Application::GetOptions().pixelScale;
  const Vec2Int shown = Renderer::Get() ? Renderer::Get()->GetScreenSize() : Vec2Int();
  // Without a renderer, or while it reports no width, the logical size times the pixel scale is
  // used, with fractions cut off.
  return shown.x > 0 ? shown : Vec2Int{int(logical.x), int(logical.y)};
}

void screen::DrawCameras()
{
  for (const Ref<Camera>& camera : SortCameras()) {
    if (camera)  // a listener may have destroyed the camera
      camera->Draw();
  }
}

static void ListScreen(DrawList& list, Vec2Int pixels, int belowOrder)
{
  View view = GetScreenView(pixels);
  // The limit is set in this view alone, so it doesn't apply to what the cameras show.
  view.belowOrder = belowOrder;
  // Fills the whole window, which also blackens the bars beside the centred area.
  list.Fill({0, 0, 0, 1});
  for (const Ref<Camera>& camera : SortCameras()) {
    if (!camera->GetTarget())
      ListAll(GetCameraView(*camera, view.area), list);
  }
  ListAll(view, list);
}

void screen::List(DrawList& list, Vec2Int pixels)
{
  ListScreen(list, pixels, std::numeric_limits<int>::max());
}

std::shared_ptr<RenderTarget> screen::DrawBelow(int order)
{
  Renderer* const renderer = Renderer::Get();
  if (!renderer)
    return nullptr;
  // As large as on the screen, so that meshes and glyphs needn't be made again.
  const Vec2Int size = GetPixels();
  auto target = RenderTarget::Temporary(size.x, size.y);
  DrawList list;
  ListScreen(list, size, order);
  renderer->Draw(list, target.get(), size);
  return target;
}

void screen::DrawCamera(Camera& camera)
{
  Renderer* const renderer = Renderer::Get();
  const auto target = camera.GetTarget();
  if (!renderer || !target)
    return;
  DrawList list;
  const Vec2 size = target->GetTexture()->GetSize();
  ListAll(GetCameraView(camera, {0, 0, size.x, size.y}), list);
  renderer->Draw(list, target.get(), {target->GetWidth(), target->GetHeight()});
  DrawList::NoteChange();
}

}  // namespace engine
