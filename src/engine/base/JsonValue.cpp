#include <boost/json/basic_parser_impl.hpp>
#include <charconv>

#include "engine/base/Json.h"
#include "engine/base/JsonText.h"

namespace engine {

static const JsonValue nothing;

JsonValue::JsonValue() = default;
JsonValue::JsonValue(double value) : m_value(value) {}
JsonValue::JsonValue(std::string value) : m_value(std::move(value)) {}
JsonValue::JsonValue(std::string_view value) : m_value(std::string(value)) {}
JsonValue::JsonValue(const char* value) : m_value(std::string(value)) {}
JsonValue::JsonValue(List elements) : m_value(std::move(elements)) {}
JsonValue::JsonValue(Object members) : m_value(std::move(members)) {}
JsonValue::JsonValue(const JsonValue&) = default;
JsonValue::JsonValue(JsonValue&&) noexcept = default;
JsonValue::~JsonValue() = default;

JsonValue& JsonValue::operator=(JsonValue other) noexcept
{
  m_value.swap(other.m_value);
  return *this;
}

bool JsonValue::operator==(const JsonValue&) const = default;

bool JsonValue::GetBool(bool fallback) const
{
  const bool* const value = std::get_if<bool>(&m_value);
  return value ? *value : fallback;
}

std::int64_t JsonValue::GetInteger(std::int64_t fallback) const
{
  if (const auto* const integer = std::get_if<std::int64_t>(&m_value))
    return *integer;
  const double* const fraction = std::get_if<double>(&m_value);
  const bool isWhole = fraction && std::abs(*fraction) < 0x1p63 && std::trunc(*fraction) == *fraction;
  return isWhole ? std::int64_t(*fraction) : fallback;
}

std::uint64_t JsonValue::GetUnsigned(std::uint64_t fallback) const
{
  if (const auto* const large = std::get_if<std::uint64_t>(&m_value))
    return *large;
  const std::int64_t integer = GetInteger(-1);
  return integer < 0 ? fallback : integer;
}

double JsonValue::GetNumber(double fallback) const
{
  if (const auto* const integer = std::get_if<std::int64_t>(&m_value))
    return double(*integer);
  if (const auto* const large = std::get_if<std::uint64_t>(&m_value))
    return double(*large);
  const double* const fraction = std::get_if<double>(&m_value);
  return fraction ? *fraction : fallback;
}

const std::string& JsonValue::GetText() const
{
  static const std::string none;
  const std::string* const text = std::get_if<std::string>(&m_value);
  return text ? *text : none;
}

std::string JsonValue::ToText() const
{
  return IsText() ? GetText() : ToJson(*this);
}

std::size_t JsonValue::GetSize() const
{
  return GetElements().size() + GetMembers().size();
}

std::span<const JsonValue> JsonValue::GetElements() const&
{
  const List* const list = std::get_if<List>(&m_value);
  return list ? std::span(*list) : std::span<const JsonValue>();
}

auto JsonValue::GetMembers() const& -> std::span<const Member>
{
  const Object* const object = std::get_if<Object>(&m_value);
  return object ? std::span(*object) : std::span<const Member>();
}

const JsonValue& JsonValue::operator[](std::size_t index) const&
{
  const auto elements = GetElements();
  return index < elements.size() ? elements[index] : nothing;
}

const JsonValue& JsonValue::operator[](std::string_view name) const&
{
  const auto members = GetMembers();
  const auto found = std::ranges::find(members, name, &Member::name);
  return found != members.end() ? found->value : nothing;
}

bool JsonValue::Has(std::string_view name) const
{
  return &(*this)[name] != &nothing;
}

JsonValue& JsonValue::Add(JsonValue element)
{
  if (!IsList())
    m_value = List();
  return std::get<List>(m_value).emplace_back(std::move(element));
}

JsonValue& JsonValue::Set(std::string_view name, JsonValue value)
{
  if (!IsObject())
    m_value = Object();
  auto& members = std::get<Object>(m_value);
  const auto found = std::ranges::find(members, name, &Member::name);
  if (found != members.end())
    return found->value = std::move(value);
  return members.emplace_back(Member{std::string(name), std::move(value)}).value;
}

void JsonValue::Remove(std::string_view name)
{
  if (IsObject())
    std::erase_if(std::get<Object>(m_value), [&](const Member& member) { return member.name == name; });
}

static void Write(const JsonValue& value, std::string& out)
{
  char separator = 0;
  const auto separate = [&](char first) { out += std::exchange(separator, ',') ? ',' : first; };
  switch (value.GetKind()) {
    case JsonValue::Kind::Null:
      out += "null";
      break;
    case JsonValue::Kind::Bool:
      out += value.GetBool() ? "true" : "false";
      break;
    case JsonValue::Kind::Integer:
      if (value.GetUnsigned() > std::uint64_t(INT64_MAX))
        json::WriteNumber(value.GetUnsigned(), out);
      else
        json::WriteNumber(value.GetInteger(), out);
      break;
    case JsonValue::Kind::Fraction:
      json::WriteNumber(value.GetNumber(), out);
      break;
    case JsonValue::Kind::Text:
      json::WriteText(value.GetText(), out);
      break;
    case JsonValue::Kind::List:
      for (const JsonValue& element : value.GetElements()) {
        separate('[');
        Write(element, out);
      }
      out += separator ? "]" : "[]";
      break;
    case JsonValue::Kind::Object:
      for (const auto& [name, member] : value.GetMembers()) {
        separate('{');
        json::WriteText(name, out);
        out += ':';
        Write(member, out);
      }
      out += separator ? "}" : "{}";
      break;
  }
}

std::string ToJson(const JsonValue& value)
{
  std::string out;
  Write(value, out);
  return out;
}

namespace {

// Receives the parser's events and builds a JsonValue. Names, texts and numbers can arrive in several pieces:
// on_..._part() gets all but the last one.
class Builder {
public:
  using Error = boost::system::error_code;
  using Piece = boost::json::string_view;
  static constexpr std::size_t max_object_size = -1, max_array_size = -1, max_key_size = -1,
                               max_string_size = -1;

  bool on_document_begin(Error&) { return true; }
  bool on_document_end(Error&) { return true; }
  bool on_object_begin(Error&) { return Open(true); }
  bool on_object_end(std::size_t, Error&) { return Close(); }
  bool on_array_begin(Error&) { return Open(false); }
  bool on_array_end(std::size_t, Error&) { return Close(); }
  bool on_key_part(Piece piece, std::size_t, Error&) { return Collect(piece); }
  bool on_key(Piece piece, std::size_t, Error&)
  {
    m_open.back().name = Take(piece);
    return true;
  }
  bool on_string_part(Piece piece, std::size_t, Error&) { return Collect(piece); }
  bool on_string(Piece piece, std::size_t, Error&) { return Put(Take(piece)); }
  bool on_number_part(Piece piece, Error&) { return Collect(piece); }
  bool on_int64(std::int64_t number, Piece, Error&) { return PutInteger(number); }
  bool on_uint64(std::uint64_t number, Piece, Error&) { return PutInteger(number); }
  // Converts the number again, as the parser's own result can be wrong in the last digit.
  bool on_double(double, Piece last, Error&)
  {
    const std::string text = Take(last);
    double number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return Put(number);
  }
  bool on_bool(bool value, Error&) { return Put(value); }
  bool on_null(Error&) { return Put({}); }
  bool on_comment_part(Piece, Error&) { return true; }
  bool on_comment(Piece, Error&) { return true; }

  JsonValue document;

private:
  struct Level {
    bool isObject;
    JsonValue::Object members;
    JsonValue::List elements;
    std::string name;
  };

  bool Collect(Piece piece)
  {
    m_pieces.append(piece.data(), piece.size());
    return true;
  }
  std::string Take(Piece last)
  {
    Collect(last);
    return std::exchange(m_pieces, {});
  }
  bool PutInteger(std::integral auto number)
  {
    m_pieces.clear();
    return Put(number);
  }
  bool Put(JsonValue value)
  {
    if (m_open.empty())
      document = std::move(value);
    else if (Level& level = m_open.back(); level.isObject)
      level.members.push_back({std::move(level.name), std::move(value)});
    else
      level.elements.push_back(std::move(value));
    return true;
  }
  bool Open(bool isObject)
  {
    m_open.push_back({isObject, {}, {}, {}});
    return true;
  }
  bool Close()
  {
    Level level = std::move(m_open.back());
    m_open.pop_back();
    return Put(level.isObject ? JsonValue(std::move(level.members)) : JsonValue(std::move(level.elements)));
  }

  std::vector<Level> m_open;
  std::string m_pieces;
};

}  // namespace

bool FromJson(std::string_view text, JsonValue& value, std::string* reason)
{
  boost::json::parse_options options;
  options.max_depth = 100;
  boost::json::basic_parser<Builder> parser(options);
  boost::system::error_code error;
  const std::size_t used = parser.write_some(false, text.data(), text.size(), error);
  if (error || used != text.size()) {
    if (reason)
      *reason = (error ? error.message() : "extra text") + " at byte " + std::to_string(used);
    return false;
  }
  value = std::move(parser.handler().document);
  return true;
}

}  // namespace engine
