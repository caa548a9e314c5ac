#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "framework/events/NetLoad.h"

namespace vessa {

// Asks the server for the record of a picture, every 5 seconds until there is one. For what is in view, with
// its Run.
Routine AskForPicture(Ref<const Tracked> owner, std::string picName, MultiPicFromType fromType,
                      std::function<void()> onKnown);

}  // namespace vessa
