#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"
#include "framework/Opener.h"

// Deletes the player's account, and then what he has painted on this device. From the moment in which he has
// asked for it, it waits for an answer, if need be over several starts, until it is done, refused, or
// withdrawn by signing in.
namespace vessa::AccountDeletion {

enum class Result : std::int32_t {
  Deleted,
  Refused,
  Later  // there was no answer, or not all could be deleted: the next start goes on
};
using OnFinish = std::function<void(Result result)>;

void Begin(Ref<const Tracked> owner, OnFinish onFinish);
bool IsPending();  // meanwhile nothing goes up
// At a start at which it is. A refusal ends it, and is told.
void Complete(std::function<void()> onRefused);
void Withdraw();

inline constinit Opener<void()> TellRefusal;  // to the player, when he has come in

}  // namespace vessa::AccountDeletion
