#pragma once

#include <string>
#include <string_view>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Reads and writes records in the binary format of the shipped tables: members in declaration order, numbers
// in little-endian order, counts and lengths as 32-bit numbers, and a byte (0 or 1) before each optional
// value.
namespace vessa::TableFormat {

void Write(const ValueType& type, const void* value, std::string& bytes);
// Reads a value and removes its bytes from the front. Returns false if the bytes hold no such value.
bool Read(const ValueType& type, void* value, std::string_view& bytes);

}  // namespace vessa::TableFormat
