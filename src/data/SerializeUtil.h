#pragma once

#include "engine/base/Codec.h"
#include "framework/formats/JsonHelper.h"

// Converts records to the format of the statistics files and back: JSON encoded in Base64.
namespace vessa::SerializeUtil {

template <class T>
std::string ToBytesAndEncode(const T& record)
{
  return Base64::Encode(JsonHelper::ToJson(record));
}

template <class T>
std::optional<T> ToObjectFromEncode(std::string_view bytes)
{
  const Decoded json = Base64::Decode(bytes);
  return json ? JsonHelper::ToObject<T>(json.bytes) : std::nullopt;
}

}  // namespace vessa::SerializeUtil
