#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Json.h"
#include "framework/Engine.h"

namespace vessa {

// Writes an archive as JSON, using the record type that also reads the archive, so that member names are
// defined only once. Large members can be given as functions that write their own JSON:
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
  // Writes the member from a RecordStore. Later changes of the store aren't written.
  template <class Member, class Store>
  ArchiveWriter& With(Member Record::*member, const Store& store) requires requires(std::string& json)
  {
    store.GetWriter()(json);
  }
  {
    // The store writes "name":value pairs for an object, and plain values for a list.
    constexpr bool isObject = requires
    {
      typename Member::mapped_type;
    };
    return With(member, [write = store.GetWriter()] {
      std::string json(isObject ? "{" : "[");
      write(json);
      return json += isObject ? '}' : ']';
    });
  }

  std::string operator()() const  // Returns the JSON text. Can be called on any thread.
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
  // Shared, because m_parts identifies members by their addresses, which must stay valid in copies of the
  // writer.
  std::shared_ptr<const Record> m_record;
  std::map<const void*, std::function<std::string()>> m_parts;
};

}  // namespace vessa
