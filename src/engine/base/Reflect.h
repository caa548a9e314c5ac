#pragma once

#include "engine/base/ValueType.h"

// REFLECT lists the members of a record. It stands after the record, in the same namespace. REFLECT_ENUM
// lists the values of an enumeration. JSON, binary tables, templates and copies use the generated tables.
//
//   struct Prop { std::string id; int count = 0; };
//   REFLECT(Prop, id, count)
//
// REFLECT_FIELDS stands at the end of a component class and lists the members that templates can set.
//
// The functions that return the tables are templates, so that only source files that use a table generate it.

#define REFLECT(Type, ...)                                                                    \
  template <class = void>                                                                     \
  std::span<const engine::Field> FieldsOf(std::type_identity<Type>)                           \
  {                                                                                           \
    static constexpr engine::Field fields[] = {ENGINE_EACH(ENGINE_FIELD, Type, __VA_ARGS__)}; \
    return fields;                                                                            \
  }

#define REFLECT_FROM(Type, Base, ...)                                                              \
  template <class = void>                                                                          \
  std::span<const engine::Field> FieldsOf(std::type_identity<Type>)                                \
  {                                                                                                \
    static const auto fields = engine::JoinFields(FieldsOf(std::type_identity<Base>{}),            \
                                                  {ENGINE_EACH(ENGINE_FIELD, Type, __VA_ARGS__)}); \
    return fields;                                                                                 \
  }

#define REFLECT_ENUM(Type, ...)                                                                         \
  template <class = void>                                                                               \
  std::span<const engine::Enumerator> EnumeratorsOf(std::type_identity<Type>)                           \
  {                                                                                                     \
    static constexpr engine::Enumerator values[] = {ENGINE_EACH(ENGINE_ENUMERATOR, Type, __VA_ARGS__)}; \
    return values;                                                                                      \
  }

#define REFLECT_FIELDS(Type, ...) REFLECT_FIELDS_FROM(Type, engine::Component, __VA_ARGS__)

// Like REFLECT_FIELDS, for a component whose base class has reflected fields, too.
#define REFLECT_FIELDS_FROM(Type, Base, ...)                                                \
public:                                                                                     \
  using Reflected = Type;                                                                   \
  static constexpr std::string_view className = #Type;                                      \
  template <class = void>                                                                   \
  static std::span<const engine::Field> Fields()                                            \
  {                                                                                         \
    static const auto fields =                                                              \
        engine::JoinFields(Base::Fields(), {ENGINE_EACH(ENGINE_FIELD, Type, __VA_ARGS__)}); \
    return fields;                                                                          \
  }                                                                                         \
                                                                                            \
private:

namespace engine {

std::vector<Field> JoinFields(std::span<const Field> base, std::initializer_list<Field> own);

// Removes "m_" from a member's name: files and templates call the member m_bar "bar".
constexpr std::string_view FieldName(std::string_view member)
{
  return member.starts_with("m_") ? member.substr(2) : member;
}

}  // namespace engine

#define ENGINE_FIELD(Type, member) \
  {engine::FieldName(#member), offsetof(Type, member), &engine::TypeOf<decltype(Type::member)>},
#define ENGINE_ENUMERATOR(Type, value) {#value, static_cast<std::int64_t>(Type::value)},

// ENGINE_EACH calls a macro for each of up to 342 arguments. Macros can't call themselves, so ENGINE_STEP
// leaves a call of itself in its output, and the ENGINE_READ macros expand the output again and again.
#define ENGINE_EACH(macro, Type, ...) __VA_OPT__(ENGINE_READ_4(ENGINE_STEP(macro, Type, __VA_ARGS__)))
#define ENGINE_STEP(macro, Type, first, ...) \
  macro(Type, first) __VA_OPT__(ENGINE_AGAIN ENGINE_PARENTHESES(macro, Type, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_STEP
#define ENGINE_PARENTHESES ()
#define ENGINE_READ_4(...) ENGINE_READ_3(ENGINE_READ_3(ENGINE_READ_3(ENGINE_READ_3(__VA_ARGS__))))
#define ENGINE_READ_3(...) ENGINE_READ_2(ENGINE_READ_2(ENGINE_READ_2(ENGINE_READ_2(__VA_ARGS__))))
#define ENGINE_READ_2(...) ENGINE_READ_1(ENGINE_READ_1(ENGINE_READ_1(ENGINE_READ_1(__VA_ARGS__))))
#define ENGINE_READ_1(...) ENGINE_READ_0(ENGINE_READ_0(ENGINE_READ_0(ENGINE_READ_0(__VA_ARGS__))))
#define ENGINE_READ_0(...) __VA_ARGS__
