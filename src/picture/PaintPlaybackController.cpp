#include "picture/PaintPlaybackController.h"

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/PicData.h"
#include "engine/app/Application.h"
#include "framework/Ask.h"
#include "loading/DataManager.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "paint/APAnimationController.h"
#include "paint/PaintController.h"
#include "paint/PictureMaterial.h"
#include "picture/PaintRecoverTools.h"

namespace vessa {

void PaintPlaybackController::StartPreprocess(const std::string& picNameID, Answer onFinish)
{
  if (m_state != State::None)
    return onFinish(false);
  m_state = State::ProcessTex;
  m_picNameID = picNameID;
  PaintController* const painting = PaintController::Instance();
  if (!painting || painting->GetCurrentPicNameID() != picNameID)
    return ReadPicture(std::move(onFinish));
  PaintTextureDataPtr data = painting->ShareCurrentPaintTextureData();
  painting->ResetPaintEarly();
  TakePicture(std::move(data), std::move(onFinish));
}

void PaintPlaybackController::ReadPicture(Answer onFinish)
{
  const auto process = [this, number = m_number, onFinish = std::move(onFinish)](HeldImageData file,
                                                                                 LoadResultType) {
    if (number != m_number)
      return;
    if (!file)
      return TakePicture(nullptr, onFinish);
    m_task = std::make_unique<TextureProcessTask>(file->imageData, m_picNameID, false);
    m_task->Start([this, onFinish](PaintTextureDataPtr data) { TakePicture(std::move(data), onFinish); });
  };
  DataManager::LoadImageData(this, m_picNameID, LoadPriority::Awaited, ImageDataLoadType::NoNeedUpdate,
                             process);
}

void PaintPlaybackController::TakePicture(PaintTextureDataPtr data, Answer onFinish)
{
  m_data = std::move(data);
  if (!m_data) {
    BreakAndResetPlayback();
    return onFinish(false);
  }
  const auto prepare = [this, onFinish = std::move(onFinish)] {
    m_routine = Prepare(onFinish);
    m_routine.Start(this);
  };
  m_processor.Create(m_data, prepare, false);
}

// Waits until the textures are uploaded, so that the replay starts with the complete unpainted picture.
Routine PaintPlaybackController::Prepare(Answer onFinish)
{
  while (Application::GetOptions().drawing != Drawing::None && !m_processor.IsUploaded())
    co_yield Frames{1};
  m_target = RenderTarget::Make(std::max(m_data->GetWidth() / 2, 1), std::max(m_data->GetHeight() / 2, 1));
  SetPicture(m_material, *m_data, m_processor);
  TakeScene();
  Render();
  m_state = State::Ready;
  onFinish(true);
}

// Borrows the scene of an animated picture that was just painted, if it is loaded. Otherwise loads the scene,
// which can appear in the middle of the replay.
void PaintPlaybackController::TakeScene()
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(m_picNameID);
  const PaintController* const painting = PaintController::Instance();
  if (!picture || !picture->GetIsAPPic() || !painting)
    return;
  APAnimationController* const scene = APAnimationController::Instance();
  if (painting->GetCurrentPicNameID() == m_picNameID && scene->HasScene()) {
    m_scene = Scene::OfPainting;
    return scene->ResetDataToInit();
  }
  m_scene = Scene::Own;
  GameAssetBackgroundLoader::Instance()->StartLoadAPSceneBundle(m_picNameID);
  scene->LoadAPScene(m_data, [this](int roomID) { return m_paintedRooms.contains(roomID); });
}

// Ends the use of the animated scene. A borrowed scene shows all its areas again, however far the replay was.
// A scene loaded for the replay is released.
void PaintPlaybackController::GiveBackScene()
{
  APAnimationController* const scene = APAnimationController::InstanceNotAutoCreate();
  const Scene taken = std::exchange(m_scene, Scene::None);
  if (scene && taken == Scene::OfPainting) {
    for (const RoomPtr& room : m_data->rooms)
      scene->OnPaintRoom(room->roomID);
  } else if (scene && taken == Scene::Own) {
    scene->ReleaseAPScene();
    GameAssetBackgroundLoader::Instance()->StopLoadAPSceneBundleAndRelease();
  }
}

void PaintPlaybackController::Render()
{
  Draw({0, 0, 1, 1});
}

void PaintPlaybackController::Draw(const Rect& part)
{
  const Vec2Int size{m_target->GetWidth(), m_target->GetHeight()};
  const auto scene = m_scene == Scene::None ? nullptr : APAnimationController::Instance()->RenderWhole(size);
  m_material.SetKeyword("PIC_USE_ANIMATION_PIC", scene != nullptr);
  m_material.SetTexture("_APSceneRT", scene);
  DrawQuads(*m_target, std::array{Quad{.place = part, .uv = part}}, m_material);
}

bool PaintPlaybackController::IsWaitingForScene() const
{
  return m_scene != Scene::None && !APAnimationController::Instance()->HasScene();
}

float PaintPlaybackController::GetLivingTime() const
{
  constexpr float usual = 10, rest = 1.4f;
  if (m_scene == Scene::None)
    return 0;
  const APAnimationController& scene = *APAnimationController::Instance();
  if (!scene.HasScene())
    return rest;
  return scene.HasOneshotAnimation() ? scene.GetOneshotDuration() : usual;
}

// Returns the part of the picture to draw again. Drawing all of it for each room takes weak graphics chips
// longer than a frame.
static Rect FindPart(const RectInt& changed, Vec2Int size)
{
  constexpr int reach = 4;  // number of pixels by which a colour can spread beyond its room
  const RectInt box =
      RectInt{changed.x - reach, changed.y - reach, changed.width + 2 * reach, changed.height + 2 * reach}
          .Intersection({0, 0, size.x, size.y});
  const Vec2 whole(size);
  return {box.x / whole.x, box.y / whole.y, box.width / whole.x, box.height / whole.y};
}

void PaintPlaybackController::OnLateFrame()
{
  const bool isAlive = m_scene != Scene::None && APAnimationController::Instance()->IsAlive();
  if (!m_target)
    return;
  const RectInt changed = m_processor.TakeChanges();
  if (isAlive || (m_scene != Scene::None && !changed.IsEmpty()))
    Render();
  else if (!changed.IsEmpty())
    Draw(FindPart(changed, {m_data->GetWidth(), m_data->GetHeight()}));
}

int PaintPlaybackController::CountRooms() const
{
  int count = 0;
  for (const RoomGroupPtr& group : m_data ? m_data->roomGroups : std::vector<RoomGroupPtr>())
    count += int(group->rooms.size());
  return count;
}

std::vector<StepInfo> PaintPlaybackController::GetSteps(bool isFinished) const
{
  if (isFinished)
    return PaintRecoverTools::GetCompleteSteps(m_picNameID, *m_data);
  const auto saved = FileHelper::LoadPicSaveData(m_picNameID);
  return saved ? saved->record.steps : std::vector<StepInfo>();
}

void PaintPlaybackController::Play(bool isFinished, std::function<void()> onFinish)
{
  if (m_state != State::Ready)
    return;
  PlayBy(DoPlay(GetSteps(isFinished), std::move(onFinish)));
}

static double GetPause(std::size_t steps)
{
  constexpr std::pair<std::size_t, double> pauses[] = {{50, 0.1}, {100, 0.05}, {150, 0.04}, {200, 0.03}};
  for (const auto& [most, seconds] : pauses) {
    if (steps <= most)
      return seconds;
  }
  return 0;  // no pause: one step per frame
}

Routine PaintPlaybackController::DoPlay(std::vector<StepInfo> steps, std::function<void()> onFinish)
{
  m_canHurry = true;
  const double pause = GetPause(steps.size());
  for (const StepInfo& step : steps) {
    co_yield Seconds{pause};
    PaintStep(step);
  }
  m_state = State::FinishPlaying;
  onFinish();
}

void PaintPlaybackController::PlayBy(Routine routine)
{
  m_state = State::Playing;
  m_canHurry = false;
  m_routine = std::move(routine);
  m_routine.Start(this);
}

void PaintPlaybackController::PaintStep(const StepInfo& step)
{
  const Room* const room = m_data->GetRoom(step.roomID);
  if (!room)
    return;
  m_processor.PaintRoom(*room);
  m_paintedRooms.insert(room->roomID);
  if (m_scene != Scene::None)
    APAnimationController::Instance()->OnPaintRoom(room->roomID);
}

void PaintPlaybackController::PlayToEnd()
{
  if (m_state == State::Playing && m_canHurry)
    m_routine.Finish();
}

void PaintPlaybackController::BreakAndResetPlayback()
{
  ++m_number;
  m_routine.Stop();
  m_task = nullptr;
  GiveBackScene();
  m_paintedRooms.clear();
  m_processor.Reset();
  m_material.Clear();
  m_data = nullptr;
  m_target = nullptr;
  m_picNameID.clear();
  m_state = State::None;
}

void PaintPlaybackHelper::Preprocess(const std::string& picNameID, PaintPlaybackController::Answer onFinish)
{
  if (PaintPlaybackController* const controller = PaintPlaybackController::Instance())
    controller->StartPreprocess(picNameID, std::move(onFinish));
}

void PaintPlaybackHelper::Play(const std::string& picNameID, bool isFinished, std::function<void()> onFinish)
{
  PaintPlaybackController* const controller = PaintPlaybackController::Instance();
  if (controller && controller->CurrentPicNameID() == picNameID)
    controller->Play(isFinished, std::move(onFinish));
}

void PaintPlaybackHelper::PlayToEnd()
{
  if (PaintPlaybackController* const controller = PaintPlaybackController::InstanceNotAutoCreate())
    controller->PlayToEnd();
}

bool PaintPlaybackHelper::IsPreparing()
{
  const PaintPlaybackController* const controller = PaintPlaybackController::InstanceNotAutoCreate();
  return controller && controller->CurrentState() == PaintPlaybackController::State::ProcessTex;
}

int PaintPlaybackHelper::CountRooms()
{
  return Ask(&PaintPlaybackController::CountRooms);
}

std::shared_ptr<Texture> PaintPlaybackHelper::GetPlaybackTexture()
{
  return Ask(&PaintPlaybackController::GetPlaybackTexture);
}

void PaintPlaybackHelper::BreakAndResetPlayback()
{
  if (PaintPlaybackController* const controller = PaintPlaybackController::InstanceNotAutoCreate())
    controller->BreakAndResetPlayback();
}

}  // namespace vessa
