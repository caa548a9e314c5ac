#include "paintview/PaintHint.h"

#include "data/DataHelper.h"
#include "engine/scene/Camera.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintHint::OnCreated()
{
  Subscribe(UIBridge::onClickHelpGame, &PaintHint::OnClickHelpGame);
  Subscribe(UIBridge::onUseBucket, &PaintHint::OnUseBucket);
  Subscribe(GameResponse::Paint::onPaintInitFinish, &PaintHint::OnPaintInitFinish);
  Subscribe(GameResponse::Paint::onSelectedRoomGroup, &PaintHint::OnSelectedRoomGroup);
  Subscribe(GameResponse::Paint::onPaintRoom, &PaintHint::OnPaintRoom);
  Subscribe(GameResponse::Paint::onDragCtrlChanged, &PaintHint::OnDragCtrlChanged);
}

PaintController& PaintHint::GetController() const
{
  return *GetObject().Get<PaintController>();
}

PaintHintAvailableState PaintHint::GetCanHintState() const
{
  using enum PaintHintAvailableState;
  if (!GetController().CanFocusRoom())
    return CannotHint;
  return m_lastHintRoomID == -1 ? CanHint : AlreadyHint;
}

bool PaintHint::CanHint(int groupID) const
{
  return GetController().CanFocusRoom() && FindHintRoom(groupID);
}

static bool IsOnScreen(const PaintController& controller, const GridCoreData& grid, const Room& room)
{
  const Camera* const camera = Camera::Main();
  if (!camera)
    return false;
  const Vec2 place = camera->WorldToViewport(
      controller.GridPosToWorldPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid)));
  return place.x >= 0 && place.x <= 1 && place.y >= 0 && place.y <= 1;
}

Room* PaintHint::FindHintRoom(int groupID) const
{
  const PaintController& controller = GetController();
  const PaintTextureData* const data = controller.GetCurrentPaintTextureData();
  Room* best = nullptr;
  bool isBestOnScreen = false;
  for (Room* const room : data ? controller.GetRemainRoomsInGroup(groupID) : std::vector<Room*>()) {
    const bool isOnScreen = IsOnScreen(controller, *data->gridData, *room);
    const bool isBetter =
        isOnScreen == isBestOnScreen ? !best || room->gridCount < best->gridCount : isOnScreen;
    if (isBetter) {
      best = room;
      isBestOnScreen = isOnScreen;
    }
  }
  return best;
}

void PaintHint::OnClickHelpGame(const ClickHelpGameArgs& args)
{
  const Room* const room = FindHintRoom(args.groupId);
  if (!room || !GetController().CanFocusRoom())
    return;
  m_lastHintRoomID = room->roomID;
  const auto onFocused = [this, roomID = room->roomID, onFinish = args.onHintFinish](bool success) {
    if (success)
      PlayEffect(roomID);
    if (onFinish)
      onFinish({success});
  };
  if (!GetController().FocusRoom(*room, onFocused))
    return;
  ++m_usedHintCount;
  using enum PaintHintArgs::HintResult;
  GameResponse::Paint::onPaintHint.Raise(
      {.roomID = room->roomID,
       .groupID = args.groupId,
       .result = args.isPaidByVideo ? HintSuccess_WatchAdSuccess : HintSuccess_Free});
}

void PaintHint::PlayHintEffectOnLastHintRoom()
{
  if (m_lastHintRoomID != -1)
    PlayEffect(m_lastHintRoomID);
}

void PaintHint::PlayEffect(int roomID)
{
  if (auto* const numbers = GetController().GetSide<INumberController>())
    numbers->PlayHintEffect(roomID);
}

void PaintHint::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  Forget();
  const MyPictureInfo* const picture = DataHelper::GetMyPic(args.picNameID);
  m_usedHintCount = picture ? picture->totalUsedHintCount : 0;
  m_usedBucketCount = picture ? picture->totalUsedBucketCount : 0;
}

void PaintHint::OnUseBucket()
{
  ++m_usedBucketCount;
}

void PaintHint::OnSelectedRoomGroup(const SelectedRoomGroupArgs& args)
{
  if (args.isNewGroup && args.type == SelectedRoomGroupArgs::TriggerType::Manual)
    Forget();
}

void PaintHint::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result == PaintResultType::Success)
    Forget();
}

void PaintHint::OnDragCtrlChanged(const DragCtrlChangedArgs& args)
{
  if (!args.isChangedByFocusTween)
    Forget();
}

}  // namespace vessa
