#include <algorithm>
#include <cmath>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Camera.h"
#include "framework/events/Paint.h"
#include "framework/tools/ExpiredList.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintAutoSaver.h"
#include "paint/PaintController.h"

namespace vessa {

using CheckResult = PaintCheckResult::Result;

static constexpr float designWidth = 1080;
static constexpr int ringStep = 3, randomTries = 70;
// seconds that a wand flies to its room, and seconds for which no other wand is sent to the same room
static constexpr float wandFlight = 0.75f, wandMemory = 2;

void PaintController::OnPressUp(const Vec2& screenPos)
{
  const auto* const dragCtrl = GetSide<IPaintDragCtrl>();
  if (m_state != State::Ready || !m_paintEnable || (dragCtrl && dragCtrl->IsFocusTweening()))
    return;
  const PaintCheckResult click = FindMeantRoom(screenPos);
  const bool isLocked = m_onlyCanClickRoomID != -1 && !IsAutoSelectRoom();
  if (click.room && isLocked && m_onlyCanClickRoomID != click.room->roomID)
    return;
  if (click.result == CheckResult::Success && IsAutoSelectRoom())
    ++PaintSetting::Get().currentGameClickPaintCount;
  std::vector<Room*> rooms;
  if (m_paintMode != PaintMode::Normal && click.room)
    rooms = GetRemainRoomsInGroup(click.room->groupID);
  if (rooms.empty() && click.room)
    rooms.push_back(click.room);
  PaintOptions options = byPlayer;
  options.tween = CanTween();
  PaintRooms(rooms, click, options);
  if (click.result == CheckResult::Success && m_paintMode == PaintMode::PaintAllGroupOnce)
    m_paintMode = PaintMode::Normal;
}

bool PaintController::CanTween() const
{
  return PaintSetting::Get().AllowPaintTween && m_fillAnimation->CanPlay();
}

// Returns the room at the touched point. If nothing can be painted there, searches the area under the finger
// for a room that can.
PaintCheckResult PaintController::FindMeantRoom(Vec2 screenPos) const
{
  const PaintCheckResult direct = CheckPaintPos(screenPos);
  if (direct.IsCorrect(true) || (m_selectedGroupID == -1 && !IsAutoSelectRoom()))
    return direct;
  const int radius = PaintSetting::Get().paintHitCheckRadius;
  const int reach = std::min(radius, int(radius / designWidth * Application::GetScreenSize().x));
  for (int d = ringStep; d <= reach; d += ringStep) {
    for (int i = -1; i <= 1; ++i) {
      for (int j = -1; j <= 1; ++j) {
        const PaintCheckResult near = CheckPaintPos(screenPos + Vec2{float(d * i), float(d * j)});
        if ((i != 0 || j != 0) && near.IsCorrect(true))
          return near;
      }
    }
  }
  for (int i = 0; i < randomTries; ++i) {
    const float dx = Random::Range(-reach, reach + 1), dy = Random::Range(-reach, reach + 1);
    const PaintCheckResult near = CheckPaintPos(screenPos + Vec2{dx, dy});
    if (near.IsCorrect(true))
      return near;
  }
  return direct;
}

PaintCheckResult PaintController::CheckPaintPos(Vec2 screenPos) const
{
  const Vec2 screen = Application::GetScreenSize();
  const Camera* const camera = Camera::Main();
  if (!m_data || !camera || screenPos.x < 0 || screenPos.y < 0 || screenPos.x > screen.x ||
      screenPos.y > screen.y)
    return {};
  const Vec2 local(GetObject().GetToWorld().Inverse() * ScreenPosToWorldPos(screenPos));
  const Vec2 share = local / m_rendererSize + Vec2{0.5f, 0.5f};
  if (share.x < 0 || share.y < 0 || share.x > 1 || share.y > 1)
    return {};
  return CheckPaintRoom(int(share.x * m_data->GetWidth()), int(share.y * m_data->GetHeight()));
}

PaintCheckResult PaintController::CheckPaintRoom(int gx, int gy) const
{
  Room* room = m_data->FindRoomAt(gx, gy);
  if (room && room->groupID == -1)
    room = nullptr;  // rooms without a colour are never painted
  if (m_selectedGroupID == -1 && !IsAutoSelectRoom())
    return {room, gx, gy, CheckResult::NoSelectedGroup};
  if (!room)
    return {nullptr, gx, gy, CheckResult::NotFindRoom};
  if (m_runtimeData->IsPainted(room->roomID))
    return {room, gx, gy, CheckResult::AlreadyPaint};
  const bool isMeant = IsAutoSelectRoom() || room->groupID == m_selectedGroupID;
  return {room, gx, gy, isMeant ? CheckResult::Success : CheckResult::WrongColor};
}

// Paints the rooms if the click was successful; otherwise only notifies listeners. A single room is recorded
// with the touched pixel, several rooms with their centres.
void PaintController::PaintRooms(const std::vector<Room*>& rooms, const PaintCheckResult& click,
                                 PaintOptions options)
{
  if (!m_data)
    return Log::Error("PaintController : PaintRoom(): can't paint room, because m_PaintTextureData is null!");
  if (click.result < CheckResult::AlreadyPaint) {
    using FailedType = PaintRoomHitFailedArgs::FailedType;
    static_assert(int(FailedType::NotFindRoom) + 1 == int(CheckResult::AlreadyPaint));
    return GameResponse::Paint::onPaintRoomHitFailed.Raise({FailedType(click.result)});
  }
  const PaintParamsInfo params{.triggeredWorldPos = GridPosToWorldPos(click.gx, click.gy),
                               .triggeredScreenPos = GridPosToScreenPos(click.gx, click.gy),
                               .isPaintAllGroup = m_paintMode != PaintMode::Normal};
  if (click.result != CheckResult::Success) {
    const auto result = click.result == CheckResult::AlreadyPaint ? PaintResultType::AlreadyPaint
                                                                  : PaintResultType::WrongColor;
    return m_runtimeData->OnPaintRoom(*click.room, result, params, options.callEvent);
  }

  if (options.tween) {
    m_fillAnimation->PlayPaintRooms(m_processor, rooms, click.gx, click.gy,
                                    {m_data->GetWidth(), m_data->GetHeight()});
  } else {
    for (const Room* room : rooms) {
      m_processor.PaintRoom(*room);
      m_fillAnimation->onFilled.Raise(room->roomID);
    }
  }
  const int picture = m_pictureNumber;
  const auto data = m_data;
  for (const Room* room : rooms) {
    const GridCoreData& grid = *data->gridData;
    if (options.record && rooms.size() == 1)
      m_steps.push_back({room->roomID, click.gx, click.gy});
    else if (options.record)
      m_steps.push_back({room->roomID, grid.GetGX(room->centerGrid), grid.GetGY(room->centerGrid)});
    if (options.checkRuntimeData)
      m_runtimeData->OnPaintRoom(*room, PaintResultType::Success, params, options.callEvent);
    if (picture != m_pictureNumber)  // a listener has closed the picture
      return;
  }
  CheckFinishPaint();
}

void PaintController::OnLongPress(const Vec2& screenPos)
{
  if (m_state != State::Ready)
    return;
  const PaintCheckResult pressed = CheckPaintPos(screenPos);
  if (pressed.room)
    GameResponse::Paint::onRoomLongPress.Raise(
        {pressed.room->roomID, pressed.room->groupID, m_runtimeData->IsPainted(pressed.room->roomID)});
}

void PaintController::OnAfterDragUpdate(const bool& dirty)
{
  if (dirty && m_state == State::Ready)
    GameResponse::Paint::onDragCtrlChanged.Raise({GetSide<IPaintDragCtrl>()->IsChangedByFocusTween()});
}

bool PaintController::IsAutoSelectRoom()
{
  const auto& record = PaintSetting::Get().record;
  return record && record->ClickPaintIsOpen;
}

void PaintController::SetAutoSelectRoom(bool autoSelect)
{
  if (const auto& record = PaintSetting::Get().record)
    record->ClickPaintIsOpen = autoSelect;
  if (autoSelect)
    HideHighlightRoomGroup();
}

std::vector<Room*> PaintController::GetRemainRoomsInGroup(int groupID) const
{
  std::vector<Room*> rooms;
  const RuntimeRoomGroup* const group = m_data ? m_runtimeData->GetRoomGroup(groupID) : nullptr;
  for (const RuntimeRoomPtr& remaining : group ? group->remainRooms : std::vector<RuntimeRoomPtr>()) {
    if (Room* const room = m_data->GetRoom(remaining->roomID))
      rooms.push_back(room);
  }
  return rooms;
}

static PaintCheckResult AtCentre(Room& room, const GridCoreData& grid)
{
  return {&room, grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid), CheckResult::Success};
}

bool PaintController::PaintRoomGroup(int groupID, bool playBucketEffect, Vec3 startWorldPos)
{
  const std::vector<Room*> rooms = GetRemainRoomsInGroup(groupID);
  if (m_state != State::Ready || rooms.empty())
    return false;
  PaintOptions options = byPlayer;
  options.tween = CanTween();
  struct NoAutoSave {
    NoAutoSave() { PaintAutoSaver::Enable = false; }
    ~NoAutoSave() { PaintAutoSaver::Enable = true; }
  } const noAutoSave;
  const auto paint = [this, options, picture = m_pictureNumber](const Room& target,
                                                                const std::vector<Room*>& batch) {
    if (picture == m_pictureNumber && m_state == State::Ready && !batch.empty())
      PaintRooms(batch, AtCentre(const_cast<Room&>(target), *m_data->gridData), options);
  };
  auto* const effect = playBucketEffect ? GetSide<IPaintBucketEffect>() : nullptr;
  if (effect)
    return effect->PlayEffect(rooms, startWorldPos, m_data->GetRoomGroup(groupID)->color, paint);
  paint(**std::ranges::max_element(rooms, {}, &Room::centerGridRadius), rooms);
  return true;
}

bool PaintController::PaintBiggestRoom(int groupID, bool animation)
{
  std::vector<Room*> rooms = GetRemainRoomsInGroup(groupID);
  if (m_state != State::Ready || rooms.empty())
    return false;
  std::ranges::stable_sort(rooms, std::greater(), &Room::gridCount);
  auto& used = *ExpiredList<int>::Instance();  // rooms that a flying wand is going to paint
  const auto free =
      std::ranges::find_if(rooms, [&](Room* room) { return !animation || !used.Contains(room->roomID); });
  Room& target = free == rooms.end() ? *rooms[0] : **free;
  const PaintCheckResult click = AtCentre(target, *m_data->gridData);
  const auto paint = [this, click, picture = m_pictureNumber] {
    if (picture != m_pictureNumber || m_state != State::Ready || m_runtimeData->IsPainted(click.room->roomID))
      return;
    PaintOptions options = byPlayer;
    options.tween = CanTween();
    PaintRooms({click.room}, click, options);
  };
  if (!animation) {
    paint();
  } else if (free != rooms.end()) {
    used.Add(target.roomID, wandMemory);
    if (auto* const effect = GetSide<IQuickPainterEffect>())
      effect->PlayEffect(GridPosToScreenPos(click.gx, click.gy), target.color, wandFlight);
    After(wandFlight, paint);
  }
  return true;
}

bool PaintController::CanFocusRoom() const
{
  const auto* const dragCtrl = GetSide<IPaintDragCtrl>();
  return m_state == State::Ready && dragCtrl && !dragCtrl->IsFocusTweening() && !dragCtrl->IsResetTweening();
}

bool PaintController::FocusRoom(const Room& room, std::function<void(bool)> onFinish)
{
  if (!CanFocusRoom()) {
    onFinish(false);
    return false;
  }
  const GridCoreData& grid = *m_data->gridData;
  GetSide<IPaintDragCtrl>()->TweenFocusWithFactor(
      GridPosToLocalPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid)),
      float(room.centerGridRadius),
      [this, onFinish, picture = m_pictureNumber] { onFinish(picture == m_pictureNumber); });
  return true;
}

void PaintController::ShowHighlightRoomGroup(int groupID, bool isNewGroup)
{
  if (m_state != State::Ready)
    return;
  bool wasHighlighted = false;
  if (isNewGroup) {
    m_processor.ShowHighlightRoomGroup(groupID);
    wasHighlighted = m_runtimeData->NoteHighlight(groupID);
  }
  using Blink = RoomGroupHighlightBlinkType;
  const Blink type = PaintSetting::Get().roomGroupHighlightBlinkType;
  if (type == Blink::EveryTime || (type == Blink::EveryTimeNotSame && isNewGroup) ||
      (type == Blink::Once && isNewGroup && !wasHighlighted))
    BlinkHighlight();
  GameResponse::Paint::onHighlightRoomGroupChanged.Raise(
      {groupID, HighlightRoomGroupChangedArgs::ChangeType::Show});
}

void PaintController::HideHighlightRoomGroup()
{
  if (!GetCurrentPaintTextureData())
    return;
  m_processor.HideHighlightRoomGroup();
  m_selectedGroupID = -1;
  GameResponse::Paint::onHighlightRoomGroupChanged.Raise(
      {-1, HighlightRoomGroupChangedArgs::ChangeType::Hide});
}

void PaintController::BlinkHighlight()
{
  m_blink.Kill();
  m_blink = Tween(0, 1, 0.28f,
                  [this](float share) { m_material->SetNumber("_HighlightBlinkFactor", std::round(share)); });
  m_blink.SetEase(Ease::Linear).SetLoops(3, true);
}

}  // namespace vessa
