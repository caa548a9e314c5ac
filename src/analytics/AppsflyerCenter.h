#pragma once

#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"

// Conversion data: which advertisement has led to the installation. The phone receives it some time after the
// installation. It is stored and sent to the API server with requests.
namespace vessa::AppsflyerCenter {

void Init();  // Starts to receive conversion data.
// Returns the conversion data as request parameters; empty if the phone hasn't received any yet.
HttpRequest::Fields GetDictionary();

}  // namespace vessa::AppsflyerCenter
