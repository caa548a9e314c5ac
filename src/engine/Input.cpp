#include "engine/Input.h"

#include <algorithm>

#include "engine/Application.h"
#include "engine/Frame.h"
#include "engine/InputQueue.h"

namespace engine {

namespace {

struct State {
  std::vector<Touch> touches;
  Vec2 mouse;
  Vec2 wheel;
  std::vector<std::string> pressedKeys;  // in this frame
  std::vector<std::string> heldKeys;
};
PerRun<State> state;

}  // namespace

void frame::ReadInput() {}

const std::vector<Touch>& Input::GetTouches()
{
  return state->touches;
}

const Touch* Input::FindTouch(int id)
{
  const auto found = std::ranges::find(state->touches, id, &Touch::id);
  return found == state->touches.end() ? nullptr : &*found;
}

Vec2 Input::GetMousePosition()
{
  return state->mouse;
}

Vec2 Input::GetWheel()
{
  return state->wheel;
}

bool Input::IsKeyDown(std::string_view key)
{
  return std::ranges::find(state->pressedKeys, key) != state->pressedKeys.end();
}

bool Input::IsAnyKeyDown()
{
  return !state->pressedKeys.empty();
}

bool Input::IsKeyHeld(std::string_view key)
{
  return std::ranges::find(state->heldKeys, key) != state->heldKeys.end();
}

void Input::SetWheelPinches(bool (*)(Vec2)) {}

}  // namespace engine
