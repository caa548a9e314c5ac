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

// Converts texts to values and back. If a text can't be read, the functions return the default value.
namespace vessa::ParseHelper {

std::string_view Trim(std::string_view text);  // Removes white space at both ends.
// Keeps empty parts, so the result always has at least one part.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Replace(std::string text, std::string_view old, std::string_view by);

// White space around a value is allowed. TryParseBool accepts "True" and "False" in upper and lower case.
// Fractions can look like "1,234.5e3", whatever the language of the device is.
bool TryParseBool(std::string_view text, bool defaultValue);
std::int32_t TryParseInt(std::string_view text, std::int32_t defaultValue);
std::int64_t TryParseLong(std::string_view text, std::int64_t defaultValue);
std::uint64_t TryParseUlong(std::string_view text, std::uint64_t defaultValue);
float TryParseFloat(std::string_view text, float defaultValue);
double TryParseDouble(std::string_view text, double defaultValue);

// Read and write dates such as "2024-3-7", the format of stored dates.
DateTime ParseStringToDateTime(std::string_view text, DateTime defaultValue);
std::string ParseDateTimeToString(DateTime date);
// Read and write times such as "2024-3-7-9-5-0": year, month, day, hour, minute and second.
DateTime ParseStringToLongDateTime(std::string_view text, DateTime defaultValue);
std::string ParseLongDateTimeToString(DateTime dateTime);
std::string GetDateTimeString(DateTime date, std::string_view format);  // format: as for DateTime::ToString()
std::int64_t DateTime2Timestamp(DateTime localTime);                    // milliseconds since 1970 UTC

// Returns the numbers of a text such as "3,5,8". Parts that aren't numbers become the default value, or are
// skipped if none is given.
std::vector<std::int32_t> ParseNumbers(std::string_view text, char separator, std::int32_t defaultValue);
std::vector<std::int32_t> ParseNumbers(std::string_view text, char separator);
// Takes year, month, day, hour, minute and second. Returns nothing if there is no such time.
std::optional<DateTime> MakeDateTime(const std::vector<std::int32_t>& parts);

// Returns text such as "a=1&b=" without escaping anything.
std::string ParseDicToUrlStr(const std::vector<std::pair<std::string, std::string>>& params);
std::string ParseListToString(const std::vector<std::string>& texts, std::string_view separator);
std::string ParseBytesToString(std::string_view bytes);  // Replaces invalid UTF-8 by U+FFFD.

// Logs why a text can't be read as a record of this type.
void LogToObjectError(const std::string& reason, const std::type_info& type, std::string_view text);
// Reads a record from JSON. Returns nothing if the text is empty or invalid; invalid texts are logged.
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
// Reads a JSON document whose structure isn't known in advance. Returns nothing if the text is invalid, or
// neither an object nor a list.
std::optional<JsonValue> TryParseStringToJsonData(std::string_view text);
std::string TryParseJsonDataToString(const JsonValue& value);

}  // namespace vessa::ParseHelper
