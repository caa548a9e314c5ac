#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

// Makes the text of an archive from the record that reads it, so each name stands once. What is long has its
// own way to become JSON, and stands in for the member that reads it:
//
//   Files::Save(path, ArchiveWriter(Archive{.order = ids}).With(&Archive::pictures, m_pictures), ...);
template <class Record>
class ArchiveWriter {
public:
  explicit ArchiveWriter(Record record) : m_record(std::make_shared<const Record>(std::move(record))) {}

  template <class Member>
  ArchiveWriter& With(Member Record::*member, std::function<std::string()> toJson)
  {
    m_parts[&(m_record.get()->*member)] = std::move(toJson);
    return *this;
  }
  // A RecordStore, as it is now.
  template <class Member, class Store>
  ArchiveWriter& With(Member Record::*member, const Store& store) requires requires(std::string& json)
  {
    store.GetWriter()(json);
  }
  {
    constexpr bool isObject = requires
    {
      typename Member::mapped_type;
    };  // its texts begin with their names
    return With(member, [write = store.GetWriter()] {
      std::string json(isObject ? "{" : "[");
      write(json);
      return json += isObject ? '}' : ']';
    });
  }

  std::string operator()() const  // on any thread
  {
    std::string json;
    for (const Field& field : FieldsOf(std::type_identity<Record>{})) {
      const void* const member = field.In(m_record.get());
      const auto part = m_parts.find(member);
      json += json.empty() ? '{' : ',';
      json += ToJson(std::string(field.name)) + ':';
      json += part == m_parts.end() ? ToJson(field.type(), member) : part->second();
    }
    return json + '}';
  }

private:
  std::shared_ptr<const Record> m_record;  // copies of the writer know its members by their places, too
  std::map<const void*, std::function<std::string()>> m_parts;
};

}  // namespace vessa
