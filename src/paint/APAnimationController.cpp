#include "paint/APAnimationController.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "loading/AssetbundleCache.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "paint/APAnimPlayer.h"
#include "paint/APScene.h"
#include "paint/APSceneCamera.h"

namespace vessa {

void APAnimationController::OnInit()
{
  m_sceneCamera = &GetObject().AddChild("sceneCamera").Add<APSceneCamera>();
  // The main camera must not draw the scene: the picture's shader shows it from a texture.
  if (Camera* const main = Camera::Main())
    main->m_layers &= ~(1u << kAPLayer);
}

void APAnimationController::OnSingletonDestroyed()
{
  if (m_apSceneBundle)
    Resources::RemoveBundle(m_apSceneBundle);
}

bool APAnimationController::CanUseAPScene(const Bundle& bundle, const std::string& picNameID)
{
  return !picNameID.empty() && bundle.GetName().substr(0, bundle.GetName().rfind('.')) == picNameID;
}

namespace {

// Returns for each row of the picture which columns are inside the outline, as pairs: the first column and
// the one after the last.
std::vector<std::vector<int>> FindColumns(const std::vector<Vec2>& outline, int width, int height)
{
  std::vector<std::vector<int>> rows(height);
  for (std::size_t i = 0; i < outline.size(); ++i) {
    Vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
    if (from.y > to.y)
      std::swap(from, to);
    const int first = std::max(int(std::ceil(from.y - 0.5f)), 0);
    for (int y = first; y < height && y + 0.5f < to.y; ++y) {
      const float x = Lerp(from.x, to.x, (y + 0.5f - from.y) / (to.y - from.y));
      rows[y].push_back(std::clamp(int(std::ceil(x - 0.5f)), 0, width));
    }
  }
  for (std::vector<int>& row : rows)
    std::ranges::sort(row);
  return rows;
}

// Whether a visible pixel of the room lies inside the outline. Pixels under dark lines don't count.
bool IsSeenIn(const Room& room, const std::vector<std::vector<int>>& rows, const GridCoreData& grid)
{
  constexpr int solid = 128;
  const auto isIn = [&](const PixelRun& run) {
    const std::vector<int>& row = rows[run.index / grid.width];
    const int x = run.index % grid.width;
    for (std::size_t i = 0; i + 1 < row.size(); i += 2) {
      const auto begin = grid.lineFactors.begin() + (run.index - x);
      const int first = std::max(x, row[i]), end = std::min(x + run.size, row[i + 1]);
      if (first < end &&
          std::any_of(begin + first, begin + end, [](int strength) { return strength < solid; }))
        return true;
    }
    return false;
  };
  return std::ranges::any_of(room.runs, isIn) ||
         std::ranges::any_of(room.subRooms,
                             [&](const RoomPtr& inner) { return IsSeenIn(*inner, rows, grid); });
}

// Returns for each outline the IDs of the paintable rooms that are at least partly inside. Outline
// coordinates go from 0 to 1 across the picture. Thread-safe.
std::vector<std::vector<int>> FindRooms(const std::vector<std::vector<Vec2>>& outlines,
                                        const PaintTextureData& data)
{
  const Vec2 size(Vec2Int{data.GetWidth(), data.GetHeight()});
  std::vector<std::vector<int>> rooms;
  for (std::vector<Vec2> outline : outlines) {
    for (Vec2& corner : outline)
      corner = corner * size;
    const auto rows = FindColumns(outline, data.GetWidth(), data.GetHeight());
    std::vector<int>& inside = rooms.emplace_back();
    for (const RoomPtr& room : data.rooms) {
      if (room->groupID != -1 && IsSeenIn(*room, rows, *data.gridData))
        inside.push_back(room->roomID);
    }
  }
  return rooms;
}

}  // namespace

void APAnimationController::LoadAPScene(PaintTextureDataPtr data, IsPainted isPainted,
                                        std::shared_ptr<const Bundle> bundle)
{
  ReleaseAPScene();
  m_data = std::move(data);
  m_isPainted = std::move(isPainted);
  m_apSceneBundle = std::move(bundle);
  m_load = Load(this);
  m_load.Start(this);
}

static std::shared_ptr<Texture> MakeLines(std::optional<Pixels> pixels)
{
  if (!pixels)
    return nullptr;
  const TextureOptions options{.filter = TextureFilter::Trilinear, .mipLevels = true, .keepPixels = false};
  auto texture = std::make_shared<Texture>(std::move(*pixels), options);
  texture->UploadSoon();
  return texture;
}

Routine APAnimationController::Load(APAnimationController* self)
{
  const std::string name = self->m_data->picNameID;
  while (!self->m_apSceneBundle) {
    const HeldAssetbundle held = GameAssetBackgroundLoader::Instance()->GetAPSceneBundle(name);
    if (held)
      self->m_apSceneBundle = held->bundle;
    else
      co_yield Frames{1};
  }
  const std::shared_ptr<const Bundle> bundle = self->m_apSceneBundle;
  const std::string path = "ui/" + name + "/" + name;
  if (!CanUseAPScene(*bundle, name) || !bundle->Has(path + ".xml")) {
    Log::Error("The bundle '" + bundle->GetName() + "' has no scene for " + name);
    self->m_apSceneBundle = nullptr;
    co_return;
  }

  // Large files are decoded on background threads and uploaded before the scene is shown.
  Resources::AddBundle(bundle);
  int waiting = 2;
  std::shared_ptr<Texture> lines;
  const Tracked job;
  Resources::Preload({path}, &job, [&waiting] { --waiting; });
  const std::string linesPath = "textures/" + name + "/lines.png";
  Pool::Run(
      &job,
      [bundle, linesPath] {
        return DecodeImage(bundle->ReadBytes(linesPath).value_or(""), PixelFormat::Alpha8);
      },
      [&waiting, &lines](std::optional<Pixels> pixels) {
        --waiting;
        lines = MakeLines(std::move(pixels));
      });
  const auto isLoaded = [&waiting] { return waiting == 0; };
  co_yield Until{isLoaded};

  SceneObject* const scene = Templates::Make(path, self->GetObject());
  if (!scene || !scene->Get<APRoot>() || !lines) {
    Log::Error("The scene of " + name + " is damaged");
    if (scene)
      scene->Destroy();
    co_return;
  }
  const std::vector<std::vector<Vec2>> outlines = self->Place(*scene, lines);
  std::optional<std::vector<std::vector<int>>> rooms;
  Pool::Run(
      &job, [outlines, data = self->m_data] { return FindRooms(outlines, *data); },
      [&rooms](std::vector<std::vector<int>> found) { rooms = std::move(found); });
  const std::vector<APPart*> parts = scene->GetAllBelow<APPart>();
  const auto isReady = [&] {
    return rooms && (Application::GetOptions().drawing == Drawing::None ||
                     (lines->IsUploaded() && (parts.empty() || parts[0]->IsUploaded())));
  };
  co_yield Until{isReady};
  self->Join(std::move(*rooms));
}

std::vector<std::vector<Vec2>> APAnimationController::Place(SceneObject& scene,
                                                            std::shared_ptr<Texture> lines)
{
  m_sceneObj = &scene;
  scene.SetLayer(kAPLayer);
  APRoot& root = *scene.Get<APRoot>();
  root.SetLines(std::move(lines));
  // Tall pictures are shown larger (7 x 14 units) than their scenes were drawn (5 x 10).
  const bool isTall = root.sizeType == APSizeType::_1x2;
  const Vec2 made = isTall ? Vec2{5, 10} : Vec2{10, 10}, shown = isTall ? Vec2{7, 14} : made;
  const Vec2 drawing = made / scene.GetScale().x;
  scene.SetScale(scene.GetScale().x * shown.x / made.x);
  m_sceneCamera->SetRendererSize(shown);
  std::vector<std::vector<Vec2>> outlines;
  for (APAreaMark* const area : scene.GetAllBelow<APAreaMark>()) {
    m_areas.push_back(area);
    std::vector<Vec2>& outline = outlines.emplace_back(area->GetOutline());
    for (Vec2& corner : outline)
      corner = corner / drawing + Vec2{0.5f, 0.5f};
  }
  return outlines;
}

void APAnimationController::Join(std::vector<std::vector<int>> rooms)
{
  float longest = 0;
  for (APAnimPlayer_Skeletal* const player : m_sceneObj->GetAllBelow<APAnimPlayer_Skeletal>()) {
    if (!player->oneshot || player->GetAnimDuration() <= longest)
      continue;
    longest = player->GetAnimDuration();
    m_targetOneshotSkeletalPlayer = player;
  }
  std::vector<int> painted;
  for (const RoomPtr& room : m_data->rooms) {
    if (m_isPainted(room->roomID))
      painted.push_back(room->roomID);
  }
  m_rooms.emplace(std::move(rooms));
  m_isReady = true;
  for (const int room : painted)
    OnPaintRoom(room);
}

void APAnimationController::ReleaseAPScene()
{
  m_load.Stop();
  m_isReady = false;
  UpdateRendering();
  m_areas.clear();
  m_rooms.reset();
  m_data = nullptr;
  m_isPainted = nullptr;
  if (m_sceneObj)
    m_sceneObj->DestroyNow();
  if (const auto bundle = std::exchange(m_apSceneBundle, nullptr)) {
    Resources::RemoveBundle(bundle);
    Resources::ReleaseUnused({bundle});
  }
}

void APAnimationController::OnPaintRoom(int roomID)
{
  if (!m_isReady)
    return;
  for (const int area : m_rooms->Paint(roomID)) {
    if (m_areas[area])
      m_areas[area]->Wake();
  }
  UpdateRendering();
}

void APAnimationController::ResetDataToInit()
{
  if (!m_isReady)
    return;
  m_rooms->Reset();
  for (const Ref<APAreaMark>& area : m_areas)
    area->Sleep();
  UpdateRendering();
}

bool APAnimationController::IsAlive() const
{
  return m_isReady &&
         std::ranges::any_of(m_areas, [](const Ref<APAreaMark>& area) { return area->IsAwake(); });
}

std::vector<APAreaMark*> APAnimationController::GetAreas() const
{
  std::vector<APAreaMark*> areas;
  for (const Ref<APAreaMark>& area : m_areas)
    areas.push_back(area.Get());
  return areas;
}

void APAnimationController::StartRendering(std::shared_ptr<Material> picture)
{
  m_picture = std::move(picture);
  UpdateRendering();
}

void APAnimationController::StopRendering()
{
  m_picture = nullptr;
  UpdateRendering();
}

void APAnimationController::UpdateRendering()
{
  if (!m_sceneCamera)
    return;
  if (m_picture && IsAlive())
    m_sceneCamera->StartRendering(m_picture);
  else
    m_sceneCamera->StopRendering();
}

std::shared_ptr<Texture> APAnimationController::RenderWhole(Vec2Int size)
{
  return IsAlive() ? m_sceneCamera->RenderWhole(size) : nullptr;
}

float APAnimationController::GetOneshotDuration() const
{
  return HasOneshotAnimation() ? m_targetOneshotSkeletalPlayer->GetAnimDuration() : 0;
}

void APAnimationController::WaitOneshowAnimationComplete(std::function<void()> onComplete)
{
  if (HasOneshotAnimation())
    m_targetOneshotSkeletalPlayer->onOneShotComplete = std::move(onComplete);
  else
    onComplete();
}

void APAnimationController::ClearOneshowAnimationCompleteCallback()
{
  if (HasOneshotAnimation())
    m_targetOneshotSkeletalPlayer->onOneShotComplete = nullptr;
}

}  // namespace vessa
