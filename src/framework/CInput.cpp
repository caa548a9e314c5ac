#include "framework/CInput.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/base/Routine.h"
#include "engine/input/Input.h"
#include "engine/input/WheelPinch.h"

namespace vessa {

namespace {

// The fingers on the screen, updated once in each frame.
struct State {
  std::int64_t frame = -1;
  std::vector<Touch> touches;
  int m_clickTouchFingerId = -1;  // ID of the last finger that touched the screen alone
  Routine watch;
};
PerRun<State> state;

const State& Look()
{
  CInput::Init();
  if (std::exchange(state->frame, Clock::FrameNumber()) != Clock::FrameNumber()) {
    state->touches.clear();
    std::ranges::copy_if(Input::GetTouches(), std::back_inserter(state->touches),
                         [](const Touch& touch) { return touch.kind == TouchKind::Finger; });
    if (state->touches.size() == 1)
      state->m_clickTouchFingerId = state->touches[0].id;
  }
  return *state;
}

Routine LookInEachFrame()
{
  for (;;) {
    co_yield Frames{1};
    Look();
  }
}

bool IsEnded(const Touch& touch)
{
  return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
}

// Returns whether the pen or the mouse fulfils the condition.
template <class Condition>
bool IsOtherPointer(Condition condition)
{
  return std::ranges::any_of(Input::GetTouches(), [&](const Touch& touch) {
    return touch.kind != TouchKind::Finger && condition(touch);
  });
}

bool HasJustBegun(const Touch& touch)
{
  return touch.phase == TouchPhase::Began;
}

bool IsAcceptedKey(std::string_view key)
{
  return key == "Escape" || (key.size() == 1 && key[0] >= 'A' && key[0] <= 'Z');
}

}  // namespace

void CInput::Init()
{
  if (state->watch.IsDone())
    state->watch = LookInEachFrame().Start();
}

// A pressing finger or pen reports its own position, even if the mouse has moved since. The two simulated
// fingers with which the mouse wheel zooms are skipped.
Vec3 CInput::mousePosition()
{
  for (const TouchKind kind : {TouchKind::Finger, TouchKind::Pen, TouchKind::Mouse}) {
    for (const Touch& touch : Input::GetTouches()) {
      if (touch.kind == kind && !WheelPinch::IsOwn(touch))
        return touch.position;
    }
  }
  return Input::GetMousePosition();
}

bool CInput::GetMouseButtonDown()
{
  return (touchCount() == 1 && HasJustBegun(GetTouches()[0])) || IsOtherPointer(HasJustBegun);
}

bool CInput::IsMouseButtonPressing()
{
  return touchCount() == 1 || IsOtherPointer(IsTouchAvailable);
}

bool CInput::GetMouseButtonUp()
{
  const State& now = Look();
  return std::ranges::any_of(
             now.touches, [&](const Touch& t) { return t.id == now.m_clickTouchFingerId && IsEnded(t); }) ||
         IsOtherPointer(IsEnded);
}

bool CInput::IsTouchOnUI()
{
  return Input::FindTouched(Vec2(mousePosition())) != nullptr;
}

bool CInput::anyKeyDown()
{
  return Input::IsAnyKeyDown();
}

bool CInput::GetKeyDown(std::string_view key)
{
  return IsAcceptedKey(key) && Input::IsKeyDown(key);
}

bool CInput::GetKey(std::string_view key)
{
  return IsAcceptedKey(key) && Input::IsKeyHeld(key);
}

float CInput::GetAxis_Wheel()
{
  constexpr float unitsPerNotch = 120;
  return Input::GetWheel().y * unitsPerNotch / 200;
}

const std::vector<Touch>& CInput::GetTouches()
{
  return Look().touches;
}

int CInput::touchCount()
{
  return int(GetTouches().size());
}

bool CInput::IsTouch(const Touch& touch)
{
  return std::ranges::find(GetTouches(), touch.id, &Touch::id) != GetTouches().end();
}

bool CInput::IsTouchBegan(const Touch& touch, bool ignoreIfOnUI)
{
  return HasJustBegun(touch) && !(ignoreIfOnUI && IsTouchOnUI(touch));
}

bool CInput::IsTouchMove(const Touch& touch)
{
  return touch.phase == TouchPhase::Moved;
}

bool CInput::IsTouchAvailable(const Touch& touch)
{
  return !IsEnded(touch);
}

// The simulated fingers with which the mouse wheel zooms never count as on the UI. They lie on both sides of
// the pointer, so they may be above a widget although the pointer isn't.
bool CInput::IsTouchOnUI(const Touch& touch)
{
  return !WheelPinch::IsOwn(touch) && Input::FindTouched(touch.position) != nullptr;
}

}  // namespace vessa
