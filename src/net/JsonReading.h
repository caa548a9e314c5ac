#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "framework/Engine.h"

// Functions that read the server's documents leniently: numbers may be written as text and text as numbers,
// and missing or invalid values give the default.
namespace vessa::NetConfigDataJsonParser {

std::string GetKeyStrValue(const JsonValue& object, std::string_view key);
int GetKeyIntValue(const JsonValue& object, std::string_view key, int defaultValue = 0);
float GetKeyFloatValue(const JsonValue& object, std::string_view key, float defaultValue = 0);
bool GetKeyBoolValue(const JsonValue& object, std::string_view key, bool defaultValue = false);
std::vector<int> GetKeyIntListValue(const JsonValue& object, std::string_view key);
// Parses a text that contains JSON. Returns other values unchanged.
JsonValue ParseToJson(const JsonValue& data);

// Reads a date such as "20240307" and ignores the rest of the text. If there is no valid date, returns false
// and sets the device's present time.
bool ParseStrToDateTime(std::string_view text, DateTime& date);
DateTime GetKeyDateValue(const JsonValue& object, std::string_view key);
// Returns the file name in an address without folders, extension and query.
std::string ParseFileNameFromUrlString(std::string_view url);

void ReadMember(const JsonValue& object, const Field& field, void* record);
// Fills the reflected members of the record from the JSON members with the same names.
template <class T>
void ReadMembers(const JsonValue& object, T& record)
{
  for (const Field& field : FieldsOf(std::type_identity<T>{}))
    ReadMember(object, field, &record);
}

// Parses the elements and skips those that can't be read.
template <class Parser>
auto ReadList(std::span<const JsonValue> elements, Parser parse)
{
  std::vector<typename decltype(parse(elements[0]))::value_type> records;
  for (const JsonValue& element : elements) {
    if (auto record = parse(element))
      records.push_back(std::move(*record));
  }
  return records;
}
template <class Parser>
auto ReadList(const JsonValue& list, Parser parse)
{
  return ReadList(list.GetElements(), parse);
}

}  // namespace vessa::NetConfigDataJsonParser
