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

// One call of a method of the API server.
struct NetDataCall {
  std::string method;
  std::string version = "v1";
  HttpRequest::Fields params;
  bool isPost = false;  // the parameters are sent as a form
  LoadPriority priority = LoadPriority::Config;
  NetLoadTimeoutInfo timeout;
  bool isNeedCheck = false;  // an empty answer counts as an error; then the method rests for five minutes
  bool canRetry = true;      // when the transfer fails
  bool asksTwice = false;    // when the answer is no JSON
  std::string verifyId;      // tells equal calls apart
};

struct NetDataLoadResponse {
  NetLoadResponseType resultType{};
  std::shared_ptr<const JsonValue> jsonData;  // null after a failure
  double costTime = 0;                        // until the answer, in milliseconds; likewise
};

// Sends calls to the API server and reads its envelope, which also sets the game clock.
namespace NetDataLoader {

// Answers once, in a later frame, unless the owner is gone by then.
void LoadNetConfigData(Ref<const Tracked> owner, NetDataCall call,
                       std::function<void(const NetDataLoadResponse&)> onFinish);

}  // namespace NetDataLoader

}  // namespace vessa
