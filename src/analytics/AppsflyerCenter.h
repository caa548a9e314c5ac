#pragma once

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

// Conversion data that the phone learns of after the install. It is kept, and told to the API server.
namespace vessa::AppsflyerCenter {

void Init();                          // from now on new data is taken
HttpRequest::Fields GetDictionary();  // as parameters of requests; empty: nothing is known

}  // namespace vessa::AppsflyerCenter
