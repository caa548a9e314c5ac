#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// Who has just touched something goes on. What comes unasked would take his next touch, or stop his drag.
bool IsHandBusy();
// Another window is in front: the last touch was meant for what has gone, and holds nothing back.
void ForgetLastTouch();

// For all that comes when the player hesitates. Calls once this window has been on top for so many seconds on
// end, and the moment has lasted, if one is named: nothing comes below a dialog, and what waits for one to
// close waits anew. Nor does it come under the hand of somebody who goes on: his next touches would be lost.
//
//   m_guide = Run(AfterQuiet("Panel_PaintView", 10, [this] { ShowGuide(); }));
Routine AfterQuiet(std::string window, float seconds, std::function<void()> call,
                   std::function<bool()> isMoment = nullptr);

}  // namespace vessa
