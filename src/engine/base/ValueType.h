#pragma once

#include <charconv>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

struct ValueType;

// A member of a record, as REFLECT lists it.
struct Field {
  std::string_view name;
  std::size_t offset;
  const ValueType& (*type)();

  void* In(void* owner) const { return static_cast<std::byte*>(owner) + offset; }
  const void* In(const void* owner) const { return static_cast<const std::byte*>(owner) + offset; }
};

// A value of an enum, as REFLECT_ENUM lists it.
struct Enumerator {
  std::string_view name;
  std::int64_t value;
};

// Describes a type at runtime, so that JSON, templates and copies can read, write and copy its values. There
// is one table for each type, see TypeOf().
struct ValueType {
  enum class Kind : std::uint8_t {
    Bool,
    Signed,
    Unsigned,
    Real,
    Text,
    Enumeration,
    Record,
    List,
    Map,     // a map whose keys are texts or integers
    Shared,  // a std::shared_ptr
    Reference
  };

  Kind kind;
  std::uint8_t size;  // size of a number or enumeration in bytes
  void (*copy)(const void* from, void* to);

  std::span<const Enumerator> (*enumerators)();
  std::span<const Field> (*fields)();
  // Only set for records that can be written as a short text, such as "#ff7a59" for a colour; otherwise null.
  // ToJson() writes this text only if the record has no fields.
  bool (*fromText)(std::string_view, void*);
  std::string (*toText)(const void*);

  struct ListOperations {
    std::size_t (*size)(const void*);
    const void* (*at)(const void*, std::size_t);
    void* (*add)(void*);
    void (*clear)(void*);
    const ValueType& (*element)();
  } list;

  struct MapOperations {
    void (*forEach)(const void*, const std::function<void(std::string_view key, const void* value)>&);
    // Returns the value of this key, and adds the key if it is new. Returns null if the map's keys are
    // integers and this text isn't one.
    void* (*add)(void*, std::string_view key);
    void (*clear)(void*);
    const ValueType& (*element)();
  } map;

  struct SharedOperations {
    const void* (*get)(const void*);  // returns the value, or null for an empty pointer
    void* (*make)(void*);
    void (*clear)(void*);
    const ValueType& (*element)();
  } shared;

  struct ReferenceOperations {
    bool required;
    bool (*fits)(Tracked*);
    void (*set)(void*, Tracked*);
    Tracked* (*get)(const void*);
  } reference;
};

template <class T>
const ValueType& TypeOf();

template <class Key>
std::string KeyToText(const Key& key)
{
  if constexpr (std::is_same_v<Key, std::string>)
    return key;
  else
    return std::to_string(std::int64_t(key));
}

template <class Key>
bool KeyFromText(std::string_view text, Key& key)
{
  if constexpr (std::is_same_v<Key, std::string>) {
    key = text;
    return true;
  } else {
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    key = Key(number);
    return error == std::errc() && end == text.data() + text.size();
  }
}

template <class T>
concept HasText = requires(T& value)
{
  FromText(std::string_view(), value);
};

template <class T>
constexpr ValueType::ListOperations MakeListOperations()
{
  return {
      .size = [](const void* list) { return static_cast<const T*>(list)->size(); },
      .at = [](const void* list, std::size_t i) -> const void* { return &(*static_cast<const T*>(list))[i]; },
      .add = [](void* list) -> void* { return &static_cast<T*>(list)->emplace_back(); },
      .clear = [](void* list) { static_cast<T*>(list)->clear(); },
      .element = &TypeOf<typename T::value_type>,
  };
}

template <class T>
constexpr ValueType::MapOperations MakeMapOperations()
{
  return {
      .forEach =
          [](const void* map, const std::function<void(std::string_view, const void*)>& function) {
            for (const auto& [key, value] : *static_cast<const T*>(map))
              function(KeyToText(key), &value);
          },
      .add = [](void* map, std::string_view text) -> void* {
        typename T::key_type key{};
        return KeyFromText(text, key) ? &(*static_cast<T*>(map))[key] : nullptr;
      },
      .clear = [](void* map) { static_cast<T*>(map)->clear(); },
      .element = &TypeOf<typename T::mapped_type>,
  };
}

template <class T>
constexpr ValueType::SharedOperations MakeSharedOperations()
{
  return {
      .get = [](const void* pointer) -> const void* { return static_cast<const T*>(pointer)->get(); },
      .make = [](void* pointer) -> void* {
        auto made = std::make_shared<typename T::element_type>();
        void* const value = made.get();
        *static_cast<T*>(pointer) = std::move(made);
        return value;
      },
      .clear = [](void* pointer) { static_cast<T*>(pointer)->reset(); },
      .element = &TypeOf<typename T::element_type>,
  };
}

template <class T>
constexpr ValueType::ReferenceOperations MakeReferenceOperations()
{
  using Target = typename T::Target;
  return {
      .required = std::is_same_v<T, Ref<Target>>,
      .fits = [](Tracked* object) { return dynamic_cast<Target*>(object) != nullptr; },
      .set = [](void* field, Tracked* object) { *static_cast<T*>(field) = T(dynamic_cast<Target*>(object)); },
      .get = [](const void* field) { return dynamic_cast<Tracked*>(static_cast<const T*>(field)->Get()); },
  };
}

template <class T>
constexpr void DescribeRecord(ValueType& type)
{
  constexpr bool hasFields = requires
  {
    FieldsOf(std::type_identity<T>{});
  };
  static_assert(hasFields || HasText<T>, "this type needs a REFLECT or a FromText");
  if constexpr (hasFields)
    type.fields = [] { return FieldsOf(std::type_identity<T>{}); };
  if constexpr (HasText<T>)
    type.fromText = [](std::string_view text, void* value) {
      return FromText(text, *static_cast<T*>(value));
    };
  if constexpr (requires(const T& value) { ToText(value); })
    type.toText = [](const void* value) { return ToText(*static_cast<const T*>(value)); };
}

// Returns the values of an enum. Without REFLECT_ENUM they have no names: JSON works nevertheless, as it uses
// numbers, but templates can't set such a value.
template <class T>
std::span<const Enumerator> GetEnumerators()
{
  if constexpr (requires { EnumeratorsOf(std::type_identity<T>{}); })
    return EnumeratorsOf(std::type_identity<T>{});
  else
    return {};
}

template <class T>
constexpr ValueType MakeValueType()
{
  using Kind = ValueType::Kind;
  ValueType type{};
  type.size = sizeof(T) < 256 ? sizeof(T) : 0;
  type.copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  if constexpr (std::is_same_v<T, bool>) {
    type.kind = Kind::Bool;
  } else if constexpr (std::is_integral_v<T>) {
    type.kind = std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned;
  } else if constexpr (std::is_floating_point_v<T>) {
    type.kind = Kind::Real;
  } else if constexpr (std::is_same_v<T, std::string>) {
    type.kind = Kind::Text;
  } else if constexpr (std::is_enum_v<T>) {
    type.kind = Kind::Enumeration;
    type.enumerators = &GetEnumerators<T>;
  } else if constexpr (requires { typename T::Target; }) {
    type.kind = Kind::Reference;
    type.reference = MakeReferenceOperations<T>();
    // Pointers with a FromText are left out of the next case. They are resources, such as sprites, which
    // templates refer to by name.
  } else if constexpr (requires { typename T::element_type; } && !HasText<T>) {
    type.kind = Kind::Shared;
    type.shared = MakeSharedOperations<T>();
  } else if constexpr (requires { typename T::mapped_type; }) {
    type.kind = Kind::Map;
    type.map = MakeMapOperations<T>();
  } else if constexpr (requires { typename T::value_type; }) {
    type.kind = Kind::List;
    type.list = MakeListOperations<T>();
  } else {
    type.kind = Kind::Record;
    DescribeRecord<T>(type);
  }
  return type;
}

template <class T>
const ValueType& TypeOf()
{
  static constexpr ValueType type = MakeValueType<T>();
  return type;
}

}  // namespace engine
