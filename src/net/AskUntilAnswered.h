#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace vessa {

// AskUntilAnswered() repeats a request until it succeeds. After an error the next attempt follows in "wait"
// seconds. Without a network it follows within 5 seconds after the network is back. "name" identifies the
// request in the log. For requests that are sent at every start, use net/DailyQuestion.h.
//
//   m_routine = AskUntilAnswered("counterSum", 60, [this](auto onAnswer) {
//     NetConfigDataLoader::CounterSum(this, type, id, onAnswer);
//   }).Start(this);
using AskServer = std::function<void(std::function<void(NetLoadResponseType result)> onAnswer)>;
Routine AskUntilAnswered(std::string name, int wait, AskServer ask);

}  // namespace vessa
