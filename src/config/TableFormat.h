#pragma once

#include <string>
#include <string_view>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Records in the binary form of the shipped tables: members in their listed order, numbers with the lowest
// byte first, counts and lengths in 32 bits, and a byte before whatever can be missing.
namespace vessa::TableFormat {

void Write(const ValueType& type, const void* value, std::string& bytes);
// Takes the bytes that it reads from the front. False: they don't hold such a value.
bool Read(const ValueType& type, void* value, std::string_view& bytes);

}  // namespace vessa::TableFormat
