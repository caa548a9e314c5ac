/*
 * Writes a record as a binary object graph, guided by the type descriptions of its fields. Nested
 * records and lists aren't written in place: they get a new ID, leave a reference behind and wait
 * in a queue until the current object is complete. The first object of a class carries the
 * description of its members, and later ones only name that object's ID. The queue holds pointers
 * to the values, so the record must not change during the call. A type that the format can't take
 * throws, and SerializeObject() then returns an empty text.
 */
#include <bit>
#include <deque>
#include <map>
#include <stdexcept>

#include "engine/base/Log.h"
#include "framework/formats/ObjectGraph.h"
#include "framework/formats/SerializeCenter.h"

namespace vessa {

using namespace graph;
using Kind = ValueType::Kind;

namespace {

constexpr char library[] = "Vessa, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null";
constexpr char systemLibrary[] =
    "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";
constexpr int libraryId = 2;

// The code and the class name that the format uses for a type of numbers.
struct NumberName {
  Number number;
  const char* name;
};

NumberName GetNumber(const ValueType& type)
{
  // binary logarithm of the size: 0 for 1 byte, 1 for 2 bytes, 2 for 4 bytes, 3 for 8 bytes
  const int width = std::countr_zero(type.size);
  if (type.kind == Kind::Bool)
    return {Number::Bool, "System.Boolean"};
  if (type.kind == Kind::Real)
    return width == 2 ? NumberName{Number::Single, "System.Single"}
                      : NumberName{Number::Double, "System.Double"};
  if (type.kind == Kind::Unsigned) {
    constexpr NumberName names[] = {{Number::Byte, "System.Byte"},
                                    {Number::UInt16, "System.UInt16"},
                                    {Number::UInt32, "System.UInt32"},
                                    {Number::UInt64, "System.UInt64"}};
    return names[width];
  }
  // All other kinds count as signed integers, so callers first make sure through GetMemberType()
  // that the type is a number.
  constexpr NumberName names[] = {{Number::SByte, "System.SByte"},
                                  {Number::Int16, "System.Int16"},
                                  {Number::Int32, "System.Int32"},
                                  {Number::Int64, "System.Int64"}};
  return names[width];
}

MemberType GetMemberType(const ValueType& type, const std::string& name)
{
  switch (type.kind) {
    case Kind::Text:
      return MemberType::Text;
    case Kind::List:
      return MemberType::SystemClass;
    case Kind::Record:
      // A record without a description of its fields can't be taken apart, so it is refused like a
      // map.
      if (type.fields)
        return MemberType::Class;
      break;
    case Kind::Map:
    case Kind::Shared:
    case Kind::Reference:
      break;
    default:
      return MemberType::Number;
  }
  throw std::runtime_error(name + " is no number, text, record or list");
}

// Returns the class name as stored. Records have the given name; a list has the name of the list class with
// its element type in brackets.
std::string GetClassName(const ValueType& type, const std::string& name)
{
  if (type.kind != Kind::List)
    return name;
  const ValueType& element = type.list.element();
  const auto qualify = [](const std::string& className, const char* from) { return className + ", " + from; };
  std::string elementName;
  switch (GetMemberType(element, name)) {
    case MemberType::Number:
      elementName = qualify(GetNumber(element).name, systemLibrary);
      break;
    case MemberType::Text:
      elementName = qualify("System.String", systemLibrary);
      break;
    case MemberType::SystemClass:
      // A list of lists nests the brackets, one pair for each level.
      elementName = qualify(GetClassName(element, name), systemLibrary);
      break;
    default:
      // The elements have no field name of their own, so their class has the name that was given
      // to the list.
      elementName = qualify(name, library);
  }
  return std::string(listClass) + "[[" + elementName + "]]";
}

// Writes a record, and all records and lists inside it, as one object graph.
class Writer {
public:
  std::string Write(const ValueType& type, const void* record, const std::string& className)
  {
    Put(Part::Header);
    for (const int number : {1, -1, 1, 0})  // ID of the first object, no headers, format version 1.0
      Put(number);
    Put(Part::Library);
    Put(libraryId);
    Put(std::string(library));
    m_waiting.push_back({1, type, record, className});
    // WriteObject() appends to the queue while it still uses the front element. A deque keeps that
    // reference valid, which a vector wouldn't. The element may only be removed afterwards.
    for (; !m_waiting.empty(); m_waiting.pop_front())
      WriteObject(m_waiting.front());
    Put(Part::End);
    return std::move(m_out);
  }

private:
  struct Object {
    int id;
    // For the array of a list, type and value are still those of the list, not of an element.
    const ValueType& type;
    const void* value;
    std::string name;
    bool isArray = false;  // true for the array that stores the elements of a list
  };

  // Appends the bytes as they lie in memory, so the argument's type decides the size: Put(1)
  // writes 4 bytes, while the codes from ObjectGraph.h take 1 byte each.
  template <class T>
  requires std::is_arithmetic_v<T> || std::is_enum_v<T>
  void Put(T number) { m_out.append(reinterpret_cast<const char*>(&number), sizeof number); }
  void Put(const std::string& text)
  {
    // Writes the length in groups of 7 bits, lowest first, with the high bit set if more follow.
    // 300 gives the bytes 172 and 2, which Reader::TakeText() joins again.
    std::size_t size = text.size();
    for (; size > 127; size >>= 7)
      m_out += char(size | 128);
    m_out += char(size);
    m_out += text;
  }

  void WriteObject(const Object& object)
  {
    // Has to be tested first, because the array of a list also has the kind List.
    if (object.isArray)
      WriteArray(object);
    else if (object.type.kind == Kind::List)
      WriteList(object);
    else
      WriteRecord(object);
  }

  // Writes the beginning of an object. Returns false if an earlier object of the same class already lists the
  // names and types of the members.
  bool BeginClass(const Object& object, Part part)
  {
    const std::string name = GetClassName(object.type, object.name);
    // Classes are told apart by name alone. Two lists of Int32 share one description, while
    // records in two different fields have different names and get one each. For a known class,
    // try_emplace() leaves the first ID in place.
    const auto [known, isNew] = m_classes.try_emplace(name, object.id);
    Put(isNew ? part : Part::ClassAgain);
    Put(object.id);
    if (isNew)
      Put(name);
    else
      Put(known->second);
    return isNew;
  }

  void WriteRecord(const Object& object)
  {
    const auto fields = object.type.fields();
    // Each field gives its record a class of its own: the record in field "pos" of "Save" becomes
    // "Save+pos".
    const auto nameOf = [&](const Field& field) { return object.name + "+" + std::string(field.name); };
    if (BeginClass(object, Part::Class)) {
      Put(int(fields.size()));
      for (const Field& field : fields)
        Put(std::string(field.name));
      for (const Field& field : fields)
        Put(GetMemberType(field.type(), nameOf(field)));
      // Names, type codes and details have to stay three separate rounds, because
      // Reader::TakeClass() expects them in this order.
      for (const Field& field : fields)
        PutClassOf(field.type(), nameOf(field), "");
      Put(libraryId);
    }
    // The values carry no names, so they have to follow in the order in which the class lists its
    // members.
    for (const Field& field : fields)
      PutValue(field.type(), field.In(object.value), nameOf(field));
  }

  void WriteList(const Object& object)
  {
    const ValueType& element = object.type.list.element();
    if (BeginClass(object, Part::SystemClass)) {
      Put(3);
      for (const char* const member : {listItems, listSize, listVersion})
        Put(std::string(member));
      const MemberType type = GetMemberType(element, object.name);
      // This is the type of the array, not of an element. Numbers and texts have array codes of
      // their own. Other elements keep their code, and the "[]" in the class name marks the array.
      Put(type == MemberType::Number ? MemberType::NumberArray
          : type == MemberType::Text ? MemberType::TextArray
                                     : type);
      Put(MemberType::Number);
      Put(MemberType::Number);
      // The details come in the order of the members: first those of the array, then Int32 for the
      // size and for the version.
      PutClassOf(element, object.name, "[]");
      Put(Number::Int32);
      Put(Number::Int32);
    }
    // The array becomes a further object in the queue, and only its reference is stored here. The
    // 0 is replaced by the real ID in PutReference().
    PutReference({0, object.type, object.value, object.name, true});
    Put(int(object.type.list.size(object.value)));
    Put(0);
  }

  void WriteArray(const Object& object)
  {
    const auto& list = object.type.list;
    const ValueType& element = list.element();
    const MemberType type = GetMemberType(element, object.name);
    const int size = int(list.size(object.value));
    Put(type == MemberType::Number ? Part::NumberArray
        : type == MemberType::Text ? Part::TextArray
                                   : Part::Array);
    Put(object.id);
    // Only the general array states its dimensions and element type. For numbers, just the code of
    // the number follows the size, and for texts nothing.
    if (type == MemberType::Class || type == MemberType::SystemClass) {
      Put(std::uint8_t(0));  // a plain array with one dimension
      Put(1);
    }
    Put(size);
    if (type == MemberType::Class || type == MemberType::SystemClass)
      Put(type);
    PutClassOf(element, object.name, "");
    for (int i = 0; i < size; ++i)
      PutValue(element, list.at(object.value, i), object.name);
  }

  // Writes the details that follow the type code of a member: the kind of number or the class name.
  void PutClassOf(const ValueType& type, const std::string& name, const char* ending)
  {
    // With the ending "[]", the class "Save+items" is stored as "Save+items[]". A system class
    // gets no library ID, and Reader::TakeMemberClass() relies on that.
    switch (GetMemberType(type, name)) {
      case MemberType::Number:
        Put(GetNumber(type).number);
        break;
      case MemberType::Text:
        break;
      case MemberType::Class:
        Put(name + ending);
        Put(libraryId);
        break;
      default:
        Put(GetClassName(type, name) + ending);
    }
  }

  void PutValue(const ValueType& type, const void* value, const std::string& name)
  {
    switch (GetMemberType(type, name)) {
      case MemberType::Number:
        // Has no part code, because the class or the array already states the type.
        m_out.append(static_cast<const char*>(value), type.size);
        break;
      case MemberType::Text:
        Put(Part::Text);
        // Texts take IDs from the same sequence as objects, so an ID never stands for both. Equal
        // texts are stored once per occurrence.
        Put(++m_lastId);
        Put(*static_cast<const std::string*>(value));
        break;
      default:
        PutReference({0, type, value, name});
    }
  }

  void PutReference(Object object)
  {
    // The ID is fixed before the object is written, so references point forward to objects that
    // come later in the bytes.
    object.id = ++m_lastId;
    Put(Part::Reference);
    Put(object.id);
    m_waiting.push_back(std::move(object));
  }

  std::string m_out;
  std::deque<Object> m_waiting;
  std::map<std::string, int> m_classes;  // class names, each with the ID of the first object of that class
  // ID 1 belongs to the first object and 2 to the library, so the first new ID is 3.
  int m_lastId = libraryId;
};

}  // namespace

std::string SerializeCenter::SerializeObject(const ValueType& type, const void* record,
                                             const std::string& className)
{
  try {
    // Checked up front, because WriteRecord() calls type.fields() without a test.
    if (type.kind != Kind::Record || !type.fields)
      throw std::runtime_error("it is no record");
    return Writer().Write(type, record, className);
  } catch (const std::runtime_error& error) {
    Log::Error(className + " can't be serialised: " + error.what());
    return "";
  }
}

}  // namespace vessa
