/*
 * Converts members of the server's JSON into plain values. The readers of single numbers, flags
 * and dates fetch the member as text through GetKeyStrValue() and parse that text, so 5 and "5"
 * give the same number. ReadMember() fills one reflected field of a record and is the step that
 * ReadMembers() repeats for each field.
 */
#include "net/JsonReading.h"

#include "engine/base/Clock.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static std::string TextOf(const JsonValue& value)
{
  return value.IsNull() ? "" : value.ToText();
}

std::string NetConfigDataJsonParser::GetKeyStrValue(const JsonValue& object, std::string_view key)
{
  return TextOf(object[key]);
}

int NetConfigDataJsonParser::GetKeyIntValue(const JsonValue& object, std::string_view key, int defaultValue)
{
  return ParseHelper::TryParseInt(GetKeyStrValue(object, key), defaultValue);
}

float NetConfigDataJsonParser::GetKeyFloatValue(const JsonValue& object, std::string_view key,
                                                float defaultValue)
{
  return ParseHelper::TryParseFloat(GetKeyStrValue(object, key), defaultValue);
}

bool NetConfigDataJsonParser::GetKeyBoolValue(const JsonValue& object, std::string_view key,
                                              bool defaultValue)
{
  return ParseHelper::TryParseBool(GetKeyStrValue(object, key), defaultValue);
}

std::vector<int> NetConfigDataJsonParser::GetKeyIntListValue(const JsonValue& object, std::string_view key)
{
  std::vector<int> numbers;
  // An unreadable element becomes 0 instead of being left out, so the others keep their index.
  for (const JsonValue& element : object[key].GetElements())
    numbers.push_back(ParseHelper::TryParseInt(TextOf(element), 0));
  return numbers;
}

JsonValue NetConfigDataJsonParser::ParseToJson(const JsonValue& data)
{
  JsonValue read;
  return data.IsText() && FromJson(data.GetText(), read) ? read : data;
}

bool NetConfigDataJsonParser::ParseStrToDateTime(std::string_view text, DateTime& date)
{
  if (DateTime::Parse(text.substr(0, 8), "yyyyMMdd", date))
    return true;
  const double now = Clock::DeviceTime();
  date = DateTime::FromUnixSeconds(now + Clock::UtcOffset());
  return false;
}

DateTime NetConfigDataJsonParser::GetKeyDateValue(const JsonValue& object, std::string_view key)
{
  DateTime date;
  ParseStrToDateTime(GetKeyStrValue(object, key), date);
  return date;
}

std::string NetConfigDataJsonParser::ParseFileNameFromUrlString(std::string_view url)
{
  // The query goes first, since it may contain slashes and dots itself. "pics/cat.v2.png?s=1"
  // becomes "pics/cat.v2.png", then "cat.v2.png" and finally "cat.v2".
  if (const std::size_t query = url.rfind('?'); query != url.npos && query > 0)
    url = url.substr(0, query);
  // Without a slash, rfind() gives npos and adding 1 wraps to 0, so nothing is removed.
  url.remove_prefix(url.rfind('/') + 1);
  return std::string(url.substr(0, url.rfind('.')));
}

void NetConfigDataJsonParser::ReadMember(const JsonValue& object, const Field& field, void* record)
{
  const ValueType& type = field.type();
  JsonValue value = ParseToJson(object[field.name]);
  // Reads the original member again, because ParseToJson() would have turned a text such as "12"
  // into a number.
  if (type.kind == ValueType::Kind::Text)
    value = GetKeyStrValue(object, field.name);
  else if (type.kind == ValueType::Kind::Bool)
    value = GetKeyBoolValue(object, field.name);
  value.ReadInto(type, field.In(record));
}

}  // namespace vessa
