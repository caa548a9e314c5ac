#pragma once

#include <string_view>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {

class SceneObject;

// What the player's hands do, as of this frame.
namespace Input {

// A touch that begins and ends between two frames is spread over two. A pause cancels all.
const std::vector<Touch>& GetTouches();
const Touch* FindTouch(int id);
double GetLastUse();  // when a touch or the wheel did something last, in game time
Vec2 GetMousePosition();
Vec2 GetWheel();                       // this frame's movement, in notches; up and right are positive
bool IsKeyDown(std::string_view key);  // pressed in this frame; names as "Escape", "A", "Left"
bool IsAnyKeyDown();
bool IsKeyHeld(std::string_view key);

// The topmost object that takes a touch here, or null; and all of them, from the top.
SceneObject* FindTouched(Vec2 screenPoint);
std::vector<SceneObject*> FindAllTouched(Vec2 screenPoint);

// Where a wheel pinches: it then drives two fingers around the pointer. Asked where nothing else lies under
// it; otherwise the wheel scrolls the area there.
void SetWheelPinches(bool (*pinchesAt)(Vec2 screenPoint));

}  // namespace Input
}  // namespace engine
