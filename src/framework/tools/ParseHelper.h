#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"
#include "framework/formats/JsonHelper.h"

// Texts into values and back. What can't be read gives the default.
namespace vessa::ParseHelper {

std::string_view Trim(std::string_view text);  // without white space at its ends
std::vector<std::string_view> Split(std::string_view text, char separator);  // with empty parts; at least one
std::string Replace(std::string text, std::string_view old, std::string_view by);

// White space around a number is allowed, and "1,234.5e3" for fractions; the device's language plays no part.
bool TryParseBool(std::string_view text, bool defaultValue);  // "True" and "False" in any case
std::int32_t TryParseInt(std::string_view text, std::int32_t defaultValue);
std::int64_t TryParseLong(std::string_view text, std::int64_t defaultValue);
std::uint64_t TryParseUlong(std::string_view text, std::uint64_t defaultValue);
float TryParseFloat(std::string_view text, float defaultValue);
double TryParseDouble(std::string_view text, double defaultValue);

// "2024-3-7", as stored dates are written.
DateTime ParseStringToDateTime(std::string_view text, DateTime defaultValue);
std::string ParseDateTimeToString(DateTime date);
// "2024-3-7-9-5-0", with the time of day.
DateTime ParseStringToLongDateTime(std::string_view text, DateTime defaultValue);
std::string ParseLongDateTimeToString(DateTime dateTime);
std::string GetDateTimeString(DateTime date, std::string_view format);  // patterns as in DateTime::ToString
std::int64_t DateTime2Timestamp(DateTime localTime);                    // milliseconds since 1970 UTC

// The numbers between separators, as such texts hold them; what is no number counts as the default, or not
// at all.
std::vector<std::int32_t> ParseNumbers(std::string_view text, char separator, std::int32_t defaultValue);
std::vector<std::int32_t> ParseNumbers(std::string_view text, char separator);
// Year, month, day, hour, minute, second. Nothing: there is no such time.
std::optional<DateTime> MakeDateTime(const std::vector<std::int32_t>& parts);

// "a=1&b=", as it stands: nothing is escaped.
std::string ParseDicToUrlStr(const std::vector<std::pair<std::string, std::string>>& params);
std::string ParseListToString(const std::vector<std::string>& texts, std::string_view separator);
std::string ParseBytesToString(std::string_view bytes);  // broken UTF-8 becomes U+FFFD

// Records as JSON; a failure is logged.
void LogToObjectError(const std::string& reason, const std::type_info& type, std::string_view text);
template <class T>
std::optional<T> ToObject(std::string_view text)
{
  const Result<T> record = JsonHelper::ToObject<T>(text);
  if (!record.error.empty())
    LogToObjectError(record.error, typeid(T), text);
  return record;
}
template <class T>
std::string ToString(const T& record)
{
  return JsonHelper::ToJson(record);
}
// Documents that no record describes. Nothing: the text is neither an object nor a list.
std::optional<JsonValue> TryParseStringToJsonData(std::string_view text);
std::string TryParseJsonDataToString(const JsonValue& value);

}  // namespace vessa::ParseHelper
