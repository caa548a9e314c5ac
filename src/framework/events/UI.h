#pragma once

#include "framework/events/Hub.h"

namespace vessa {

struct RequestAddPicTipArgs {
  std::string str;
};

namespace GameResponse::UI {

HUB_EVENT Event<RequestAddPicTipArgs> onRequestAddPicTip;

}  // namespace GameResponse::UI

}  // namespace vessa
