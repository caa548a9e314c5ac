/*
 * Reads numbers, booleans, dates and JSON from text and writes some of them back. Unreadable input
 * yields the caller's default or an empty optional. Numbers are trimmed, lose a leading plus sign
 * and must then be readable to the last character. Dates build on this: the text is split into
 * integers, whose ranges are checked before a DateTime is made. Trim() and Split() return views
 * into the given text, which must outlive them.
 */
#include "framework/tools/ParseHelper.h"

#include <charconv>
#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "framework/TypeName.h"
#include "framework/tools/StaticTool.h"

namespace vessa {

std::string_view ParseHelper::Trim(std::string_view text)
{
  constexpr std::string_view white = " \t\n\v\f\r";
  // For text of white space alone, the search finds nothing, and substr() would throw for that
  // position. Limiting it to the size gives an empty view.
  const auto first = std::min(text.find_first_not_of(white), text.size());
  return text.substr(first, text.find_last_not_of(white) + 1 - first);
}

std::vector<std::string_view> ParseHelper::Split(std::string_view text, char separator)
{
  std::vector<std::string_view> parts;
  // The comparison includes the size, so that a separator at the end yields a last empty part:
  // "1,2," gives "1", "2" and "". An empty text gives one empty part.
  for (std::size_t begin = 0; begin <= text.size();) {
    const auto end = std::min(text.find(separator, begin), text.size());
    parts.push_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return parts;
}

std::string ParseHelper::Replace(std::string text, std::string_view old, std::string_view by)
{
  // Continues behind the inserted text, so replacing "a" by "aa" comes to an end. An empty search
  // text is excluded, because it would match at each position.
  for (std::size_t at = 0; !old.empty() && (at = text.find(old, at)) != text.npos; at += by.size())
    text.replace(at, old.size(), by);
  return text;
}

template <class T>
static std::optional<T> ReadWhole(std::string_view text)
{
  T value;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // std::from_chars stops at the first character that doesn't fit, so the end is compared as well:
  // "12abc" is rejected, not read as 12. Numbers out of range report an error, and the value is
  // read only on success.
  return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

// Removes a leading plus sign, which std::from_chars doesn't accept.
static std::string_view SkipPlus(std::string_view text)
{
  // "+-5" keeps its plus sign and is therefore rejected later, instead of being read as -5.
  return text.size() > 1 && text[0] == '+' && text[1] != '-' ? text.substr(1) : text;
}

template <class T>
static T ParseInteger(std::string_view text, T defaultValue)
{
  // " +12 " gives 12. "1,000" gives the default, since only fractions may contain commas, and so
  // does "-1" for an unsigned type.
  return ReadWhole<T>(SkipPlus(ParseHelper::Trim(text))).value_or(defaultValue);
}

// Removes the commas between thousands.
static std::string RemoveSeparators(std::string_view text)
{
  std::string plain(text);
  // Commas are removed only before the decimal point or exponent: "1,234.5" becomes "1234.5",
  // while "1.2,3" keeps its comma and fails. Their distance isn't checked, so "1,2" is read as 12.
  const auto whole = plain.begin() + std::min(plain.find_first_of(".eE"), plain.size());
  plain.erase(std::remove(plain.begin(), whole, ','), whole);
  return plain;
}

template <class T>
static T ParseFraction(std::string_view text, T defaultValue)
{
  text = SkipPlus(ParseHelper::Trim(text));
  const auto first = text.substr(text.starts_with('-'));
  // std::from_chars would also accept "inf" and "nan". Requiring a digit or point after the
  // optional minus sign keeps them out.
  const bool isNumber = !first.empty() && (first[0] == '.' || (first[0] >= '0' && first[0] <= '9'));
  return isNumber ? ReadWhole<T>(RemoveSeparators(text)).value_or(defaultValue) : defaultValue;
}

bool ParseHelper::TryParseBool(std::string_view text, bool defaultValue)
{
  std::string word(Trim(text));
  // Setting this bit turns ASCII capitals into small letters. A small letter can only arise from
  // itself or its capital, so no other word becomes "true" or "false".
  for (char& letter : word)
    letter |= 0x20;
  // The default is used for words other than these two, including "1" and an empty text.
  return word == "true" || (word != "false" && defaultValue);
}

std::int32_t ParseHelper::TryParseInt(std::string_view text, std::int32_t defaultValue)
{
  return ParseInteger(text, defaultValue);
}

std::int64_t ParseHelper::TryParseLong(std::string_view text, std::int64_t defaultValue)
{
  return ParseInteger(text, defaultValue);
}

std::uint64_t ParseHelper::TryParseUlong(std::string_view text, std::uint64_t defaultValue)
{
  return ParseInteger(text, defaultValue);
}

float ParseHelper::TryParseFloat(std::string_view text, float defaultValue)
{
  return ParseFraction(text, defaultValue);
}

double ParseHelper::TryParseDouble(std::string_view text, double defaultValue)
{
  return ParseFraction(text, defaultValue);
}

std::vector<std::int32_t> ParseHelper::ParseNumbers(std::string_view text, char separator,
                                                    std::int32_t defaultValue)
{
  std::vector<std::int32_t> numbers;
  // Unreadable parts keep their place: "1,x,3" with default 0 gives 1, 0, 3.
  for (const std::string_view part : Split(text, separator))
    numbers.push_back(TryParseInt(part, defaultValue));
  return numbers;
}

std::vector<std::int32_t> ParseHelper::ParseNumbers(std::string_view text, char separator)
{
  // Unlike the overload with a default, this one drops unreadable parts: "1,x,3" gives 1, 3. The
  // marker is itself a valid number, so that number is dropped too.
  constexpr std::int32_t noNumber = std::numeric_limits<std::int32_t>::min();
  auto numbers = ParseNumbers(text, separator, noNumber);
  std::erase(numbers, noNumber);
  return numbers;
}

std::optional<DateTime> ParseHelper::MakeDateTime(const std::vector<std::int32_t>& parts)
{
  const auto isBelow = [&](int part, int limit) { return parts[part] >= 0 && parts[part] < limit; };
  // The size is tested first, because the other checks, including the one of the date below, read
  // the parts by index.
  const bool isTime = parts.size() == 6 && isBelow(3, 24) && isBelow(4, 60) && isBelow(5, 60);
  if (!isTime || !DateTime::IsDate(parts[0], parts[1], parts[2]))
    return std::nullopt;
  return DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
}

// Both date parsers end here, so that an impossible date is logged under the name of the one that
// was called.
static DateTime MakeOrLog(const std::vector<int>& parts, std::string_view text, const std::string& caller,
                          DateTime defaultValue)
{
  const auto made = ParseHelper::MakeDateTime(parts);
  if (!made)
    Log::Error(caller + " => 无法解析, str = " + std::string(text) + ", error = there is no such date");
  return made.value_or(defaultValue);
}

DateTime ParseHelper::ParseStringToDateTime(std::string_view text, DateTime defaultValue)
{
  auto parts = ParseNumbers(text, '-', 0);
  // Too few parts return the default without a log entry, unlike three numbers that form no date.
  if (parts.size() < 3)
    return defaultValue;
  // Cutting to three first drops further parts, which would otherwise be taken as the time:
  // "2000-5-6-7" becomes 2000, 5, 6, 0, 0, 0.
  parts.resize(3);
  parts.resize(6);  // sets the time to midnight
  return MakeOrLog(parts, text, "ParseStringToDateTime", defaultValue);
}

DateTime ParseHelper::ParseStringToLongDateTime(std::string_view text, DateTime defaultValue)
{
  const auto parts = ParseNumbers(text, '-', 0);
  // Needs exactly six parts. Another count returns the default silently; six parts with an hour of
  // 24, for example, are logged as well.
  return parts.size() == 6 ? MakeOrLog(parts, text, "ParseStringToLongDateTime", defaultValue) : defaultValue;
}

std::string ParseHelper::ParseDateTimeToString(DateTime date)
{
  return date.ToString("y-M-d");
}

std::string ParseHelper::ParseLongDateTimeToString(DateTime dateTime)
{
  return dateTime.ToString("y-M-d-H-m-s");
}

std::string ParseHelper::GetDateTimeString(DateTime date, std::string_view format)
{
  return date.ToString(format);
}

std::int64_t ParseHelper::DateTime2Timestamp(DateTime localTime)
{
  // The timestamp is in milliseconds: 5 seconds and 250 milliseconds give 5250.
  return StaticTool::DateTimeToTimeStamp(localTime) * 1000 + localTime.Millisecond();
}

std::string ParseHelper::ParseDicToUrlStr(const std::vector<std::pair<std::string, std::string>>& params)
{
  std::string text;
  for (const auto& [key, value] : params)
    text += (text.empty() ? "" : "&") + key + "=" + value;
  return text;
}

std::string ParseHelper::ParseListToString(const std::vector<std::string>& texts, std::string_view separator)
{
  std::string joined;
  for (const std::string& text : texts) {
    if (!joined.empty())
      joined += separator;
    joined += text;
  }
  return joined;
}

std::string ParseHelper::ParseBytesToString(std::string_view bytes)
{
  return utf8::Mend(bytes);
}

void ParseHelper::LogToObjectError(const std::string& reason, const std::type_info& type,
                                   std::string_view text)
{
  Log::Error(Format("Str {2} Serialize <{1}> ToObject Error: {0}", reason, TypeName(type), text));
}

std::optional<JsonValue> ParseHelper::TryParseStringToJsonData(std::string_view text)
{
  const std::string_view trimmed = Trim(text);
  // Accepts only an object or an array. A bare value such as 5 is valid JSON but gives an empty
  // optional, and the parser isn't called for it.
  const bool isDocument = (trimmed.starts_with('{') && trimmed.ends_with('}')) ||
                          (trimmed.starts_with('[') && trimmed.ends_with(']'));
  JsonValue value;
  return isDocument && FromJson(trimmed, value) ? std::optional(std::move(value)) : std::nullopt;
}

std::string ParseHelper::TryParseJsonDataToString(const JsonValue& value)
{
  return ToJson(value);
}

}  // namespace vessa
