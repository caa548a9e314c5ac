#pragma once

#include <string_view>
#include <vector>

#include "engine/Event.h"
#include "engine/Touch.h"

namespace engine {

class SceneObject;

// What the player's hands do, as of this frame.
namespace Input {

const std::vector<Touch>& GetTouches();
const Touch* FindTouch(int id);
Vec2 GetMousePosition();
Vec2 GetWheel();                       // this frame's movement, in notches; up and right are positive
bool IsKeyDown(std::string_view key);  // pressed in this frame; names as "Escape", "A", "Left"
bool IsAnyKeyDown();
bool IsKeyHeld(std::string_view key);

// The topmost object that takes a touch here, or null; and all of them, from the top.
SceneObject* FindTouched(Vec2 screenPoint);
std::vector<SceneObject*> FindAllTouched(Vec2 screenPoint);

// Where a wheel pinches instead of scrolling: it then drives a second finger around the pointer. Asked when
// nothing that scrolls lies under the pointer.
void SetWheelPinches(bool (*pinchesAt)(Vec2 screenPoint));

}  // namespace Input
}  // namespace engine
