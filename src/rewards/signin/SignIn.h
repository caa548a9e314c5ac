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
int GetTotalSignCount();                     // number of days signed so far
const RoundData* GetCurrentSignRoundData();  // null if there is no round
bool GetSignIsShowRedTip();                  // whether the player can sign in today
bool GetValentineSignIsShowRedTip();         // whether a reward of the Valentine event can be taken

// Returns the reward for signing this day of the round now. Nothing if the day can't be signed.
std::optional<PlayerRewards> GetAvailableSignReward(int dayOrder);
// Signs the day and pays the reward. Returns false if the day is already signed or doesn't exist.
bool TryToSign(int dayOrder, const PlayerRewards& reward);
void TryToSignForTest();  // for developers: signs the next day of the round, even if today is already signed

}  // namespace DataHelper

}  // namespace vessa
