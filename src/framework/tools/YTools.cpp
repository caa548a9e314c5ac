#include "framework/tools/YTools.h"

#include <thread>

#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static std::thread::id mainThread = std::this_thread::get_id();

void YTools::Init()
{
  mainThread = std::this_thread::get_id();
}

bool YTools::IsMainThread()
{
  return std::this_thread::get_id() == mainThread;
}

std::string YTools::GetBytesReadable(std::int64_t bytes)
{
  // Unsigned, because the smallest std::int64_t has no positive counterpart.
  const std::uint64_t size = bytes < 0 ? 0 - std::uint64_t(bytes) : std::uint64_t(bytes);
  const std::string sign = bytes < 0 ? "-" : "";
  if (size < 1024)
    return sign + std::to_string(size) + " B";
  constexpr const char* units[] = {"KB", "MB", "GB", "TB", "PB", "EB"};
  int unit = 0;
  while (unit < 5 && size >> (10 * unit + 20) != 0)
    ++unit;
  return sign + Format("{0:0.###} {1}", double(size >> (10 * unit)) / 1024, units[unit]);
}

std::optional<DateTime> YTools::GetUTCDate(std::string_view timeStamp)
{
  constexpr std::int64_t none = std::numeric_limits<std::int64_t>::min();
  const std::int64_t seconds = ParseHelper::TryParseLong(timeStamp, none);
  return seconds == none ? std::nullopt : std::optional(DateTime::FromUnixSeconds(double(seconds)));
}

bool YTools::IsValidJsonString(std::string_view text)
{
  return ParseHelper::TryParseStringToJsonData(text).has_value();
}

std::string YTools::MD5Counter(std::string_view bytes)
{
  return bytes.empty() ? "" : Md5::Hex(bytes);
}

}  // namespace vessa
