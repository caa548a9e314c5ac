#pragma once

#include <functional>
#include <string>

#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "net/NetLoadTypes.h"

namespace vessa {

// Sends a request until it succeeds: again within 5 seconds when the network is back, after "wait" seconds
// where something else was wrong, and soon where somebody else is just asking the same. Its name stands
// before its lines in the log. What a start asks goes by net/DailyQuestion.h.
//
//   m_routine = AskUntilAnswered("counterSum", 60, [this](auto onAnswer) {
//     NetConfigDataLoader::CounterSum(this, type, id, onAnswer);
//   }).Start(this);
using AskServer = std::function<void(std::function<void(NetLoadResponseType result)> onAnswer)>;
Routine AskUntilAnswered(std::string name, int wait, AskServer ask);

}  // namespace vessa
