#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Utf8.h"
#include "framework/Engine.h"
#include "framework/Result.h"

// Converts records to JSON and back. If reading fails, the result holds the error. An empty text gives
// neither a record nor an error.
namespace vessa::JsonHelper {

enum class JsonLib : std::int32_t {
  DefaultLib,  // compact, on one line
  AltLib       // indented, one member per line
};

std::string Indent(std::string_view json);

template <class T>
std::string ToJson(const T& value, JsonLib lib = JsonLib::DefaultLib)
{
  const std::string text = engine::ToJson(value);
  return lib == JsonLib::AltLib ? Indent(text) : text;
}

template <class T>
Result<T> ToObject(std::string_view text)
{
  Result<T> result;
  JsonValue json;
  if (!text.empty() && FromJson(text, json, &result.error))
    json.ReadInto(result.emplace());
  return result;
}

// Reads a record from JSON. Also accepts a byte-order mark at the beginning and repairs invalid UTF-8.
template <class T>
Result<T> ToObjectWithUTF8Bytes(std::string_view bytes)
{
  Result<T> first = ToObject<T>(utf8::Mend(bytes));
  if (first.error.empty())
    return first;
  if (bytes.size() < 4)
    return Result<T>::Failed("step1: " + first.error);
  Result<T> second = ToObject<T>(utf8::Mend(bytes.substr(3)));
  if (!second.error.empty())
    second.error = "step1: " + first.error + "\nstep2: " + second.error;
  return second;
}

}  // namespace vessa::JsonHelper
