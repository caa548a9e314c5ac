#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Reflect.h"

namespace engine {

// Any JSON value, for documents without a fixed structure. Reading never fails: a missing value, or one of
// another type, gives null, an empty list or the fallback.
class JsonValue {
public:
  struct Member;
  using List = std::vector<JsonValue>;
  using Object = std::vector<Member>;
  enum class Kind : std::uint8_t { Null, Bool, Integer, Fraction, Text, List, Object };

  JsonValue();
  JsonValue(std::same_as<bool> auto value) : m_value(value) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) JsonValue(T value);
  JsonValue(double value);
  JsonValue(std::string value);
  JsonValue(std::string_view value);
  JsonValue(const char* value);
  JsonValue(List elements);
  JsonValue(Object members);  // keeps the order of the members
  JsonValue(const JsonValue&);
  JsonValue(JsonValue&&) noexcept;
  JsonValue& operator=(JsonValue) noexcept;
  ~JsonValue();

  Kind GetKind() const { return m_value.index() == 7 ? Kind::Integer : Kind(m_value.index()); }
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool IsText() const { return GetKind() == Kind::Text; }
  bool IsNumber() const { return GetKind() == Kind::Integer || GetKind() == Kind::Fraction; }
  bool IsList() const { return GetKind() == Kind::List; }
  bool IsObject() const { return GetKind() == Kind::Object; }

  bool GetBool(bool fallback = false) const;
  // Fractions without decimals, such as 3.0, also count as integers.
  std::int64_t GetInteger(std::int64_t fallback = 0) const;
  std::uint64_t GetUnsigned(std::uint64_t fallback = 0) const;
  double GetNumber(double fallback = 0) const;
  const std::string& GetText() const;
  // Returns a text without quotation marks, and any other value as JSON.
  std::string ToText() const;

  std::size_t GetSize() const;  // number of elements or members; 0 for other values
  std::span<const JsonValue> GetElements() const&;
  std::span<const Member> GetMembers() const&;  // returns the members in the order of the document
  const JsonValue& operator[](std::size_t index) const&;
  const JsonValue& operator[](std::string_view name) const&;
  // Overloads for temporary documents. Spans into them would dangle, so they are forbidden; operator[]
  // returns a copy.
  void GetElements() const&& = delete;
  void GetMembers() const&& = delete;
  JsonValue operator[](std::size_t index) const&& { return (*this)[index]; }
  JsonValue operator[](std::string_view name) const&& { return (*this)[name]; }
  bool Has(std::string_view name) const;

  JsonValue& Add(JsonValue element);  // appends to a list; any other value is first replaced by an empty list
  // Adds or replaces a member of an object; any other value is first replaced by an empty object.
  JsonValue& Set(std::string_view name, JsonValue value);
  void Remove(std::string_view name);

  // Copies the members into the fields of a record, as FromJson does.
  template <class T>
  void ReadInto(T& record) const
  {
    ReadInto(TypeOf<T>(), &record);
  }
  void ReadInto(const ValueType& type, void* record) const;

  bool operator==(const JsonValue&) const;

private:
  std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object, std::uint64_t>
      m_value;  // the types are in the order of Kind; uint64_t only holds integers above INT64_MAX
};

struct JsonValue::Member {
  std::string name;
  JsonValue value;

  bool operator==(const Member&) const = default;
};

template <std::integral T>
requires(!std::same_as<T, bool>) JsonValue::JsonValue(T value)
{
  if (std::in_range<std::int64_t>(value))
    m_value = std::int64_t(value);
  else
    m_value = std::uint64_t(value);
}

std::string ToJson(const JsonValue& value);
// Returns false if the text is no valid JSON. "reason" then receives the error and its position.
bool FromJson(std::string_view text, JsonValue& value, std::string* reason = nullptr);

std::string ToJson(const ValueType& type, const void* value);
bool FromJson(std::string_view text, const ValueType& type, void* value);

// Writes members in the order of REFLECT. Infinite numbers become 0, broken UTF-8 becomes U+FFFD.
template <class T>
std::string ToJson(const T& value)
{
  return ToJson(TypeOf<T>(), &value);
}

// Reads JSON into a record. Fields keep their value if they are missing or of another type in the text;
// unknown members are skipped. Returns false if the text is no valid JSON.
template <class T>
bool FromJson(std::string_view text, T& value)
{
  return FromJson(text, TypeOf<T>(), &value);
}

}  // namespace engine
