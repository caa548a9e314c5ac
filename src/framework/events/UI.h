#pragma once

#include "framework/events/Hub.h"

namespace vessa {

// Raised to show the player how many pictures are new in the current class of the gallery.
struct RequestAddPicTipArgs {
  std::string str;
};

namespace GameResponse::UI {

HUB_EVENT Event<RequestAddPicTipArgs> onRequestAddPicTip;

}  // namespace GameResponse::UI

}  // namespace vessa
