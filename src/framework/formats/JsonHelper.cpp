/*
 * Indents JSON by parsing it and writing the parsed value again, with two spaces for each level.
 */
#include "framework/formats/JsonHelper.h"

namespace vessa {

static void WriteIndented(const JsonValue& value, std::size_t depth, std::string& out)
{
  const bool isList = value.IsList();
  // Whatever has no elements, such as an empty list, stays on one line and ends the recursion.
  if (value.GetSize() == 0) {
    out += ToJson(value);
    return;
  }
  const auto beginLine = [&out](std::size_t depth) { out.append(1, '\n').append(2 * depth, ' '); };
  char separator = isList ? '[' : '{';
  for (std::size_t i = 0; i < value.GetSize(); ++i) {
    // Puts the opening bracket before the first element and a comma before the later ones.
    out += std::exchange(separator, ',');
    beginLine(depth + 1);
    if (!isList)
      out += ToJson(JsonValue(value.GetMembers()[i].name)) + ": ";
    WriteIndented(isList ? value[i] : value.GetMembers()[i].value, depth + 1, out);
  }
  beginLine(depth);
  out += isList ? ']' : '}';
}

std::string JsonHelper::Indent(std::string_view json)
{
  JsonValue value;
  FromJson(json, value);
  std::string out;
  WriteIndented(value, 0, out);
  return out;
}

}  // namespace vessa
