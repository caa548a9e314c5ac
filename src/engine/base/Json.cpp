#include "engine/base/Json.h"

#include <cstring>
#include <utility>

#include "engine/base/JsonText.h"

namespace engine {

namespace {

using Kind = ValueType::Kind;

bool IsInteger(Kind kind)
{
  return kind == Kind::Signed || kind == Kind::Unsigned || kind == Kind::Enumeration;
}

template <class T>
T Load(const void* value)
{
  T loaded;
  std::memcpy(&loaded, value, sizeof loaded);
  return loaded;
}

template <class T>
void Store(T number, void* value)
{
  std::memcpy(value, &number, sizeof number);
}

// Reads an integer of any size as 64 bits.
std::int64_t LoadInteger(const ValueType& type, const void* value)
{
  const auto load = [&]<class Signed>(Signed) -> std::int64_t {
    if (type.kind == Kind::Unsigned)
      return Load<std::make_unsigned_t<Signed>>(value);
    return Load<Signed>(value);
  };
  switch (type.size) {
    case 1:
      return load(std::int8_t());
    case 2:
      return load(std::int16_t());
    case 4:
      return load(std::int32_t());
    default:
      return Load<std::int64_t>(value);
  }
}

void Write(const ValueType& type, const void* value, std::string& out);

void WriteRecord(const ValueType& type, const void* value, std::string& out)
{
  char separator = '{';
  for (const Field& field : type.fields()) {
    out += std::exchange(separator, ',');
    json::WriteText(field.name, out);
    out += ':';
    Write(field.type(), field.In(value), out);
  }
  out += separator == '{' ? "{}" : "}";
}

void WriteList(const ValueType& type, const void* value, std::string& out)
{
  char separator = '[';
  for (std::size_t i = 0; i < type.list.size(value); ++i) {
    out += std::exchange(separator, ',');
    Write(type.list.element(), type.list.at(value, i), out);
  }
  out += separator == '[' ? "[]" : "]";
}

void WriteMap(const ValueType& type, const void* value, std::string& out)
{
  char separator = '{';
  type.map.forEach(value, [&](std::string_view key, const void* element) {
    out += std::exchange(separator, ',');
    json::WriteText(key, out);
    out += ':';
    Write(type.map.element(), element, out);
  });
  out += separator == '{' ? "{}" : "}";
}

void Write(const ValueType& type, const void* value, std::string& out)
{
  switch (type.kind) {
    case Kind::Bool:
      out += Load<bool>(value) ? "true" : "false";
      break;
    case Kind::Signed:
    case Kind::Enumeration:
      json::WriteNumber(LoadInteger(type, value), out);
      break;
    case Kind::Unsigned:
      json::WriteNumber(std::uint64_t(LoadInteger(type, value)), out);
      break;
    case Kind::Real:
      if (type.size == sizeof(float))
        json::WriteNumber(Load<float>(value), out);
      else
        json::WriteNumber(Load<double>(value), out);
      break;
    case Kind::Text:
      json::WriteText(*static_cast<const std::string*>(value), out);
      break;
    case Kind::Record:
      if (type.fields)
        WriteRecord(type, value, out);
      else
        json::WriteText(type.toText ? type.toText(value) : "", out);
      break;
    case Kind::List:
      WriteList(type, value, out);
      break;
    case Kind::Map:
      WriteMap(type, value, out);
      break;
    case Kind::Shared:
      if (const void* const element = type.shared.get(value))
        Write(type.shared.element(), element, out);
      else
        out += "null";
      break;
    case Kind::Reference:
      out += "null";
      break;
  }
}

template <class T>
void StoreInteger(const JsonValue& json, void* value)
{
  const T kept = Load<T>(value);
  const auto read = [&] {
    if constexpr (std::is_signed_v<T>)
      return json.GetInteger(kept);
    else
      return json.GetUnsigned(kept);
  }();
  if (std::in_range<T>(read))
    Store(T(read), value);
}

void StoreInteger(const JsonValue& json, const ValueType& type, void* value)
{
  const bool isSigned = type.kind != Kind::Unsigned;
  switch (type.size) {
    case 1:
      return isSigned ? StoreInteger<std::int8_t>(json, value) : StoreInteger<std::uint8_t>(json, value);
    case 2:
      return isSigned ? StoreInteger<std::int16_t>(json, value) : StoreInteger<std::uint16_t>(json, value);
    case 4:
      return isSigned ? StoreInteger<std::int32_t>(json, value) : StoreInteger<std::uint32_t>(json, value);
    default:
      return isSigned ? StoreInteger<std::int64_t>(json, value) : StoreInteger<std::uint64_t>(json, value);
  }
}

void Read(const JsonValue& json, const ValueType& type, void* value);

// Members mostly stand in the order of the fields, so each search begins behind the member that was found
// last.
void ReadRecord(std::span<const JsonValue::Member> members, const ValueType& type, void* value)
{
  std::size_t next = 0;
  for (const Field& field : type.fields()) {
    for (std::size_t i = 0; i < members.size(); ++i) {
      const std::size_t place = (next + i) % members.size();
      if (members[place].name == field.name) {
        Read(members[place].value, field.type(), field.In(value));
        next = place + 1;
        break;
      }
    }
  }
}

void Read(const JsonValue& json, const ValueType& type, void* value)
{
  if (type.kind == Kind::Bool) {
    *static_cast<bool*>(value) = json.GetBool(*static_cast<bool*>(value));
  } else if (type.kind == Kind::Text && json.IsText()) {
    *static_cast<std::string*>(value) = json.GetText();
  } else if (type.kind == Kind::Real && json.IsNumber()) {
    type.size == sizeof(float) ? Store(float(json.GetNumber()), value) : Store(json.GetNumber(), value);
  } else if (type.kind == Kind::Record && type.fields && json.IsObject()) {
    ReadRecord(json.GetMembers(), type, value);
  } else if (type.kind == Kind::Record && type.fromText && json.IsText()) {
    type.fromText(json.GetText(), value);
  } else if (type.kind == Kind::List && json.IsList()) {
    type.list.clear(value);
    for (const JsonValue& element : json.GetElements())
      Read(element, type.list.element(), type.list.add(value));
  } else if (type.kind == Kind::Map && json.IsObject()) {
    type.map.clear(value);
    for (const auto& [key, element] : json.GetMembers()) {
      if (void* const added = type.map.add(value, key))
        Read(element, type.map.element(), added);
    }
  } else if (type.kind == Kind::Shared) {
    if (json.IsNull())
      type.shared.clear(value);
    else
      Read(json, type.shared.element(), type.shared.make(value));
  } else if (IsInteger(type.kind) && json.IsNumber()) {
    StoreInteger(json, type, value);
  }
}

}  // namespace

std::string ToJson(const ValueType& type, const void* value)
{
  std::string out;
  Write(type, value, out);
  return out;
}

bool FromJson(std::string_view text, const ValueType& type, void* value)
{
  JsonValue json;
  if (!FromJson(text, json))
    return false;
  json.ReadInto(type, value);
  return true;
}

void JsonValue::ReadInto(const ValueType& type, void* record) const
{
  Read(*this, type, record);
}

}  // namespace engine
