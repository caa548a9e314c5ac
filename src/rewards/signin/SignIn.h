#pragma once

#include <cstdint>
#include <optional>

#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

struct RoundData;

enum class SignType : std::int32_t { NormalDaily = 1, Valentine };

// Access to the daily check-in for the rest of the game. "Signing" a day means to check in and get the day's
// reward.
namespace DataHelper {

// whether the entrance of this check-in is visible; true for at most one type at a time
bool CanShowSignEntranceUI(SignType type);
int GetTotalSignCount();                     // number of days on which the player has checked in
const RoundData* GetCurrentSignRoundData();  // null if there is no round of the check-in
bool GetSignIsShowRedTip();                  // whether the player can check in today
bool GetValentineSignIsShowRedTip();         // whether a reward of the Valentine event can be taken

// Returns the reward of this day of the round. Nothing if it was already paid or there is no such day.
std::optional<PlayerRewards> GetAvailableSignReward(int dayOrder);
// Checks in for this day of the round and pays the reward. Returns false if that was already done or there is
// no such day.
bool TryToSign(int dayOrder, const PlayerRewards& reward);
// for developers: checks in for the next day of the round, even if the player has already done so today
void TryToSignForTest();

}  // namespace DataHelper

}  // namespace vessa
