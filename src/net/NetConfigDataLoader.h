#pragma once

#include <functional>
#include <string>

#include "engine/Ref.h"
#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace vessa {

enum class SystemLanguage : std::int32_t;

// The methods of the API server. Each request is answered once, in a later frame, unless its owner is gone by
// then. Where a method has events on the hub GameResponse::NetLoad, they are raised around the answer.
namespace NetConfigDataLoader {

using Answer = std::function<void(NetLoadResponseType result)>;

// The player's test group; -1 after a failure, which takes two seconds at most.
void RequestGroupId(Ref<const Tracked> owner,
                    std::function<void(NetLoadResponseType result, int groupId)> onFinish);
// The remote switches.
void RequestPlayerGroupConfig(Ref<const Tracked> owner, Answer onFinish);
// Texts that are newer than the version given; "-1" or forceDo: all.
void RequestLanguageConfig(Ref<const Tracked> owner, SystemLanguage languageKey, const std::string& version,
                           bool forceDo, Answer onFinish);

}  // namespace NetConfigDataLoader

}  // namespace vessa
