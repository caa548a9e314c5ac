#pragma once

#include "engine/base/Json.h"
#include "framework/Engine.h"
#include "framework/TypeName.h"

// Reads and writes records in the format of the oldest versions of the game, the binary object graphs of
// [MS-NRBF]. Records may contain numbers, texts, records and lists.
namespace vessa::SerializeCenter {

// Returns an empty text and logs an error if the record contains anything but numbers, texts, records and
// lists.
std::string SerializeObject(const ValueType& type, const void* record, const std::string& className);
template <class T>
std::string SerializeObject(const T& record)
{
  return SerializeObject(TypeOf<T>(), &record, TypeName(typeid(T)));
}

// Returns the stored record as JSON. If the bytes can't be read, logs an error and returns an empty text.
// Classes named in the bytes are never instantiated, so untrusted files are safe.
std::string ReadAsJson(std::string_view bytes, const std::string& className);
// Reads a stored record. Returns a default record if there are no bytes, or after logging an error if they
// can't be read.
template <class T>
T DeSerializeObject(std::string_view bytes)
{
  T record;
  if (!bytes.empty())
    FromJson(ReadAsJson(bytes, TypeName(typeid(T))), record);
  return record;
}

}  // namespace vessa::SerializeCenter
