#include "paintview/NewUserGuides.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Group.h"
#include "framework/Ask.h"
#include "framework/CInput.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paintview/BlockPanel.h"
#include "paintview/HintTool.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintViewHost.h"

namespace vessa {

void NewUserBaseGuide::OnEnter(std::function<void()> onFinish)
{
  Group& group = GetObject().GetOrAdd<Group>();
  group.SetAlpha(0);
  m_handRoot->SetActive(false);
  GetObject().SetActive(true);
  m_hasBegun = true;
  Begin();
  m_fade.Kill();
  m_fade = Tween().Append(FadeTo(group, 1, 0.3f)).OnComplete([this, onFinish = std::move(onFinish)] {
    if (ShowsHandAtOnce())
      m_handRoot->SetActive(true);
    onFinish();
  });
}

void NewUserBaseGuide::OnExit(std::function<void()> onFinish)
{
  Leave();
  m_handRoot->SetActive(false);
  m_fade.Kill();
  m_fade = Tween()
               .Append(FadeTo(GetObject().GetOrAdd<Group>(), 0, 0.3f))
               .OnComplete([this, onFinish = std::move(onFinish)] {
                 GetObject().SetActive(false);
                 onFinish();
               });
}

void NewUserBaseGuide::Leave()
{
  EndShowing();
  if (std::exchange(m_hasBegun, false))
    End();
}

void NewUserBaseGuide::OnFrame()
{
  if (m_hasBegun && IsDone() && onGuideFinish)
    onGuideFinish(index);
}

static PaintDragCtrl* GetDragCtrl()
{
  return Ask<PaintController>(
      [](PaintController& controller) { return controller.GetSide<PaintDragCtrl>(); });
}

void NewUserGuide1::Begin()
{
  const PaintViewHost* const view = PaintViewHost::Instance();
  if (!view)
    return;
  const float bottom = view->GetBlockPanelBottomDistance(), height = view->GetBlockPanelHeight();
  m_bottom->SetHeight(bottom);
  m_top->SetHeight(GetObject().GetRect().height - view->GetBottomPanelHeight());
  // Uses the final height of the palette, which may still be sliding in.
  if (const BlockItem* const item = view->GetUnFinishBlockItem(2)) {
    const auto corners = item->GetObject().GetWorldCorners();
    const Vec3 colour = GetObject().GetToWorld().Inverse() * ((corners[0] + corners[2]) * 0.5f);
    GetHand().SetPosition({colour.x, GetObject().GetRect().y + bottom + height / 2});
  }
}

bool NewUserGuide1::IsDone() const
{
  const PaintController* const controller = PaintController::InstanceNotAutoCreate();
  return controller && controller->GetCurrentSelectedGroupID() != -1;
}

void NewUserGuide2::Begin()
{
  m_roomID = -1;
  m_isSkipped = false;
  m_shadow->isReady = false;
  m_shadow->SetCircle({}, 4 * GetObject().GetRect().width);
  m_circleBorder->SetActive(false);
  m_tip->SetActive(false);
  m_showing = ShowRoom();
  m_showing.Start(this);
}

void NewUserGuide2::End()
{
  m_showing.Stop();
  if (PaintController* const controller = PaintController::InstanceNotAutoCreate())
    controller->UnlockPaintRoom();
  if (PaintDragCtrl* const drag = GetDragCtrl()) {
    drag->SetDragEnable(true);
    drag->SetLongPressEnable(true);
  }
}

// Returns the largest unpainted room of the colour, if possible one that is on the screen.
static Room* FindPaintGuideRoom(const PaintController& controller, int groupID)
{
  std::vector<Room*> rooms = controller.GetRemainRoomsInGroup(groupID);
  const auto isHidden = [&](const Room* room) {
    return !Rect{0, 0, Application::GetScreenSize().x, Application::GetScreenSize().y}.Contains(
        controller.RoomToScreenPos(*room));
  };
  if (!std::ranges::all_of(rooms, isHidden))
    std::erase_if(rooms, isHidden);
  const auto largest = std::ranges::max_element(rooms, {}, &Room::gridCount);
  return largest == rooms.end() ? nullptr : *largest;
}

Routine NewUserGuide2::ShowRoom()
{
  PaintController* const controller = PaintController::InstanceNotAutoCreate();
  const PaintViewHost* const view = PaintViewHost::Instance();
  const BlockItem* const item = view ? view->GetCurSelBlockItem() : nullptr;
  const Room* const room = item && controller ? FindPaintGuideRoom(*controller, item->GetGroupID()) : nullptr;
  co_yield Frames{1};  // lets Begin() and its caller return first
  if (!room) {
    Skip();
    co_return;
  }
  co_yield Until{[&controller] { return controller->CanFocusRoom(); }};
  controller->FocusRoom(*room, [self = Ref(this), room](bool hasArrived) {
    if (self && self->isShown())
      hasArrived ? self->ShowSpot(*room) : self->Skip();
  });
}

void NewUserGuide2::Skip()
{
  Log::Error("新手引导第2步发生错误，直接跳过");
  m_isSkipped = true;
}

void NewUserGuide2::ShowSpot(const Room& room)
{
  PaintController& controller = *PaintController::Instance();
  m_roomID = room.roomID;
  controller.LockPaintRoom(room.roomID);
  if (PaintDragCtrl* const drag = GetDragCtrl()) {
    drag->SetDragEnable(false);
    drag->SetLongPressEnable(false);
  }
  const Vec2 spot =
      GetObject().GetAbove<Canvas>()->ScreenToLocal(controller.RoomToScreenPos(room), GetObject());
  m_shadow->isReady = true;
  m_shadow->SetCircle(spot, m_circleBorder->GetRect().width / 2);
  m_circleBorder->SetPosition(spot);
  m_tip->SetPosition({0, spot.y + 400});
  GetHand().SetPosition(spot);
  for (SceneObject* const object : {m_circleBorder.Get(), m_tip.Get(), &GetHand()})
    object->SetActive(true);
}

bool NewUserGuide2::IsDone() const
{
  const PaintController* const controller = PaintController::InstanceNotAutoCreate();
  const auto painting = controller ? controller->GetCurrentRuntimeData() : nullptr;
  return m_isSkipped || (m_roomID != -1 && painting && painting->IsPainted(m_roomID));
}

void NewUserGuide3::Begin()
{
  m_tipText->SetText(usesMouse ? "Turn the mouse wheel to see the whole picture"
                               : "Move two fingers together to see the whole picture");
  m_pinch->SetActive(!usesMouse);
  m_wheel->SetActive(usesMouse);
  m_top->SetHeight(200);
  if (const PaintViewHost* const view = PaintViewHost::Instance())
    m_bottom->SetHeight(view->GetBottomPanelHeight());
  if (PaintController* const controller = PaintController::InstanceNotAutoCreate())
    controller->SetPaintEnable(false);
  const PaintDragCtrl* const drag = GetDragCtrl();
  m_scale = drag ? drag->GetScale() : 1;
  m_beginTime = Clock::GameTime();
  m_hasZoomed = drag && drag->IsZoomedOut();
  SubscribeWhileShown(GameResponse::Paint::onZoomChanged, &NewUserGuide3::OnZoomChanged);
}

// Shows the whole picture, as the step's text promises, even if the player has zoomed in.
void NewUserGuide3::End()
{
  PaintController* const controller = PaintController::InstanceNotAutoCreate();
  if (!controller)
    return;
  controller->SetPaintEnable(true);
  if (m_hasZoomed)
    UIBridge::onClickResetEvent.Raise({});
}

// The step is done when the zoom has changed by 0.2 or is at its smallest.
void NewUserGuide3::OnZoomChanged(const ZoomChangedArgs& args)
{
  m_hasZoomed |= std::abs(args.curSize - m_scale) >= 0.2f - 1e-4f || GetDragCtrl()->IsZoomedOut();
}

// Turning the wheel also counts over the dark bars, where it doesn't zoom the picture.
void NewUserGuide3::OnFrame()
{
  m_hasZoomed |= CInput::GetAxis_Wheel() != 0 && CInput::touchCount() == 0;
  // After some seconds a click is enough, for players who have no wheel and can't scroll with two fingers.
  constexpr double clickDelay = 6;
  m_hasZoomed |= usesMouse && CInput::GetMouseButtonUp() && Clock::GameTime() - m_beginTime > clickDelay;
  NewUserBaseGuide::OnFrame();
}

// Waits until all fingers are lifted, so that a pinch isn't cut short.
bool NewUserGuide3::IsDone() const
{
  return m_hasZoomed && CInput::touchCount() == 0;
}

void NewUserGuide4::Begin()
{
  const SceneObject* const tool = Application::Current()->Find("Panel_PaintView/hintTool");
  m_hintTool = tool && tool->IsActiveInTree() ? tool->Get<HintTool>() : nullptr;
  m_isPressed = false;
  if (!m_hintTool)
    return;
  m_hintTool->SetNewUserMode(true);
  SubscribeWhileShown(m_hintTool->GetButton().onClick, &NewUserGuide4::OnClickHint);
  const auto corners = tool->GetWorldCorners();
  const Vec2 spot(GetObject().GetToWorld().Inverse() * ((corners[0] + corners[2]) * 0.5f));
  m_shadow->isReady = true;
  m_shadow->SetCircle(spot, m_radius);
  m_circleBorder->SetPosition(spot);
  GetHand().SetPosition(spot);
}

void NewUserGuide4::End()
{
  if (!m_hintTool)
    return;
  m_hintTool->SetNewUserMode(false);
  m_hintTool = nullptr;
}

}  // namespace vessa
