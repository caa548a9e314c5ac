#pragma once

#include <string_view>
#include <vector>

#include "engine/input/Touch.h"
#include "framework/Engine.h"

// Treats finger, pen and left mouse button as a single pointer. Two fingers at once never count as a press.
// All results are those of the current frame.
namespace vessa::CInput {

void Init();  // Starts reading the fingers in each frame. Functions that need this call Init() themselves.

Vec3 mousePosition();  // in pixels of the logical screen size; (0, 0) is the lower left corner
bool GetMouseButtonDown();
bool IsMouseButtonPressing();
// True in the frame in which the press ends, even if other fingers still touch the screen.
bool GetMouseButtonUp();
bool IsTouchOnUI();

bool anyKeyDown();
bool GetKeyDown(std::string_view key);  // true when the key goes down; key: "Escape" or "A" to "Z"
bool GetKey(std::string_view key);      // true while the key is held down
float GetAxis_Wheel();

// Returns the fingers on the screen, including those lifted in this frame and the two simulated fingers with
// which the mouse wheel zooms. Pen and mouse are left out.
const std::vector<Touch>& GetTouches();
int touchCount();
bool IsTouch(const Touch& touch);
bool IsTouchBegan(const Touch& touch, bool ignoreIfOnUI);
bool IsTouchMove(const Touch& touch);
bool IsTouchAvailable(const Touch& touch);  // true if the touch is neither lifted nor cancelled
bool IsTouchOnUI(const Touch& touch);

}  // namespace vessa::CInput
