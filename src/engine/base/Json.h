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

// Any JSON, for documents that no record describes. Reading never fails: what is missing or of another kind
// gives null, nothing or the fallback.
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
  JsonValue(Object members);  // in this order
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
  std::int64_t GetInteger(std::int64_t fallback = 0) const;  // a fraction such as 3.0 is one too
  std::uint64_t GetUnsigned(std::uint64_t fallback = 0) const;
  double GetNumber(double fallback = 0) const;
  const std::string& GetText() const;
  // A text as it is, anything else as its JSON.
  std::string ToText() const;

  std::size_t GetSize() const;  // of a list or an object
  std::span<const JsonValue> GetElements() const&;
  std::span<const Member> GetMembers() const&;  // in the document's order
  const JsonValue& operator[](std::size_t index) const&;
  const JsonValue& operator[](std::string_view name) const&;
  // Of a document that nobody holds, loops would go through what is gone.
  void GetElements() const&& = delete;
  void GetMembers() const&& = delete;
  JsonValue operator[](std::size_t index) const&& { return (*this)[index]; }
  JsonValue operator[](std::string_view name) const&& { return (*this)[name]; }
  bool Has(std::string_view name) const;

  JsonValue& Add(JsonValue element);                       // makes it a list
  JsonValue& Set(std::string_view name, JsonValue value);  // makes it an object
  void Remove(std::string_view name);

  // As FromJson does.
  template <class T>
  void ReadInto(T& record) const
  {
    ReadInto(TypeOf<T>(), &record);
  }
  void ReadInto(const ValueType& type, void* record) const;

  bool operator==(const JsonValue&) const;

private:
  std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object, std::uint64_t>
      m_value;  // in the order of Kind; unsigned are only those integers that need it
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
// Can tell why a text is no JSON, and where.
bool FromJson(std::string_view text, JsonValue& value, std::string* reason = nullptr);

std::string ToJson(const ValueType& type, const void* value);
bool FromJson(std::string_view text, const ValueType& type, void* value);

// Members in their listed order. What JSON can't hold (infinite numbers, broken UTF-8) becomes 0 or U+FFFD.
template <class T>
std::string ToJson(const T& value)
{
  return ToJson(TypeOf<T>(), &value);
}

// Keeps the present values of members that are missing or of another type, and skips unknown ones. False: the
// text is no JSON.
template <class T>
bool FromJson(std::string_view text, T& value)
{
  return FromJson(text, TypeOf<T>(), &value);
}

}  // namespace engine
