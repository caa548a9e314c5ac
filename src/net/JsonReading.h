#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Json.h"
#include "framework/Engine.h"

// Reads the server's documents leniently: a number may come as a text and the other way round, and what is
// missing or can't be read gives the default.
namespace vessa::NetConfigDataJsonParser {

std::string GetKeyStrValue(const JsonValue& object, std::string_view key);
int GetKeyIntValue(const JsonValue& object, std::string_view key, int defaultValue = 0);
float GetKeyFloatValue(const JsonValue& object, std::string_view key, float defaultValue = 0);
bool GetKeyBoolValue(const JsonValue& object, std::string_view key, bool defaultValue = false);
std::vector<int> GetKeyIntListValue(const JsonValue& object, std::string_view key);
// A text that holds JSON is read as such.
JsonValue ParseToJson(const JsonValue& data);

// "20240307"; what follows is ignored. False: it names no day, and the date is now.
bool ParseStrToDateTime(std::string_view text, DateTime& date);
DateTime GetKeyDateValue(const JsonValue& object, std::string_view key);
// The name of a file without folders, ending and query.
std::string ParseFileNameFromUrlString(std::string_view url);

void ReadMember(const JsonValue& object, const Field& field, void* record);
// Fills those members that the document and the record call alike and the record reflects.
template <class T>
void ReadMembers(const JsonValue& object, T& record)
{
  for (const Field& field : FieldsOf(std::type_identity<T>{}))
    ReadMember(object, field, &record);
}

// The elements that can be read.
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
