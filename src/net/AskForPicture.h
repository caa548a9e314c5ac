#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "framework/events/NetLoad.h"

namespace vessa {

// Requests the record of a picture every 5 seconds until the server sends it, then calls onKnown. Visible
// elements start the routine with their Run(), which stops it when they are hidden or destroyed.
Routine AskForPicture(Ref<const Tracked> owner, std::string picName, MultiPicFromType fromType,
                      std::function<void()> onKnown);

}  // namespace vessa
