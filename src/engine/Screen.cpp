#include "engine/Screen.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"

namespace engine {

namespace {

struct Entry {
  Drawable* drawable;
  const SceneObject* object;
  const Canvas* canvas;  // the topmost above it
  int order;
};

int DepthOf(const SceneObject* object)
{
  int depth = 0;
  for (; object->GetParent(); object = object->GetParent())
    ++depth;
  return depth;
}

// Parents come before their children.
bool IsBeforeInTree(const SceneObject* a, const SceneObject* b)
{
  const int difference = DepthOf(a) - DepthOf(b);
  for (int i = 0; i < difference; ++i)
    a = a->GetParent();
  for (int i = 0; i < -difference; ++i)
    b = b->GetParent();
  if (a == b)
    return difference < 0;
  while (a->GetParent() != b->GetParent()) {
    a = a->GetParent();
    b = b->GetParent();
  }
  return a->GetSiblingIndex() < b->GetSiblingIndex();
}

const Canvas* FindTopCanvas(const SceneObject* object)
{
  const Canvas* top = nullptr;
  for (; object; object = object->GetParent()) {
    if (const Canvas* const canvas = object->Get<Canvas>())
      top = canvas;
  }
  return top;
}

std::vector<Entry> SortDrawables()
{
  std::vector<Entry> entries;
  for (Drawable* const drawable : Drawable::GetAll()) {
    const auto* const component = dynamic_cast<const Component*>(drawable);
    if (!component || !component->IsActive())
      continue;
    const SceneObject* const object = &component->GetObject();
    entries.push_back({drawable, object, FindTopCanvas(object), drawable->GetOrder()});
  }
  std::ranges::stable_sort(entries, [](const Entry& a, const Entry& b) {
    return a.order != b.order ? a.order < b.order : IsBeforeInTree(a.object, b.object);
  });
  return entries;
}

bool IsSeen(const Entry& entry, const Camera* camera)
{
  if (entry.canvas ? entry.canvas->GetCamera() != camera : !camera)
    return false;
  return !camera || (camera->m_layers >> entry.object->GetLayer() & 1);
}

void ListAll(const View& view, DrawList& list)
{
  const Camera* const camera = view.camera.Get();
  if (camera && camera->m_clears)
    list.Fill(camera->m_clearColor);
  for (const Entry& entry : SortDrawables()) {
    if (IsSeen(entry, camera))
      entry.drawable->Draw(view, list);
  }
}

// The logical size, as large as it fits into so many pixels, in their middle. A canvas without a camera is
// measured in the logical size, from its lower left corner.
View GetScreenView(Vec2Int pixels)
{
  const Vec2 size = Application::GetScreenSize(), whole(pixels);
  const float scale = std::min(whole.x / size.x, whole.y / size.y);
  const Vec2 shown = size * scale;
  return {.toTarget = {{scale, 0, 0}, {0, scale, 0}, {0, 0, scale}, (whole - shown) / 2},
          .area = Rect::Between((whole - shown) / 2, (whole + shown) / 2),
          .pixelsPerUnit = scale};
}

View GetCameraView(Camera& camera, const Rect& area)
{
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
  std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->m_depth; });
  return cameras;
}

}  // namespace

Rect screen::GetArea(Vec2Int pixels)
{
  return GetScreenView(pixels).area;
}

void screen::DrawCameras()
{
  for (const Ref<Camera>& camera : SortCameras()) {
    if (camera)  // a listener may have ended it
      camera->Draw();
  }
}

void screen::List(DrawList& list, Vec2Int pixels)
{
  const View view = GetScreenView(pixels);
  list.Clear();
  for (const Ref<Camera>& camera : SortCameras()) {
    if (!camera->GetTarget())
      ListAll(GetCameraView(*camera, view.area), list);
  }
  ListAll(view, list);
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
