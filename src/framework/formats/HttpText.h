#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/net/HttpRequest.h"
#include "framework/Engine.h"
#include "framework/Result.h"

// Requests small texts by HTTP. "done" is called once, in a later frame, unless the owner is null or
// destroyed before. The timeout is in seconds of game time; after it the answer is an empty text.
namespace vessa::StaticTool {

using TextAnswer = std::function<void(const Result<std::string>&)>;

void Get(Ref<const Tracked> owner, const std::string& url, float timeout, TextAnswer done);
void Post(Ref<const Tracked> owner, const std::string& url, const HttpRequest::Fields& form, float timeout,
          TextAnswer done);
void SendWebRequest(Ref<const Tracked> owner, HttpRequest request, float timeout, TextAnswer done);

}  // namespace vessa::StaticTool
