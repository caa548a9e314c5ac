#pragma once

#include <string_view>
#include <vector>

#include "engine/input/Touch.h"
#include "framework/Engine.h"

// One pointer, whatever the device has: the only finger, else the tip of the pen, else the left mouse button.
// Two fingers never press. All answers are those of the present frame.
namespace vessa::CInput {

void Init();  // from now on, and from the first question on, a press is noticed even when nobody asks for it

Vec3 mousePosition();  // in pixels of the logical size, from the lower left corner
bool GetMouseButtonDown();
bool IsMouseButtonPressing();
bool GetMouseButtonUp();  // also when the finger that pressed is lifted before others
bool IsTouchOnUI();

bool anyKeyDown();
bool GetKeyDown(std::string_view key);  // "Escape" and "A" to "Z"
bool GetKey(std::string_view key);      // held
float GetAxis_Wheel();

// The fingers, with those that were lifted in this frame.
const std::vector<Touch>& GetTouches();
int touchCount();
bool IsTouch(const Touch& touch);
bool IsTouchBegan(const Touch& touch, bool ignoreIfOnUI);
bool IsTouchMove(const Touch& touch);
bool IsTouchAvailable(const Touch& touch);  // neither lifted nor cancelled
bool IsTouchOnUI(const Touch& touch);

}  // namespace vessa::CInput
