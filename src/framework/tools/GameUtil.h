#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "framework/tools/RandomTools.h"
#include "framework/tools/ZephTools.h"

// Small answers that many screens need: times, hashes, picks from lists. What needs the canvas, the player's
// language or the phone stands in ui/screen/GameUtilUI.h and sdk/GameUtilSDK.h.
namespace vessa::GameUtil {

using RandomTools::RandomList_Shuffle;
using RandomTools::Swap;
using ZephTools::TryParseEnum;

// Lengths of time as texts

std::string TimeSecondsToString(std::int64_t totalSeconds, bool includeZeroHour = false);  // "01:02:03"
std::string GetTimeShowStr(std::int64_t seconds);  // the same, without whole days

// Days and timestamps: whole seconds since 1970 UTC of a local date-time

std::int64_t TimeSceondsUntilNextDay();  // by the game clock
int CalculateDayInterval(DateTime date1, DateTime date2);
bool IsSameDay(DateTime time1, DateTime time2);
int CompareDay(DateTime time1, DateTime time2);  // 1: the second is later, -1: earlier
// Whether what comes once a day was paid for this one. So it was where the clock was set back since, but not
// where it was last paid by a clock that was wrong, more than a month ahead.
bool IsPaidFor(DateTime day, DateTime lastPaid);
std::int64_t GetTimestampFromDateTime(DateTime date);
DateTime GetDateTimeFromTimestamp(std::int64_t timestamp);
bool TryGetDateTimeFromTimestamp(std::string_view text, DateTime& date);
std::int64_t GetDateTimeNowTimestamp();  // by the device's clock
std::int64_t GetCurrentTimestamp();      // by the game clock
DateTime ParseToDateTime(std::string_view text, DateTime defaultDate);

// Hashes and checks. An MD5 is hexadecimal or Base64, and empty where there are no bytes.

std::string ComputeMD5FromBytes(std::string_view bytes, bool toBase64);
std::string ComputeMD5FromFile(const std::string& filePath, bool toBase64);
bool VerifyMD5(std::string_view refMD5, std::string_view bytes, bool toBase64);
std::uint32_t HashString(std::string_view text);
bool IsNumber(std::string_view text);
bool IsEmail(std::string_view text);

bool IsNetworkAvailable();  // whether the server can be asked
bool IsWifi();              // the same, but not over a mobile line

// The rest

void ClearMemory(bool unloadUnusedAssets);
std::string GetStreamingAssetsPathForWWW();
struct LevelNumber {
  int stage = 0;
  int subIndex = 0;
};
LevelNumber GetLevelNumberInfo(int levelId);
Color Color255(float r, float g, float b, float a = 255);
double BytesCountToKB(std::int64_t byteCount, int digits);
std::string ReplaceBreakingSpaceToNonBreakingSpace(std::string_view text);

// So many picks by chance; nothing where the list is shorter. Without includeSame each pick is taken out of
// the list, so that it comes once.
template <class T>
std::optional<std::vector<T>> RandomFromList(std::vector<T>& list, int randomCount, bool includeSame)
{
  if (int(list.size()) < randomCount)
    return {};
  std::vector<T> picks;
  while (int(picks.size()) < randomCount) {
    const int index = Random::Range(0, int(list.size()));
    picks.push_back(list[index]);
    if (!includeSame)
      list.erase(list.begin() + index);
  }
  return picks;
}
template <class T>
std::optional<std::vector<T>> RandomFromList(std::vector<T>&& list, int randomCount, bool includeSame)
{
  return RandomFromList(list, randomCount, includeSame);
}

}  // namespace vessa::GameUtil
