#pragma once

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

namespace vessa {

// What every call of the API server tells of game, device and player.
HttpRequest::Fields MakeCommonParams();
std::string GetApiUserId();  // one of them

}  // namespace vessa
