#pragma once

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

namespace vessa {

// Returns the parameters that every API call contains, such as the game's version and the user id.
HttpRequest::Fields MakeCommonParams();
// Returns the ID that identifies the player in API calls. If the phone has none, returns the setting
// "unknown-user-id".
std::string GetApiUserId();

}  // namespace vessa
