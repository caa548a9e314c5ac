#pragma once

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

namespace vessa {

// Returns the parameters that every API call contains, such as the game's version and the user id.
HttpRequest::Fields MakeCommonParams();
std::string GetApiUserId();  // one of the common parameters

}  // namespace vessa
