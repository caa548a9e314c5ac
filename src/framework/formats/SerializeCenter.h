#pragma once

#include "engine/base/Json.h"
#include "framework/Engine.h"
#include "framework/TypeName.h"

// Records as the oldest versions of the game have stored them: graphs of objects in the form [MS-NRBF]. It
// takes numbers, texts, records and lists.
namespace vessa::SerializeCenter {

// Empty: the log tells what the form doesn't know.
std::string SerializeObject(const ValueType& type, const void* record, const std::string& className);
template <class T>
std::string SerializeObject(const T& record)
{
  return SerializeObject(TypeOf<T>(), &record, TypeName(typeid(T)));
}

// The record as JSON; whatever class the bytes name, nothing is made of it. Empty: the log tells why.
std::string ReadAsJson(std::string_view bytes, const std::string& className);
// A new record where there are no bytes, or the log tells what is wrong with them.
template <class T>
T DeSerializeObject(std::string_view bytes)
{
  T record;
  if (!bytes.empty())
    FromJson(ReadAsJson(bytes, TypeName(typeid(T))), record);
  return record;
}

}  // namespace vessa::SerializeCenter
