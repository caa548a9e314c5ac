#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"
#include "framework/Result.h"

// Small texts by HTTP. Each request is answered once, in a later frame, unless its owner is gone by then.
// What takes longer than the time limit, in seconds of game time, gives an empty text.
namespace vessa::StaticTool {

using TextAnswer = std::function<void(const Result<std::string>&)>;

void Get(Ref<const Tracked> owner, const std::string& url, float timeout, TextAnswer done);
void Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form, float timeout,
          TextAnswer done);
void SendWebRequest(Ref<const Tracked> owner, HttpRequest request, float timeout, TextAnswer done);

}  // namespace vessa::StaticTool
