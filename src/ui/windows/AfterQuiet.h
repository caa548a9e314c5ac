#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Whether the player has touched the screen or turned the mouse wheel within the last second. Something that
// opened by itself now would catch his next touch or interrupt his drag.
bool IsHandBusy();
// Makes IsHandBusy() ignore the last touch. Called when the top window may have changed, because that touch
// was meant for the previous one.
void ForgetLastTouch();

// Calls a function when the player hesitates: the window must have been on top for this number of seconds
// without a break, and isMoment, if given, must have been true all the time. A dialog over the window starts
// the wait anew. While the player is touching the screen, the call is delayed, so that no touch is lost.
//
//   m_guide = Run(AfterQuiet("Panel_PaintView", 10, [this] { ShowGuide(); }));
Routine AfterQuiet(std::string window, float seconds, std::function<void()> call,
                   std::function<bool()> isMoment = nullptr);

}  // namespace vessa
