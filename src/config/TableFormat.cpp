#include "config/TableFormat.h"

#include <cstring>

namespace vessa {

using Kind = ValueType::Kind;

static bool IsPlain(const ValueType& type)
{
  return type.kind == Kind::Bool || type.kind == Kind::Signed || type.kind == Kind::Unsigned ||
         type.kind == Kind::Real || type.kind == Kind::Enumeration;
}

static void WriteCount(std::size_t count, std::string& bytes)
{
  const auto number = std::uint32_t(count);
  bytes.append(reinterpret_cast<const char*>(&number), sizeof(number));
}

void TableFormat::Write(const ValueType& type, const void* value, std::string& bytes)
{
  if (IsPlain(type)) {
    bytes.append(static_cast<const char*>(value), type.size);
  } else if (type.kind == Kind::Text) {
    const auto& text = *static_cast<const std::string*>(value);
    WriteCount(text.size(), bytes);
    bytes += text;
  } else if (type.kind == Kind::Shared) {
    const void* const held = type.shared.get(value);
    bytes += char(held != nullptr);
    if (held)
      Write(type.shared.element(), held, bytes);
  } else if (type.kind == Kind::List) {
    const std::size_t count = type.list.size(value);
    WriteCount(count, bytes);
    for (std::size_t i = 0; i < count; ++i)
      Write(type.list.element(), type.list.at(value, i), bytes);
  } else {
    for (const Field& field : type.fields())
      Write(field.type(), field.In(value), bytes);
  }
}

static bool ReadPlain(void* value, std::size_t size, std::string_view& bytes)
{
  if (bytes.size() < size)
    return false;
  std::memcpy(value, bytes.data(), size);
  bytes.remove_prefix(size);
  return true;
}

// A count larger than the number of remaining bytes is an error, so a damaged file can't cause huge
// allocations.
bool TableFormat::Read(const ValueType& type, void* value, std::string_view& bytes)
{
  if (type.kind == Kind::Bool || type.kind == Kind::Shared) {
    char flag = 0;
    if (!ReadPlain(&flag, 1, bytes) || flag < 0 || flag > 1)
      return false;
    if (type.kind == Kind::Bool)
      *static_cast<bool*>(value) = flag;
    return type.kind == Kind::Bool || !flag || Read(type.shared.element(), type.shared.make(value), bytes);
  }
  if (IsPlain(type))
    return ReadPlain(value, type.size, bytes);
  if (type.kind == Kind::Record) {
    for (const Field& field : type.fields()) {
      if (!Read(field.type(), field.In(value), bytes))
        return false;
    }
    return true;
  }
  std::uint32_t count = 0;
  if (!ReadPlain(&count, sizeof(count), bytes) || count > bytes.size())
    return false;
  if (type.kind == Kind::Text) {
    static_cast<std::string*>(value)->assign(bytes.substr(0, count));
    bytes.remove_prefix(count);
    return true;
  }
  for (std::uint32_t i = 0; i < count; ++i) {
    if (!Read(type.list.element(), type.list.add(value), bytes))
      return false;
  }
  return true;
}

}  // namespace vessa
