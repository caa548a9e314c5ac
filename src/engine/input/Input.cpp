#include "engine/input/Input.h"

#include <algorithm>
#include <limits>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/input/InputQueue.h"
#include "engine/input/Pointers.h"
#include "engine/input/WheelPinch.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/TextField.h"

namespace engine {

namespace {

using InputEvent = inputqueue::Event;

bool IsOver(const Touch& touch)
{
  return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
}

// Whether the event belongs to a finger or the mouse. Events of the same pointer must stay in order.
bool IsPointer(const InputEvent& event)
{
  return event.kind == InputEvent::Kind::Touch || event.kind == InputEvent::Kind::MouseMove;
}

// Returns whether the wheel can scroll this area. If it can't, for example because the area is at its end,
// the wheel scrolls an area around it.
bool CanTurn(const ScrollArea& area, Vec2 notches)
{
  const bool isSideways = area.m_horizontal && !area.m_vertical;
  const Vec2 way =
      isSideways ? Vec2{notches.x - notches.y, 0} : Vec2{area.m_horizontal ? notches.x : 0, notches.y};
  const Vec2 position = area.GetNormalizedPosition();
  constexpr float rest = 0.001f;
  const auto canMove = [](float position, float way) {
    return way > 0 ? position < 1 - rest : way < 0 && position > rest;
  };
  return area.CanMove() && (canMove(position.x, way.x) || canMove(position.y, way.y));
}

// Turns the events of the input queue into the touches, keys and wheel movement of each frame.
class InputState : public Tracked {
public:
  InputState() { Application::onPause.Subscribe(this, &InputState::OnPause); }

  void ReadFrame();

  std::vector<Touch> touches;  // the simulated touches of m_wheelPinch come last
  Vec2 mouse;
  Vec2 wheel;
  double lastUse = std::numeric_limits<double>::lowest();
  std::vector<std::string> pressedKeys;  // keys that went down in this frame
  std::vector<std::string> heldKeys;
  bool (*pinchesAt)(Vec2) = nullptr;

private:
  void OnPause(bool paused)
  {
    m_losesTouches |= paused;
    heldKeys.clear();  // the release of a key during the pause isn't noticed
  }
  void AgeTouches();
  bool Read(const InputEvent& event);
  bool ReadTouch(const InputEvent& event);
  void ReadKey(const InputEvent& event);
  bool Type(const InputEvent& event);
  Vec2 WithoutDrift(Vec2 notches);
  void TurnWheel(const InputEvent& event);

  std::vector<InputEvent> m_waiting;  // events postponed to the next frame
  Pointers m_pointers;
  WheelPinch m_wheelPinch;
  double m_verticalWheelTime = -1;  // real time of the last vertical wheel step
  bool m_mouseMoved = false;
  bool m_losesTouches = false;
};
PerRun<InputState> inputState;

void InputState::ReadFrame()
{
  wheel = {};
  m_mouseMoved = false;
  pressedKeys.clear();
  AgeTouches();
  auto events = std::exchange(m_waiting, {});
  std::ranges::move(inputqueue::Take(), std::back_inserter(events));
  for (InputEvent& event : events) {
    const auto isSame = [&](const InputEvent& e) { return IsPointer(event) && e.touchId == event.touchId; };
    if (std::ranges::any_of(m_waiting, isSame) || !Read(event))
      m_waiting.push_back(std::move(event));
  }
  const std::size_t count = touches.size();
  m_wheelPinch.Step(Clock::RealFrameTime(), touches);
  if (!touches.empty() || wheel != Vec2())
    lastUse = Clock::GameTime();
  for (std::size_t i = 0; i < count; ++i)
    m_pointers.Handle(touches[i]);
  if (m_mouseMoved)
    m_pointers.MoveMouse(mouse);
}

void InputState::AgeTouches()
{
  std::erase_if(touches, IsOver);
  std::erase_if(touches, [](const Touch& touch) { return WheelPinch::IsOwn(touch); });
  for (Touch& touch : touches) {
    touch.phase = m_losesTouches ? TouchPhase::Cancelled : TouchPhase::Stationary;
    touch.delta = {};
  }
  m_losesTouches = false;
}

// Returns false if the event must wait for the next frame.
bool InputState::Read(const InputEvent& event)
{
  switch (event.kind) {
    case InputEvent::Kind::Touch:
      return ReadTouch(event);
    case InputEvent::Kind::Wheel:
      TurnWheel(event);
      break;
    case InputEvent::Kind::MouseMove:
      mouse = event.position;
      m_mouseMoved = true;
      break;
    default:
      if (!Type(event))
        ReadKey(event);
  }
  return true;
}

// Sends the event to the text field that is being edited. Returns true if the event needs no further
// handling.
bool InputState::Type(const InputEvent& event)
{
  TextField* const field = TextField::GetEdited();
  bool takes = event.kind == InputEvent::Kind::Text || event.kind == InputEvent::Kind::UnfinishedText;
  Log::Guard("Error in a text field while typing", [&] {
    if (!field)
      return;
    if (event.kind == InputEvent::Kind::Text)
      field->TakeText(event.text);
    else if (event.kind == InputEvent::Kind::UnfinishedText)
      field->TakeUnfinishedText(event.text);
    else if (event.kind == InputEvent::Kind::KeyDown)
      takes = field->TakeKey(event.key);
  });
  return takes;
}

// Gives each touch only one phase per frame, so that no frame misses the beginning or end of a short tap.
// Returns false if the event must wait for the next frame.
bool InputState::ReadTouch(const InputEvent& event)
{
  const auto touch = std::ranges::find(touches, event.touchId, &Touch::id);
  if (event.touchKind == TouchKind::Mouse)
    mouse = event.position;
  if (touch == touches.end()) {
    if (event.phase == TouchPhase::Began)
      touches.push_back({.id = event.touchId, .kind = event.touchKind, .position = event.position});
    return true;
  }
  if (touch->phase == TouchPhase::Began || IsOver(*touch))
    return event.phase != TouchPhase::Began && IsOver(*touch);
  touch->delta += event.position - touch->position;
  touch->position = event.position;
  touch->phase = event.phase == TouchPhase::Began ? TouchPhase::Cancelled : event.phase;
  return event.phase != TouchPhase::Began;  // a second Began means that the end of this touch was lost
}

void InputState::ReadKey(const InputEvent& event)
{
  const bool isHeld = std::ranges::find(heldKeys, event.key) != heldKeys.end();
  if (event.kind == InputEvent::Kind::KeyUp) {
    std::erase(heldKeys, event.key);
  } else if (!isHeld) {
    heldKeys.push_back(event.key);
    pressedKeys.push_back(event.key);
  }
}

// Returns only the vertical or only the horizontal part of a wheel step, since two fingers on a touchpad
// never move quite straight. Horizontal movement shortly after a vertical step is ignored.
Vec2 InputState::WithoutDrift(Vec2 notches)
{
  constexpr double driftTime = 0.4;  // seconds after a vertical step in which horizontal movement is ignored
  const double now = Clock::RealTime();
  if (std::abs(notches.x) > std::abs(notches.y) && now - m_verticalWheelTime >= driftTime)
    return {notches.x, 0};
  if (notches.y != 0)
    m_verticalWheelTime = now;
  return {0, notches.y};
}

void InputState::TurnWheel(const InputEvent& event)
{
  wheel += event.notches;
  mouse = event.position;
  const Vec2 notches = WithoutDrift(event.notches);
  if (notches == Vec2())
    return;
  // If the pointer is beside the game (in a wide window), the wheel scrolls the list in the middle or zooms
  // around the middle.
  const Vec2 middle = Application::GetScreenSize() / 2;
  const bool isBeside = event.position.x < 0 || event.position.x > 2 * middle.x;
  SceneObject* const touched =
      Input::FindTouched(isBeside ? Vec2(middle.x, event.position.y) : event.position);
  const Vec2 pinched = isBeside ? middle : event.position;
  if (!touched && pinchesAt && pinchesAt(pinched))
    return m_wheelPinch.Turn(pinched, notches.y);
  ScrollArea* area = touched ? touched->GetAbove<ScrollArea>() : nullptr;
  // The vertical wheel must not turn the horizontal pages that contain a vertical list, neither at the list's
  // end nor if the list is too short to scroll.
  bool isInList = false;
  const auto takes = [&] {
    const bool isUpright = area->m_vertical || notches.x != 0;
    return CanTurn(*area, notches) && (isUpright || !isInList);
  };
  while (area && !takes()) {
    isInList |= area->m_vertical;
    area = area->GetObject().GetParent()->GetAbove<ScrollArea>();
  }
  if (area)
    area->OnWheel(notches);
  else if (TakesWheel* const taker = touched ? touched->GetAbove<TakesWheel>() : nullptr)
    taker->OnWheel(notches);
}

}  // namespace

void frame::ReadInput()
{
  inputState->ReadFrame();
  if (Input::IsKeyDown("Escape"))
    Log::Guard("Error while handling the back key", [] { Application::onBackKey.Raise(); });
}

const std::vector<Touch>& Input::GetTouches()
{
  return inputState->touches;
}

const Touch* Input::FindTouch(int id)
{
  const auto found = std::ranges::find(inputState->touches, id, &Touch::id);
  return found == inputState->touches.end() ? nullptr : &*found;
}

double Input::GetLastUse()
{
  return inputState->lastUse;
}

Vec2 Input::GetMousePosition()
{
  return inputState->mouse;
}

Vec2 Input::GetWheel()
{
  return inputState->wheel;
}

bool Input::IsKeyDown(std::string_view key)
{
  return std::ranges::find(inputState->pressedKeys, key) != inputState->pressedKeys.end();
}

bool Input::IsAnyKeyDown()
{
  return !inputState->pressedKeys.empty();
}

bool Input::IsKeyHeld(std::string_view key)
{
  return std::ranges::find(inputState->heldKeys, key) != inputState->heldKeys.end();
}

void Input::SetWheelPinches(bool (*pinchesAt)(Vec2))
{
  inputState->pinchesAt = pinchesAt;
}

}  // namespace engine
