#pragma once

#include <cstdint>
#include <optional>

#include "rewards/signin/SignDayRewardData.h"

namespace vessa {

struct RoundData;

// The daily check-in, as other folders see it.
enum class SignType : std::int32_t { NormalDaily = 1, Valentine };

namespace DataHelper {

bool CanShowSignEntranceUI(SignType type);   // one of them at most
int GetTotalSignCount();                     // days ever signed
const RoundData* GetCurrentSignRoundData();  // null: there is none
bool GetSignIsShowRedTip();                  // today can be signed
bool GetValentineSignIsShowRedTip();         // something of Valentine's week can be taken

// What signing that day of the round would give now. Nothing: it can't be signed.
std::optional<PlayerRewards> GetAvailableSignReward(int dayOrder);
// Signs the day, and gives this reward. False: it has been signed, or there is no such day.
bool TryToSign(int dayOrder, const PlayerRewards& reward);
void TryToSignForTest();  // for developers: the next day, whatever the date

}  // namespace DataHelper

}  // namespace vessa
