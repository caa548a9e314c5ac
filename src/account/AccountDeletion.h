#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/Ref.h"
#include "framework/Engine.h"

// Deletes the player's account, and then what he has painted on this device. Once the account may be gone,
// the rest follows whatever happens: the next start goes on with it.
namespace vessa::AccountDeletion {

enum class Result : std::int32_t {
  Deleted,
  Refused,
  Later  // there was no answer: the next start asks again
};
using OnFinish = std::function<void(Result result)>;

void Begin(Ref<const Tracked> owner, OnFinish onFinish);
bool IsPending();                                // meanwhile nothing goes up
void Complete();                                 // at a start at which it is
void ForgetUnlessOf(const std::string& userID);  // who signs in: nobody else's account is touched

}  // namespace vessa::AccountDeletion
