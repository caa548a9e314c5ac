#pragma once

#include <cstdint>

// Codes of the binary format [MS-NRBF], as far as records of numbers, texts, records and lists need them.
namespace vessa::graph {

enum class Part : std::uint8_t {
  Header = 0,
  ClassAgain = 1,  // an object that refers to an earlier object for the description of its class
  SystemClass = 4,
  Class = 5,
  Text = 6,
  Array = 7,
  TypedNumber = 8,
  Reference = 9,
  Null = 10,
  End = 11,
  Library = 12,
  FewNulls = 13,
  ManyNulls = 14,
  NumberArray = 15,
  ObjectArray = 16,
  TextArray = 17
};

enum class MemberType : std::uint8_t {
  Number = 0,
  Text = 1,
  Object = 2,
  SystemClass = 3,
  Class = 4,
  ObjectArray = 5,
  TextArray = 6,
  NumberArray = 7
};

enum class Number : std::uint8_t {
  Bool = 1,
  Byte = 2,
  Char = 3,
  Decimal = 5,
  Double = 6,
  Int16 = 7,
  Int32 = 8,
  Int64 = 9,
  SByte = 10,
  Single = 11,
  TimeSpan = 12,
  DateTime = 13,
  UInt16 = 14,
  UInt32 = 15,
  UInt64 = 16
};

// Class and member names with which a list is stored
inline constexpr char listClass[] = "System.Collections.Generic.List`1", listItems[] = "_items",
                      listSize[] = "_size", listVersion[] = "_version";

}  // namespace vessa::graph
