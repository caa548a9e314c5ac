#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"
#include "framework/Opener.h"

// Deletes the player's account on the server, and then the data and paintings on this device. The request is
// stored and repeated at each start until everything is deleted or the server refuses. Signing in again
// cancels the deletion.
namespace vessa::AccountDeletion {

enum class Result : std::int32_t {
  Deleted,
  Refused,
  Later  // The server didn't answer, or some files couldn't be deleted. The next start tries again.
};
using OnFinish = std::function<void(Result result)>;

void Begin(Ref<const Tracked> owner, OnFinish onFinish);
// Whether a requested deletion is neither complete nor cancelled yet. Meanwhile no new synchronisation with
// the account begins.
bool IsPending();
// Continues a pending deletion at the start. If the server refuses, the deletion is cancelled, the player is
// informed and onRefused is called.
void Complete(std::function<void()> onRefused);
void Withdraw();

// Tells the player, once the game has started, that the server has refused the deletion.
inline constinit Opener<void()> TellRefusal;

}  // namespace vessa::AccountDeletion
