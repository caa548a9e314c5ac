/*
 * Converts one JSON table to binary, guided by the type description of its rows. The main function
 * finds the table type by name and gives the file's text to Make. There the text is parsed,
 * Prepare checks it and turns enumeration names into numbers, and the typed rows are written after
 * the table's type id. Errors travel up as exceptions, so the output file is written only after
 * the whole conversion has succeeded.
 */
#include <algorithm>
#include <iostream>
#include <stdexcept>

#include "common/Maker.h"
#include "config/Tables.h"
#include "engine/base/Json.h"

using namespace vessa;

namespace {

// Replaces the names of enumeration values by their numbers. Throws if the game couldn't read the value.
void Prepare(const ValueType& type, JsonValue& value, const std::string& place)
{
  using Kind = ValueType::Kind;
  const auto require = [&](bool isRight, const std::string& complaint) {
    if (!isRight)
      throw std::runtime_error(place + " " + complaint);
  };
  if (type.kind == Kind::Enumeration) {
    for (const Enumerator& member : type.enumerators()) {
      if (value.GetText() == member.name)
        value = member.value;
    }
    // A matched name has become a number by now, so a value that is still text matched no
    // enumerator.
    require(value.IsNumber(), "has no value " + value.ToText());
  } else if (type.kind == Kind::List) {
    require(value.IsList(), "is no list");
    JsonValue::List elements(value.GetElements().begin(), value.GetElements().end());
    // Changes the copied elements in place; the assignment after the loop puts them back into the
    // value.
    for (JsonValue& element : elements)
      Prepare(type.list.element(), element, place);
    value = std::move(elements);
  } else if (type.kind == Kind::Record) {
    require(value.IsObject(), "is no object");
    JsonValue::Object members(value.GetMembers().begin(), value.GetMembers().end());
    for (auto& [name, member] : members) {
      const auto fields = type.fields();
      const auto field = std::ranges::find(fields, name, &Field::name);
      require(field != fields.end(), "has no member " + name);
      // Extends the path for complaints: a bad member "cost" is reported as "a row.cost". List
      // elements keep the place of their list.
      Prepare(field->type(), member, place + "." + name);
    }
    value = std::move(members);
  } else if (type.kind == Kind::Text) {
    require(value.IsText(), "is no text");
  } else if (type.kind == Kind::Signed || type.kind == Kind::Real) {
    require(value.IsNumber(), "is no number");
  }
}

template <class Table>
std::string Make(const std::string& source)
{
  JsonValue rows;
  if (std::string reason; !FromJson(source, rows, &reason))
    throw std::runtime_error(reason);
  const ValueType& type = TypeOf<std::vector<typename Table::Row>>();
  // Must come before ReadInto, while the rows are still JSON whose enumeration names can be
  // replaced.
  Prepare(type, rows, "a row");
  std::vector<typename Table::Row> read;
  rows.ReadInto(read);

  std::string bytes;
  TableFormat::Write(TypeOf<std::int32_t>(), &Table::typeId, bytes);
  TableFormat::Write(type, &read, bytes);
  const Table check(bytes);  // throws if a key appears twice
  return bytes;
}

}  // namespace

// make_table TABLE SOURCE.json OUTPUT: converts a table from JSON to the game's binary format
int main(int count, char** arguments)
{
  if (count != 4)
    return 2;
  const std::string wanted = arguments[1];
  std::string bytes;
  try {
    // The wanted name is known only at run time, so this visits the tables and calls Make with the
    // type of the matching one.
    GameConfig::Tables().ForEach([&]<class T>(const std::string& name, const std::shared_ptr<T>&) {
      if (name == wanted)
        bytes = Make<T>(maker::ReadFile(arguments[2]));
    });
    // Make's result starts with the type id, so empty bytes mean that no table matched.
    if (bytes.empty())
      throw std::runtime_error("there is no table of this name");
    maker::WriteFile(arguments[3], bytes);
  } catch (const std::exception& error) {
    std::cerr << arguments[2] << ": " << error.what() << "\n";
    return 1;
  }
}
