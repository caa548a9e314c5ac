#pragma once

#include <functional>
#include <string>

#include "engine/Routine.h"
#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace vessa {

// Sends a request until it succeeds: again after 5 seconds while there is no network, after "wait" seconds
// otherwise. Ends with the success. Its name stands before its lines in the log.
//
//   m_routine = AskUntilAnswered("Banner", 30, [this](auto onAnswer) {
//     NetConfigDataLoader::RequestBannerConfig(this, onAnswer);
//   }).Start(this);
using AskServer = std::function<void(std::function<void(NetLoadResponseType result)> onAnswer)>;
Routine AskUntilAnswered(std::string name, int wait, AskServer ask);

}  // namespace vessa
