#pragma once

#include <string_view>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {

class SceneObject;

// State of touches, mouse, wheel and keys in the current frame.
namespace Input {

// Includes touches that ended in this frame. A touch that begins and ends between two frames appears in the
// next two frames. Pausing the game cancels all touches.
const std::vector<Touch>& GetTouches();
const Touch* FindTouch(int id);
double GetLastUse();  // game time of the last touch or wheel movement, in seconds
Vec2 GetMousePosition();
Vec2 GetWheel();  // wheel movement in this frame, in notches; up and right are positive
// True if the key went down in this frame; names such as "Escape", "A", "Left".
bool IsKeyDown(std::string_view key);
bool IsAnyKeyDown();
bool IsKeyHeld(std::string_view key);

// FindTouched() returns the topmost object that takes touches at this point, or null. FindAllTouched()
// returns all such objects, topmost first.
SceneObject* FindTouched(Vec2 screenPoint);
std::vector<SceneObject*> FindAllTouched(Vec2 screenPoint);

// Sets where the mouse wheel zooms instead of scrolling. The callback is called if no object lies under the
// pointer, and returns true to simulate a two-finger pinch around the pointer.
void SetWheelPinches(bool (*pinchesAt)(Vec2 screenPoint));

}  // namespace Input
}  // namespace engine
