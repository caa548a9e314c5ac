#include "paint/PaintController.h"

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PicData.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/scene/Camera.h"
#include "framework/GameStatus.h"
#include "framework/events/Paint.h"
#include "paint/APAnimationController.h"
#include "paint/PaintCollectionCtrl.h"
#include "paint/PictureMaterial.h"
#include "paint/TextureHelper.h"

namespace vessa {

static std::shared_ptr<Mesh> MakeQuad()
{
  const auto mesh = std::make_shared<Mesh>();
  mesh->AddQuad(Rect{-0.5f, -0.5f, 1, 1}, {0, 0, 1, 1}, Color32());
  return mesh;
}

void PaintController::OnInit()
{
  m_material = std::make_shared<Material>("picture");
  m_material->SetColor("_HighlightTintColor", {1, 1, 1, 1});
  m_picRenderer->SetMesh(MakeQuad());
  m_picRenderer->SetMaterial(m_material);
  m_fillAnimation = &GetObject().GetOrAdd<PaintRoomAnimation>();
  m_paintCollectionCtrl = &GetObject().GetOrAdd<PaintCollectionCtrl>();
  m_scene = &GetObject().AddChild("scene").Add<APAnimationController>();
  m_fillAnimation->onFilled.Subscribe(m_scene.Get(), &APAnimationController::OnPaintRoom);
  SubscribeRequests();
  Hide();
}

void PaintController::SetConfig(std::shared_ptr<const ImageData> data, const std::string& picNameID)
{
  m_source = [data = std::move(data), picNameID] {
    return std::make_unique<TextureProcessTask>(data, picNameID, true);
  };
  m_picNameID = picNameID;
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  m_isUseAPScene = picture && picture->GetIsAPPic();
}

void PaintController::SetTex(std::shared_ptr<const Pixels> colorTex, std::shared_ptr<const Pixels> lineTex,
                             const std::string& picNameID)
{
  m_source = [colorTex = std::move(colorTex), lineTex = std::move(lineTex), picNameID] {
    return std::make_unique<TextureProcessTask>(colorTex, lineTex, picNameID);
  };
  m_picNameID = picNameID;
  m_isUseAPScene = false;
}

void PaintController::StartPaint(std::function<void()> onFailed, bool needsColors)
{
  if (m_state != State::None || !m_source)
    return;
  m_state = State::ProcessingTexture;
  GameStatus::isInPainting = true;
  ++m_pictureNumber;
  m_onFailed = std::move(onFailed);
  GameResponse::Paint::onPaintInitProcess.Raise(
      {.phase = PaintInitProcessArgs::ProcessPhase::ProcessTexture, .picNameID = m_picNameID});
  m_task = m_source();
  m_task->SetNeedsColors(needsColors);
  m_task->Start([this](PaintTextureDataPtr data) { OnProcessed(std::move(data)); });
}

void PaintController::OnProcessed(PaintTextureDataPtr data)
{
  const auto task = std::move(m_task);
  m_damage = task->GetDamage();
  PictureSaveData saved;
  m_damage.record =
      !m_beginsAnew && FileHelper::LoadPicSaveData(m_picNameID, saved) == Files::Found::Unreadable;
  if (!data || m_damage.record) {
    const auto onFailed = std::move(m_onFailed);
    ResetPaint();
    if (onFailed)
      onFailed();
    return;
  }
  m_data = std::move(data);
  m_processor.Create(m_data, [this, steps = std::move(saved.record.steps)] {
    // Start() instead of Run(), because the object may be hidden while the picture is loading.
    m_ready = BecomeReady(steps);
    m_ready.Start(this);
  });
}

void PaintController::SetUpMaterial()
{
  const bool hasTween = PaintSetting::Get().AllowPaintTween && m_fillAnimation->m_allowAnim;
  if (hasTween)
    m_fillAnimation->InitRenderBuffer(m_data->GetWidth(), m_data->GetHeight());
  m_material->SetKeyword("PAINT_MASK", true);
  m_material->SetKeyword("PAINT_TWEEN", hasTween);
  SetPicture(*m_material, *m_data, m_processor);
  m_material->SetTexture("_SpecialMaskTex", m_processor.GetSpecialMaskTexture());
  m_material->SetTexture("_TweenMask", m_fillAnimation->GetTweenMaskTexture());
  m_material->SetNumber("_HighlightBlinkFactor", 1);
  if (auto* const highlight = GetSide<IPaintHighlightTexSetting>())
    highlight->Apply(*m_material);
}

// Restores earlier progress and waits until the textures are uploaded, which takes several frames. The
// picture stays hidden until then.
Routine PaintController::BecomeReady(std::vector<StepInfo> restored)
{
  SetPaintSizeType(m_data->IsWallpaper() ? PaintSizeType::Wallpaper : PaintSizeType::Square);
  SetUpMaterial();
  m_runtimeData->Initialize(*m_data);
  m_steps.clear();
  if (auto* const dragCtrl = GetSide<IPaintDragCtrl>())
    dragCtrl->InitParams();
  m_paintCollectionCtrl->InitData();
  RestorePicSaveData(restored);
  m_restoredSteps = m_savedSteps = m_steps.size();
  m_stored = {m_restoredSteps, false};
  RefreshRoomNumber();
  while (Application::GetOptions().drawing != Drawing::None &&
         !(m_processor.IsUploaded() && m_data->lineTexture->IsUploaded()))
    co_yield Frames{1};

  if (m_beginsAnew) {
    if (PlayerDataProxy* const player = PlayerDataProxy::Get())
      player->BeginAnew(m_picNameID);
    UIBridge::onAfterDeletePicture.Raise({.picName = m_picNameID});
  }
  m_state = State::Ready;
  // Creates the render target for the finished painting now, because the finish needs it at once.
  const Vec2Int size = GetPageSize();
  RenderTarget::MakeSoon(size.x, size.y);
  if (m_isUseAPScene)
    WakeScene();
  GameResponse::Paint::onPrePaintInitFinish.Raise({.picNameID = m_picNameID,
                                                   .isFinishPaint = m_runtimeData->IsFinishAll(),
                                                   .paintWidth = m_data->GetWidth(),
                                                   .paintHeight = m_data->GetHeight()});
  co_yield Frames{1};
  GameResponse::Paint::onPaintInitFinish.Raise({.picNameID = m_picNameID,
                                                .isFinishPaint = m_runtimeData->IsFinishAll(),
                                                .isDetectedBlackTexture = m_damage.HasBackup(),
                                                .runtimeData = m_runtimeData});
}

// Starts to load the scene of an animated picture. The picture can be painted meanwhile.
void PaintController::WakeScene()
{
  m_scene->LoadAPScene(m_data, [runtime = m_runtimeData, fills = m_fillAnimation](int roomID) {
    return runtime->IsPainted(roomID) && !fills->IsFilling(roomID);
  });
}

void PaintController::ResetPaint()
{
  ++m_pictureNumber;
  m_ready.Stop();
  m_finish.Stop();
  m_blink.Kill();
  m_task = nullptr;
  m_onFailed = nullptr;
  m_scene->ReleaseAPScene();
  m_stillPicture = nullptr;
  m_isUseAPScene = false;
  m_beginsAnew = false;
  for (const char* texture : {"_SpecialMaskTex", "_ColorTex", "_LineTex", "_OriginalColorTex", "_TweenMask"})
    m_material->SetTexture(texture, nullptr);
  m_processor.Reset();
  m_fillAnimation->StopAll();
  m_fillAnimation->ReleaseRenderBuffer();
  m_data = nullptr;
  m_source = nullptr;
  m_picNameID.clear();
  m_runtimeData->Clear();
  m_steps.clear();
  m_restoredSteps = m_savedSteps = 0;
  m_stored = {};
  m_selectedGroupID = m_onlyCanClickRoomID = -1;
  if (auto* const bucket = GetSide<IPaintBucketEffect>())
    bucket->Reset();
  if (auto* const numbers = GetSide<INumberController>())
    numbers->HideAll();
  if (auto* const dragCtrl = GetSide<IPaintDragCtrl>())
    dragCtrl->DoReset();
  SetPaintSizeType(PaintSizeType::Square);
  m_paintEnable = m_finishTweenEnable = true;
  m_paintMode = PaintMode::Normal;
  m_state = State::None;
  OnSingletonDestroyed();
}

void PaintController::OnSingletonDestroyed()
{
  GameStatus::isInPainting = false;
}

void PaintController::ResetPaintEarly()
{
  m_material->SetTexture("_SpecialMaskTex", nullptr);
  m_material->SetTexture("_ColorTex", nullptr);
  m_processor.Reset();
}

std::shared_ptr<RenderTarget> PaintController::MakePicture(Vec2Int size) const
{
  auto picture = RenderTarget::Make(size.x, size.y);
  Material still = *m_material;
  still.SetKeyword("PIC_USE_ANIMATION_PIC", false);
  DrawQuads(*picture, std::array{Quad{.place = {0, 0, 1, 1}}}, still);
  return picture;
}

Vec2Int PaintController::GetPageSize() const
{
  return m_data->IsWallpaper() ? Vec2Int{640, 1280} : Vec2Int{1024, 1024};
}

std::shared_ptr<RenderTarget> PaintController::GetLivePicture(Vec2Int size)
{
  const auto picture = MakePicture(size);
  m_livePicture = picture;
  m_stillPicture = m_scene->HasScene() ? MakePicture(size) : nullptr;
  DrawLivePicture();
  return picture;
}

// Draws the scene over a copy of the painting. The copy still exists when a replay has freed the painted
// textures.
void PaintController::DrawLivePicture()
{
  const auto picture = m_livePicture.lock();
  if (!picture)
    m_stillPicture = nullptr;
  const auto scene =
      m_stillPicture ? m_scene->RenderWhole({picture->GetWidth(), picture->GetHeight()}) : nullptr;
  if (!scene)
    return;
  const Vec2 size = picture->GetTexture()->GetSize();
  TextureHelper::RenderPattern(*picture, m_stillPicture->GetTexture(), scene, {0, 0, size.x, size.y});
}

void PaintController::Show()
{
  m_root->SetActive(true);
  m_scene->StartRendering(m_material);
  if (auto* const numbers = GetSide<INumberController>())
    numbers->Show();
}

void PaintController::Hide()
{
  m_root->SetActive(false);
  m_scene->StopRendering();
  if (auto* const numbers = GetSide<INumberController>())
    numbers->Hide();
}

PaintTextureData* PaintController::GetCurrentPaintTextureData() const
{
  return m_state == State::Ready || m_state == State::Finished ? m_data.get() : nullptr;
}

std::shared_ptr<PaintRuntimeData> PaintController::GetCurrentRuntimeData() const
{
  return GetCurrentPaintTextureData() ? m_runtimeData : nullptr;
}

bool PaintController::GetIsFinishAllPaint() const
{
  return GetCurrentPaintTextureData() && m_runtimeData->IsFinishAll();
}

// Runs after PaintDragCtrl::OnLateFrame(), so that a touch is visible in the same frame. This depends on the
// order of the components in assets/scenes/PictureRoot.xml.
void PaintController::OnLateFrame()
{
  m_fillAnimation->PreTick(m_processor);
  m_fillAnimation->Tick(Clock::FrameTime());
  DrawLivePicture();
}

void PaintController::CheckFinishPaint()
{
  if (m_state != State::Ready || !m_runtimeData->IsFinishAll() || !m_finish.IsDone())
    return;
  WriteRecord();  // If the program is killed from now on, the picture finishes when it is opened again.
  m_finish = Finish();
  m_finish.Start(this);
}

// Plays the last animations of the painting, then saves it. If Save() is called during the animations, the
// painting is saved as finished at once.
Routine PaintController::Finish()
{
  m_endsAlive = m_isUseAPScene && m_scene->HasScene();  // false if the scene isn't loaded
  GameResponse::Paint::onPreFinishAllPaint.Raise(
      {m_picNameID, m_data->useOriginalPicColors, m_endsAlive, m_runtimeData});
  co_yield Frames{1};
  while (!m_fillAnimation->IsAllFinish())
    co_yield Frames{1};
  m_state = State::Finished;
  co_yield Seconds{0.1};
  if (auto* const dragCtrl = GetSide<IPaintDragCtrl>(); dragCtrl && m_endsAlive && m_finishTweenEnable) {
    const auto isStill = [dragCtrl] { return !dragCtrl->IsFocusTweening() && !dragCtrl->IsResetTweening(); };
    co_yield Until{isStill};
    dragCtrl->TweenFinish([] {});
    co_yield Until{isStill};
    co_yield Frames{1};
  }
  Save(false);
}

void PaintController::SetPaintSizeType(PaintSizeType type)
{
  m_sizeType = type;
  m_rendererSize = type == PaintSizeType::Wallpaper ? Vec2{7, 14} : Vec2{10, 10};
  m_picRenderer->GetObject().SetScale({m_rendererSize, 1});
  m_material->SetNumber("_Aspect", m_rendererSize.x / m_rendererSize.y);
}

Vec3 PaintController::GridPosToLocalPos(int gx, int gy) const
{
  const Vec2 size = m_data ? Vec2{float(m_data->GetWidth()), float(m_data->GetHeight())} : Vec2{1, 1};
  const float u = std::clamp((gx + 0.5f) / size.x, 0.0f, 1.0f),
              v = std::clamp((gy + 0.5f) / size.y, 0.0f, 1.0f);
  return Vec2{u - 0.5f, v - 0.5f} * m_rendererSize;
}

Vec3 PaintController::GridPosToWorldPos(int gx, int gy) const
{
  return GetObject().GetToWorld() * GridPosToLocalPos(gx, gy);
}

Vec2 PaintController::GridPosToScreenPos(int gx, int gy) const
{
  const Camera* const camera = Camera::Main();
  return camera ? camera->WorldToScreen(GridPosToWorldPos(gx, gy)) : Vec2();
}

Vec2 PaintController::RoomToScreenPos(const Room& room) const
{
  const GridCoreData& grid = *m_data->gridData;
  return GridPosToScreenPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid));
}

Vec3 PaintController::ScreenPosToWorldPos(Vec2 screenPos) const
{
  const Camera* const camera = Camera::Main();
  Vec3 position = camera ? camera->ScreenToWorld(screenPos) : Vec3();
  position.z = GetObject().GetWorldPosition().z;
  return position;
}

float PaintController::GridLengthToWorldLength(int gridLength) const
{
  return m_data ? m_rendererSize.x * GetObject().GetScale().x / m_data->GetWidth() * gridLength : 0;
}

std::array<Vec2, 4> PaintController::GetScreenCorners() const
{
  const Camera* const camera = Camera::Main();
  const Vec2 half = m_rendererSize / 2;
  std::array<Vec2, 4> corners;
  if (!camera)
    return corners;
  const Matrix& toWorld = GetObject().GetToWorld();
  const Vec2 local[] = {-half, {-half.x, half.y}, half, {half.x, -half.y}};
  for (int i = 0; i < 4; ++i)
    corners[i] = camera->WorldToScreen(toWorld * Vec3(local[i]));
  return corners;
}

void PaintController::RefreshRoomNumber()
{
  auto* const numbers = GetSide<INumberController>();
  if (!numbers)
    return;
  std::vector<AreaGroupData> groups;
  for (const RoomGroupPtr& group : m_data->roomGroups) {
    AreaGroupData& areas = groups.emplace_back();
    areas.groupID = group->groupID;
    for (const RoomPtr& room : group->rooms) {
      const GridCoreData& grid = *m_data->gridData;
      areas.areas.push_back(
          {.roomID = room->roomID,
           .mainColor = room->color,
           .gridCount = room->gridCount,
           .numPos = GridPosToWorldPos(grid.GetGX(room->centerGrid), grid.GetGY(room->centerGrid)),
           .numSize = float(room->centerGridRadius),
           .isAlreadyFill = m_runtimeData->IsPainted(room->roomID)});
    }
  }
  numbers->RefreshData(groups, *m_data);
}

}  // namespace vessa
