/*
 * Gathers helpers without state of their own for durations, calendar days, timestamps, hashes,
 * text checks and units. Day comparisons first cut both values to their dates, so the time of day
 * doesn't matter. The current time comes either from the game clock or from the device, and the
 * two can differ. File hashing and verification both go through ComputeMD5FromBytes(), so they
 * share its treatment of empty input.
 */
#include "framework/tools/GameUtil.h"

#include <cmath>
#include <regex>

#include "engine/app/Device.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/StaticTools_parse.h"

namespace vessa {

std::string GameUtil::TimeSecondsToString(std::int64_t totalSeconds, bool includeZeroHour)
{
  const std::int64_t seconds = std::max<std::int64_t>(totalSeconds, 0);
  // 3599 seconds give "59:59" and 3600 give "01:00:00". Negative durations were raised to 0 above.
  if (seconds < 3600 && !includeZeroHour)
    return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60);
  return Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string GameUtil::GetTimeShowStr(std::int64_t seconds)
{
  // The sign is dropped and whole days are cut off: -90 gives "00:01:30" and 90000 gives
  // "01:00:00".
  return TimeSecondsToString(std::abs(seconds) % 86400, true);
}

std::int64_t GameUtil::TimeSceondsUntilNextDay()
{
  const TimeManager* const clock = TimeManager::Instance();
  const DateTime now = clock ? clock->GetTime() : DateTime();
  // At 23:00 this is 3600, and exactly at midnight it is a full 86400. Fractions of a second are
  // cut off.
  return std::int64_t((now.Date().AddDays(1) - now).TotalSeconds());
}

int GameUtil::CalculateDayInterval(DateTime date1, DateTime date2)
{
  return std::abs((date1.Date() - date2.Date()).Days());
}

bool GameUtil::IsSameDay(DateTime time1, DateTime time2)
{
  return time1.Date() == time2.Date();
}

bool GameUtil::IsPaidFor(DateTime day, DateTime lastPaid)
{
  constexpr int month = 31;
  const int daysAhead = (lastPaid.Date() - day.Date()).Days();
  // If the last reward was on the 10th, the 5th of that month is 5 days behind and counts as paid,
  // while the 11th gives -1 and is still open.
  return daysAhead >= 0 && daysAhead <= month;
}

int GameUtil::CompareDay(DateTime time1, DateTime time2)
{
  if (IsSameDay(time1, time2))
    return 0;
  return time2 > time1 ? 1 : -1;
}

std::int64_t GameUtil::GetTimestampFromDateTime(DateTime date)
{
  return StaticTools_parse::DtToTimeTick_UTC(date);
}

DateTime GameUtil::GetDateTimeFromTimestamp(std::int64_t timestamp)
{
  return StaticTools_parse::TimeTickToDt_Local(timestamp);
}

bool GameUtil::TryGetDateTimeFromTimestamp(std::string_view text, DateTime& date)
{
  // The smallest number marks unreadable text, so that 0 and negative timestamps remain valid
  // input. On failure the date is still overwritten, with the start of 1970.
  constexpr std::int64_t notRead = std::numeric_limits<std::int64_t>::min();
  const std::int64_t timestamp = ParseHelper::TryParseLong(text, notRead);
  date = timestamp == notRead ? DateTime(1970, 1, 1) : GetDateTimeFromTimestamp(timestamp);
  return timestamp != notRead;
}

std::int64_t GameUtil::GetDateTimeNowTimestamp()
{
  return std::int64_t(Clock::DeviceTime());
}

std::int64_t GameUtil::GetCurrentTimestamp()
{
  return TimeManager::GetCurrentTimeTick();
}

DateTime GameUtil::ParseToDateTime(std::string_view text, DateTime defaultDate)
{
  FromText(text, defaultDate);
  return defaultDate;
}

std::string GameUtil::ComputeMD5FromBytes(std::string_view bytes, bool toBase64)
{
  if (bytes.empty())
    return {};
  return toBase64 ? Base64::Encode(Md5::Digest(bytes)) : Md5::Hex(bytes);
}

std::string GameUtil::ComputeMD5FromFile(const std::string& filePath, bool toBase64)
{
  return filePath.empty() ? "" : ComputeMD5FromBytes(Files::Read(filePath), toBase64);
}

bool GameUtil::VerifyMD5(std::string_view refMD5, std::string_view bytes, bool toBase64)
{
  // Empty bytes are rejected first, because their hash is an empty text and would match an empty
  // reference. The comparison is exact, so the reference needs the same encoding and letter case.
  return !bytes.empty() && ComputeMD5FromBytes(bytes, toBase64) == refMD5;
}

// FNV-1a hash of the UTF-16 text.
std::uint32_t GameUtil::HashString(std::string_view text)
{
  std::uint32_t hash = 2166136261;
  // The multiplication is meant to wrap at 32 bits. Units are 16 bits wide, so only for ASCII text
  // is the result the same as that of hashing the UTF-8 bytes.
  for (const char16_t unit : utf8::ToUtf16(text))
    hash = (hash ^ unit) * 16777619;
  return hash;
}

bool GameUtil::IsNumber(std::string_view text)
{
  // Only digits pass, so "-5", "1.5" and " 5" are not numbers here.
  return !text.empty() && text.find_first_not_of("0123456789") == text.npos;
}

bool GameUtil::IsEmail(std::string_view text)
{
  static const std::regex address(R"(^\s*[\w%+'-]+(\.[\w%+'-]+)*@([\w-]+\.)+[\w-]{2,63}\s*$)");
  constexpr std::size_t longest = 320;
  // The length is tested first, so that the expression isn't run on long texts, for which
  // std::regex can be slow and recurse deeply.
  return text.size() <= longest && std::regex_match(text.begin(), text.end(), address);
}

bool GameUtil::IsNetworkAvailable()
{
  return HttpClient::HasNetwork("https://" + Settings::Get("api-host"));
}

bool GameUtil::IsWifi()
{
  return IsNetworkAvailable() && !Device::IsOverMobileLine();
}

void GameUtil::ClearMemory(bool unloadUnusedAssets)
{
  if (unloadUnusedAssets)
    Resources::ReleaseUnused();
}

std::string GameUtil::GetStreamingAssetsPathForWWW()
{
  const std::string file = Resources::FindFile("settings.json");
  return "file://" + file.substr(0, file.rfind('/') + 1);
}

GameUtil::LevelNumber GameUtil::GetLevelNumberInfo(int levelId)
{
  const int n = levelId - 10001;
  // Level 10001 gives n = 0, which is stage 1, place 1. Level 10016 gives n = 15, which is stage
  // 2, place 8.
  return {int(std::floor(n / 8.0)) + 1, n % 8 + 1};
}

Color GameUtil::Color255(float r, float g, float b, float a)
{
  return {r / 255, g / 255, b / 255, a / 255};
}

double GameUtil::BytesCountToKB(std::int64_t byteCount, int digits)
{
  const double scale = std::pow(10, digits);
  // A KB is 1000 bytes here. With 1 digit, 1234567 bytes become 12345.67, are rounded to 12346 and
  // returned as 1234.6.
  return std::nearbyint(double(byteCount) / 1000 * scale) / scale;
}

std::string GameUtil::ReplaceBreakingSpaceToNonBreakingSpace(std::string_view text)
{
  std::string result;
  for (const char letter : text) {
    // Comparing single bytes works for UTF-8, since the bytes of a longer character are never
    // equal to a space.
    if (letter == ' ')
      result += "\u00A0";
    else
      result += letter;
  }
  return result;
}

}  // namespace vessa
