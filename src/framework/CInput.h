#pragma once

#include <string_view>
#include <vector>

#include "engine/input/Touch.h"
#include "framework/Engine.h"

// Treats finger, pen and mouse as a single pointer: the finger if exactly one touches the screen, else the
// pen, else the left mouse button. Two fingers never count as a press. All results are those of the current
// frame.
namespace vessa::CInput {

void Init();  // Starts watching the input in each frame. The first query of this namespace does the same.

Vec3 mousePosition();  // in pixels of the logical screen size; (0, 0) is the lower left corner
bool GetMouseButtonDown();
bool IsMouseButtonPressing();
// True also if the finger that pressed is lifted while other fingers still touch the screen.
bool GetMouseButtonUp();
bool IsTouchOnUI();

bool anyKeyDown();
bool GetKeyDown(std::string_view key);  // Accepts "Escape" and "A" to "Z".
bool GetKey(std::string_view key);      // true while the key is held down
float GetAxis_Wheel();

// Returns the fingers on the screen, including those lifted in this frame. Pen and mouse are left out.
const std::vector<Touch>& GetTouches();
int touchCount();
bool IsTouch(const Touch& touch);
bool IsTouchBegan(const Touch& touch, bool ignoreIfOnUI);
bool IsTouchMove(const Touch& touch);
bool IsTouchAvailable(const Touch& touch);  // true if the touch is neither lifted nor cancelled
bool IsTouchOnUI(const Touch& touch);

}  // namespace vessa::CInput
