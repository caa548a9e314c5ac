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

// Small helpers for dates, hashes and lists. Helpers that need the canvas or the player's language are in
// ui/screen/GameUtilUI.h, those that need the phone in sdk/GameUtilSDK.h.
namespace vessa::GameUtil {

using RandomTools::RandomList_Shuffle;
using RandomTools::Swap;
using ZephTools::TryParseEnum;

// Returns a text such as "01:02:03". The hour is left out if it is 0, unless includeZeroHour is true.
std::string TimeSecondsToString(std::int64_t totalSeconds, bool includeZeroHour = false);
// Returns a text such as "01:02:03", without whole days.
std::string GetTimeShowStr(std::int64_t seconds);

// In the functions below, timestamps are whole seconds since 1970 UTC, and DateTime values are local times.

std::int64_t TimeSceondsUntilNextDay();  // uses the game clock, see TimeManager
int CalculateDayInterval(DateTime date1, DateTime date2);
bool IsSameDay(DateTime time1, DateTime time2);
// Returns 1 if the second day is later, -1 if it is earlier, 0 if both are the same day.
int CompareDay(DateTime time1, DateTime time2);
// Returns whether the daily reward of this day was already given. A last reward up to 31 days after this day
// also counts, because the clock may have been set back since. A date further ahead came from a wrong clock
// and is ignored.
bool IsPaidFor(DateTime day, DateTime lastPaid);
std::int64_t GetTimestampFromDateTime(DateTime date);
DateTime GetDateTimeFromTimestamp(std::int64_t timestamp);
bool TryGetDateTimeFromTimestamp(std::string_view text, DateTime& date);
std::int64_t GetDateTimeNowTimestamp();  // uses the device's clock
std::int64_t GetCurrentTimestamp();      // uses the game clock, see TimeManager
DateTime ParseToDateTime(std::string_view text, DateTime defaultDate);

// Return the MD5 hash in Base64 or as hexadecimal digits, or an empty text if there are no bytes.
std::string ComputeMD5FromBytes(std::string_view bytes, bool toBase64);
std::string ComputeMD5FromFile(const std::string& filePath, bool toBase64);
bool VerifyMD5(std::string_view refMD5, std::string_view bytes, bool toBase64);
std::uint32_t HashString(std::string_view text);
bool IsNumber(std::string_view text);
bool IsEmail(std::string_view text);

// false if the device is offline; true doesn't mean that the game's server answers
bool IsNetworkAvailable();
// true if the device has a network connection and it isn't a mobile one
bool IsWifi();

void ClearMemory(bool unloadUnusedAssets);
std::string GetStreamingAssetsPathForWWW();
// Position of a level: its stage and its place among the eight levels of the stage, both counted from 1.
struct LevelNumber {
  int stage = 0;
  int subIndex = 0;
};
LevelNumber GetLevelNumberInfo(int levelId);
Color Color255(float r, float g, float b, float a = 255);
double BytesCountToKB(std::int64_t byteCount, int digits);
std::string ReplaceBreakingSpaceToNonBreakingSpace(std::string_view text);

// Returns randomCount random elements, or nothing if the list has fewer. Unless includeSame is true, the
// elements are removed from the list, so that none is picked twice.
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
