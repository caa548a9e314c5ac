#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace vessa {

// Describes a call of a method of the API server.
struct NetDataCall {
  std::string method;
  std::string version = "v1";
  HttpRequest::Fields params;
  bool isPost = false;  // whether the parameters are sent as a POST form
  LoadPriority priority = LoadPriority::Config;
  NetLoadTimeoutInfo timeout;
  // Whether an empty answer is an error, after which the method isn't called for 5 minutes.
  bool isNeedCheck = false;
  bool canRetry = true;    // whether a failed transfer is repeated
  bool asksTwice = false;  // whether the call is repeated once if the answer has no data
  std::string verifyId;    // calls with different ids never share one request
};

// Result of a NetDataCall.
struct NetDataLoadResponse {
  NetLoadResponseType resultType{};
  std::shared_ptr<const JsonValue> jsonData;  // null after a failure
  double costTime = 0;                        // milliseconds until the answer; 0 after a failure
};

// Sends calls to the API server and unwraps the answers. The time in each answer also sets the game clock.
namespace NetDataLoader {

// Calls onFinish once, in a later frame, unless the owner is null or destroyed.
void LoadNetConfigData(Ref<const Tracked> owner, NetDataCall call,
                       std::function<void(const NetDataLoadResponse&)> onFinish);

}  // namespace NetDataLoader

}  // namespace vessa
