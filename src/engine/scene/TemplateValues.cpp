#include "engine/scene/TemplateValues.h"

#include <algorithm>
#include <charconv>

#include "engine/drawing/Styles.h"

namespace engine {

namespace {

template <class T>
void ReadNumber(std::string_view text, void* value)
{
  const auto [end, error] = std::from_chars(text.begin(), text.end(), *static_cast<T*>(value));
  if (error != std::errc() || end != text.end())
    throw TemplateError(Quoted(text) + " is not a valid number");
}

void ReadInteger(std::string_view text, bool isSigned, int size, void* value)
{
  switch (size) {
    case 1:
      return isSigned ? ReadNumber<std::int8_t>(text, value) : ReadNumber<std::uint8_t>(text, value);
    case 2:
      return isSigned ? ReadNumber<std::int16_t>(text, value) : ReadNumber<std::uint16_t>(text, value);
    case 4:
      return isSigned ? ReadNumber<std::int32_t>(text, value) : ReadNumber<std::uint32_t>(text, value);
    default:
      return isSigned ? ReadNumber<std::int64_t>(text, value) : ReadNumber<std::uint64_t>(text, value);
  }
}

// Returns the value in the styles for a name such as "@accent", and other texts unchanged.
std::string_view Resolve(std::string_view text, std::string& memory)
{
  if (!text.starts_with('@'))
    return text;
  const std::string_view name = text.substr(1);
  if (Styles::Has(name))
    return memory = Styles::GetValue(name);
  if (Styles::FindColor(name))
    throw TemplateError("this field can't follow the skin, so add ':light' or ':dark' to " + Quoted(text));
  throw TemplateError("styles.xml has no " + Quoted(name));
}

std::string_view TakeWord(std::string_view& text)
{
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
  const std::string_view word = text.substr(0, text.find(' '));
  text.remove_prefix(word.size());
  return word;
}

void ReadAxis(std::string_view text, Place& place, float Vec2::*axis, const std::string_view (&edges)[3])
{
  const std::string_view edge = TakeWord(text);
  float numbers[4];
  int count = 0;
  std::string memory;
  for (std::string_view word = TakeWord(text); !word.empty(); word = TakeWord(text)) {
    if (count == 4)
      throw TemplateError("too many numbers after " + Quoted(edge));
    ReadNumber<float>(Resolve(word, memory), &numbers[count++]);
  }

  float from, to, inset, size;
  const auto found = std::ranges::find(edges, edge);
  if (found != std::end(edges)) {
    if (count != 1 && count != 2)
      throw TemplateError(Quoted(edge) + " needs a size, or an inset and a size");
    // 0 for the left or lower edge, 0.5 for the middle, 1 for the right or upper edge.
    from = to = (found - edges) * 0.5f;
    size = numbers[count - 1];
    inset = count == 2 ? numbers[0] : 0;
    inset = from == 1 ? -inset - size : inset - size * from;
  } else {
    const int shares = edge == "part" ? 2 : 0;
    if (edge != "fill" && edge != "part")
      throw TemplateError("there is no edge " + Quoted(edge));
    if (count < shares)
      throw TemplateError("'part' needs two numbers from 0 to 1: where it begins and ends in the parent");
    const int margins = count - shares;
    if (margins > 2)
      throw TemplateError("too many numbers after " + Quoted(edge));
    from = shares ? numbers[0] : 0;
    to = shares ? numbers[1] : 1;
    inset = margins > 0 ? numbers[shares] : 0;
    size = -inset - (margins > 0 ? numbers[count - 1] : 0);
  }
  place.anchorMin.*axis = from;
  place.anchorMax.*axis = to;
  place.size.*axis = size;
  (axis == &Vec2::x ? place.position.x : place.position.y) = inset + place.pivot.*axis * size;
}

}  // namespace

void ReadValue(std::string_view text, const ValueType& type, void* value)
{
  using Kind = ValueType::Kind;
  if (&type == &TypeOf<StyleColor>() && FromText(text, *static_cast<StyleColor*>(value)))
    return;  // a name such as "@accent" is kept, since its colour depends on the skin
  std::string memory;
  text = Resolve(text, memory);
  if (type.kind == Kind::Bool) {
    if (text != "true" && text != "false")
      throw TemplateError(Quoted(text) + " is neither true nor false");
    *static_cast<bool*>(value) = text == "true";
  } else if (type.kind == Kind::Signed || type.kind == Kind::Unsigned) {
    ReadInteger(text, type.kind == Kind::Signed, type.size, value);
  } else if (type.kind == Kind::Real) {
    type.size == sizeof(float) ? ReadNumber<float>(text, value) : ReadNumber<double>(text, value);
  } else if (type.kind == Kind::Text) {
    *static_cast<std::string*>(value) = text;
  } else if (type.kind == Kind::Enumeration) {
    const auto values = type.enumerators();
    const auto found = std::ranges::find(values, text, &Enumerator::name);
    if (found == values.end())
      throw TemplateError("there is no value " + Quoted(text));
    ReadInteger(std::to_string(found->value), true, type.size, value);
  } else if (!type.fromText) {
    throw TemplateError("use a child element for this field, not an attribute");
  } else if (!type.fromText(text, value)) {
    throw TemplateError(Quoted(text) + " is not a valid value");
  }
}

void ReadRect(std::string_view text, Place& place)
{
  const std::size_t comma = text.find(',');
  const bool isBoth = comma == text.npos;
  ReadAxis(text.substr(0, comma), place, &Vec2::x, {"left", "center", "right"});
  ReadAxis(isBoth ? text : text.substr(comma + 1), place, &Vec2::y,
           {"bottom", isBoth ? "center" : "middle", "top"});
}

}  // namespace engine
