/*
 * Turns a stored binary object graph into JSON in two passes. First TakeValue() consumes the bytes
 * part by part and files classes, objects and texts under their IDs. Then WriteObject() starts at
 * the first object, follows the references and builds the text. The passes are separate because a
 * reference may name an object that is stored further on. Damaged input ends either pass with an
 * exception, which SerializeCenter::ReadAsJson() logs and turns into an empty text.
 */
#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <map>
#include <stdexcept>
#include <vector>

#include "engine/base/JsonText.h"
#include "engine/base/Log.h"
#include "framework/formats/ObjectGraph.h"
#include "framework/formats/SerializeCenter.h"

namespace vessa {

using namespace graph;

namespace {

// An object is written out again for each reference to it, so a short file can give a very long
// text. That is why the JSON has a limit of its own beside the number of values.
constexpr std::size_t mostValues = 1'000'000, longestJson = 50'000'000;
constexpr int deepest = 100;  // limit for objects nested inside each other

// A value as JSON. If the value refers to an object or a text, json is empty and reference is the ID.
struct Value {
  std::string json;
  // 0 means that json holds the value itself.
  int reference = 0;
};

// Description of a stored class. Its objects contain their values in the order of the members.
struct Class {
  struct Member {
    std::string name;
    MemberType type{};
    // Only filled for numbers and arrays of numbers.
    Number number{};
  };
  std::string name;
  std::vector<Member> members;
};

// A stored object, list or array.
struct Object {
  // Points into Reader::m_classes. That is a deque because its elements keep their addresses while
  // more classes are added at the end.
  const Class* type = nullptr;  // null for an array
  std::vector<Value> values;
};

// Reads one stored object graph and writes it as JSON. Throws std::runtime_error for bytes that are damaged,
// too large or of an unknown kind.
class Reader {
public:
  explicit Reader(std::string_view bytes) : m_bytes(bytes) {}

  std::string ReadAsJson(const std::string& className)
  {
    if (Take<Part>() != Part::Header)
      throw std::runtime_error("it doesn't begin with the header of an object graph");
    const int first = Take<int>();
    // Three numbers of 4 bytes each: the ID of the headers and the two halves of the format
    // version. Writer::Write() puts -1, 1 and 0 there.
    Skip(12);
    // If the bytes run out before the end mark, TakeValue() is still called and throws. Its result
    // can be dropped, since the objects are found through m_objects.
    while (m_bytes.empty() || Part(m_bytes.front()) != Part::End)
      TakeValue(0);
    const Object& object = GetObject(first);
    if (!object.type || GetLastPart(object.type->name) != className)
      throw std::runtime_error("it holds another class: " + (object.type ? object.type->name : "an array"));
    std::string json;
    WriteObject(first, 0, json);
    return json;
  }

private:
  // Removes the namespace and the outer classes from a name.
  static std::string_view GetLastPart(std::string_view name)
  {
    // "Game.Save+Item" gives "Item". Without a separator, find_last_of() returns npos, and npos +
    // 1 wraps round to 0, so the whole name is kept.
    return name.substr(name.find_last_of(".+") + 1);
  }

  std::string_view Skip(std::size_t size)
  {
    // All bytes are consumed through this method, so this check covers every Take. Code that only
    // peeks at the front tests for empty bytes itself.
    if (size > m_bytes.size())
      throw std::runtime_error("it is cut short");
    const std::string_view skipped = m_bytes.substr(0, size);
    m_bytes.remove_prefix(size);
    return skipped;
  }

  template <class T>
  T Take()
  {
    T number;
    // Copied because the number may lie at an address that isn't aligned for T. The format is
    // little-endian, and the bytes aren't swapped here.
    std::memcpy(&number, Skip(sizeof number).data(), sizeof number);
    return number;
  }

  std::string TakeText()
  {
    std::size_t size = 0;
    // The length is stored in groups of 7 bits, lowest first, and a set high bit announces another
    // byte. The bytes 172 and 2 give 44 + (2 << 7) = 300. The fifth byte has shift 28, so a sixth
    // one is refused.
    for (int shift = 0, byte = 128; byte & 128; shift += 7) {
      byte = Take<std::uint8_t>();
      if (shift > 28)
        throw std::runtime_error("a text has an invalid length");
      size |= std::size_t(byte & 127) << shift;
    }
    return std::string(Skip(size));
  }

  template <class T>
  std::string TakeNumberAs()
  {
    std::string json;
    json::WriteNumber(Take<T>(), json);
    return json;
  }

  std::string TakeNumber(Number type)
  {
    switch (type) {
      case Number::Bool:
        return Take<std::uint8_t>() ? "true" : "false";
      case Number::Byte:
        return TakeNumberAs<std::uint8_t>();
      case Number::SByte:
        return TakeNumberAs<std::int8_t>();
      case Number::Int16:
        return TakeNumberAs<std::int16_t>();
      case Number::UInt16:
        return TakeNumberAs<std::uint16_t>();
      case Number::Int32:
        return TakeNumberAs<std::int32_t>();
      case Number::UInt32:
        return TakeNumberAs<std::uint32_t>();
      case Number::Int64:
      case Number::TimeSpan:
      // Times stay the stored 64-bit integer and don't become a date text.
      case Number::DateTime:
        return TakeNumberAs<std::int64_t>();
      case Number::UInt64:
        return TakeNumberAs<std::uint64_t>();
      case Number::Single:
        return TakeNumberAs<float>();
      case Number::Double:
        return TakeNumberAs<double>();
      // Char and Decimal end here too, although the format has codes for them.
      default:
        throw std::runtime_error("it has numbers of an unknown kind");
    }
  }

  Value TakeValue(int depth)
  {
    if (depth > deepest)
      throw std::runtime_error("its objects are nested too deeply");
    const Part part = Take<Part>();
    switch (part) {
      // A library part only stands in front of the next value. Counting it as a level makes a long
      // row of such parts end at the depth limit.
      case Part::Library:
        Skip(4);
        TakeText();
        return TakeValue(depth + 1);
      case Part::ClassAgain:
      case Part::SystemClass:
      case Part::Class:
        return TakeObject(part, depth);
      case Part::Array:
      case Part::NumberArray:
      case Part::ObjectArray:
      case Part::TextArray:
        return TakeArray(part, depth);
      case Part::Text: {
        const int id = Take<int>();
        std::string json;
        json::WriteText(TakeText(), json);
        // Kept under its ID, because later references can name a text just like an object.
        m_texts[id] = json;
        return {json};
      }
      case Part::TypedNumber:
        return {TakeNumber(Take<Number>())};
      case Part::Reference:
        return {"", Take<int>()};
      case Part::Null:
        return {"null"};
      // Rows of nulls also end here outside an array, since only TakeArray() looks for them.
      default:
        throw std::runtime_error("it has an unknown part " + std::to_string(int(part)));
    }
  }

  void Add(Object& object, Value value)
  {
    // Counts across the whole graph. The size of the file is no bound for this: a ManyNulls part
    // has 5 bytes but can stand for millions of elements.
    if (++m_values > mostValues)
      throw std::runtime_error("it is too large");
    object.values.push_back(std::move(value));
  }

  Value TakeObject(Part part, int depth)
  {
    const int id = Take<int>();
    // The class has to be filed before the values are taken. A nested object of the same class
    // refers to it by this ID while the outer object is still being read.
    const Class* const type = part == Part::ClassAgain
                                  ? FindClass(Take<int>())
                                  : &m_classes.emplace_back(id, TakeClass(part == Part::Class)).second;
    Object object{type};
    for (const Class::Member& member : type->members)
      Add(object,
          member.type == MemberType::Number ? Value{TakeNumber(member.number)} : TakeValue(depth + 1));
    m_objects[id] = std::move(object);
    return {"", id};
  }

  // Returns the class of an earlier object, even if that object hasn't been read completely yet.
  const Class* FindClass(int firstObject) const
  {
    const auto found = std::ranges::find(m_classes, firstObject, &std::pair<int, Class>::first);
    if (found == m_classes.end())
      throw std::runtime_error("an object has no class");
    return &found->second;
  }

  Class TakeClass(bool hasLibrary)
  {
    // The description is stored in columns: first all names, then all type codes, then the details
    // of each type. The loops therefore can't be merged. For an Int32 "count" and a text "name"
    // the bytes after the names are 0, 1 and 8, as a text has no details.
    Class type{TakeText()};
    for (int left = Take<int>(); left > 0; --left)
      type.members.push_back({TakeText()});
    for (Class::Member& member : type.members)
      member.type = Take<MemberType>();
    for (Class::Member& member : type.members)
      member.number = TakeMemberClass(member.type);
    if (hasLibrary)
      Skip(4);
    return type;
  }

  // Has to consume exactly the details that belong to the type, even those nobody uses, or all
  // later reads would be shifted. A class has a name and a library ID, a system class only a name.
  Number TakeMemberClass(MemberType type)
  {
    if (type == MemberType::Number || type == MemberType::NumberArray)
      return Take<Number>();
    if (type == MemberType::Class || type == MemberType::SystemClass)
      TakeText();
    if (type == MemberType::Class)
      Skip(4);
    return {};
  }

  Value TakeArray(Part part, int depth)
  {
    const int id = Take<int>();
    // The first byte is 0 for a plain array, and the number after it is the count of dimensions.
    if (part == Part::Array && (Take<std::uint8_t>() != 0 || Take<int>() != 1))
      throw std::runtime_error("it has arrays of several dimensions");
    const int size = Take<int>();
    // The elements of a text array are complete parts with their own codes, so they are read like
    // objects. Only numbers follow each other without codes.
    const MemberType type = part == Part::Array         ? Take<MemberType>()
                            : part == Part::NumberArray ? MemberType::Number
                                                        : MemberType::Object;
    const Number number = TakeMemberClass(type);
    Object array;
    for (int i = 0, nulls = 0; i < size; ++i) {
      // With size 4 and a row of 3 nulls in front of an object, the row is taken at i = 0 and used
      // up by i = 2. At i = 3 the next part is looked at again and the object is read.
      if (nulls == 0 && type != MemberType::Number)
        nulls = TakeNulls();
      if (nulls > 0 && nulls--)
        Add(array, {"null"});
      else
        Add(array, type == MemberType::Number ? Value{TakeNumber(number)} : TakeValue(depth + 1));
    }
    m_objects[id] = std::move(array);
    return {"", id};
  }

  // Returns how many null elements the next part stands for, or 0 if it is something else. Arrays store a row
  // of nulls as their number.
  int TakeNulls()
  {
    const Part next = m_bytes.empty() ? Part::End : Part(m_bytes.front());
    if (next != Part::FewNulls && next != Part::ManyNulls)
      return 0;
    Skip(1);
    return next == Part::FewNulls ? Take<std::uint8_t>() : Take<int>();
  }

  const Object& GetObject(int id) const
  {
    const auto found = m_objects.find(id);
    if (found == m_objects.end())
      throw std::runtime_error("it refers to a missing object");
    return found->second;
  }

  void Write(const Value& value, int depth, std::string& json) const
  {
    // The depth limit also ends objects that refer to each other in a circle, which would
    // otherwise be written endlessly.
    if (json.size() > longestJson || depth > deepest)
      throw std::runtime_error("it is too large");
    const auto text = m_texts.find(value.reference);
    if (value.reference == 0)
      json += value.json;
    else if (text != m_texts.end())
      json += text->second;
    else
      WriteObject(value.reference, depth + 1, json);
  }

  void WriteObject(int id, int depth, std::string& json) const
  {
    const Object& object = GetObject(id);
    if (!object.type)
      return WriteList(object, object.values.size(), depth, json);
    const auto& members = object.type->members;
    // A list is stored as an object with an array and a size, but becomes a plain JSON array.
    // Since an object has one value per member, the check for two members also covers values[1].
    if (object.type->name.starts_with(listClass) && members.size() >= 2 && members[0].name == listItems) {
      // The size was read as a number, so its JSON is the digits. An array of 4 elements with "3"
      // here gives 3 elements.
      const std::string size = object.values[1].json;
      return WriteList(GetObject(object.values[0].reference), std::strtoul(size.c_str(), nullptr, 10), depth,
                       json);
    }
    char separator = '{';
    for (std::size_t i = 0; i < members.size(); ++i) {
      json += std::exchange(separator, ',');
      json::WriteText(GetFieldName(members[i].name), json);
      json += ':';
      Write(object.values[i], depth, json);
    }
    // If the separator is still the opening brace, no member was written and both braces are
    // missing.
    json += separator == '{' ? "{}" : "}";
  }

  // Writes the first "size" elements. The array behind a list can be longer than the list.
  void WriteList(const Object& array, std::size_t size, int depth, std::string& json) const
  {
    char separator = '[';
    for (std::size_t i = 0; i < std::min(size, array.values.size()); ++i) {
      json += std::exchange(separator, ',');
      Write(array.values[i], depth, json);
    }
    json += separator == '[' ? "[]" : "]";
  }

  // Returns the plain name of a member: "count" for "<count>k__BackingField" (a property) and for
  // "Base+count" (inherited from Base).
  static std::string_view GetFieldName(std::string_view member)
  {
    // The outer name has to go first, so that "Base+<count>k__BackingField" begins with '<'. Then
    // '>' is at index 6, and the 5 characters from index 1 are "count".
    member = GetLastPart(member);
    return member.starts_with('<') ? member.substr(1, member.find('>') - 1) : member;
  }

  // The bytes not read yet. They belong to the caller and have to outlive the reader.
  std::string_view m_bytes;
  // classes, each with the ID of the first object that has this class
  std::deque<std::pair<int, Class>> m_classes;
  std::map<int, Object> m_objects;
  std::map<int, std::string> m_texts;
  std::size_t m_values = 0;
};

}  // namespace

std::string SerializeCenter::ReadAsJson(std::string_view bytes, const std::string& className)
{
  try {
    return Reader(bytes).ReadAsJson(className);
  } catch (const std::runtime_error& error) {
    // Logged here because the caller gets only an empty text, which JsonHelper::ToObject() doesn't
    // treat as an error.
    Log::Error("A stored " + className + " can't be read: " + error.what());
    return "";
  }
}

}  // namespace vessa
