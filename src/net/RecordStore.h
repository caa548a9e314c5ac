#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Json.h"
#include "net/ArchiveTexts.h"

namespace vessa {

// Returns the JSON of a record for its archive. Records that are members of a JSON object have their own
// overload, which puts the name before the JSON.
template <class T>
std::string ToArchiveText(const T& record)
{
  return ToJson(record);
}

// Keeps thousands of records, each found by its name. The JSON of each record is stored beside it, so that a
// background thread can write the archive while the main thread continues.
template <class T>
class RecordStore {
public:
  using Ptr = std::shared_ptr<T>;

  RecordStore() = default;
  // room: number of records for which space is reserved, since growing beyond 10,000 records would take
  // several milliseconds.
  explicit RecordStore(std::size_t room) { m_places.reserve(room); }

  Ptr Find(const std::string& name) const
  {
    const auto found = m_places.find(name);
    return found == m_places.end() ? nullptr : m_records[found->second];
  }
  // Changes the record with this name, or creates it. Pointers to the record stay valid and see the change.
  template <class Change>
  Ptr Put(const std::string& name, Change change)
  {
    const auto [place, isNew] = m_places.emplace(name, m_records.size());
    if (isNew)
      m_records.push_back(std::make_shared<T>());
    const Ptr& record = m_records[place->second];
    change(*record);
    m_texts.Put(place->second, ToArchiveText(*record));
    return record;
  }

  // Adds the pictures that were read from an archive.
  void PutPictures(const std::vector<Ptr>& pictures)
  {
    for (const Ptr& picture : pictures) {
      if (picture && !picture->picName.empty())
        Put(picture->picName, [&](T& known) { known = *picture; });
    }
  }

  const std::vector<Ptr>& GetAll() const { return m_records; }  // in the order in which they were added

  std::function<void(std::string& json)> GetWriter() const { return m_texts.GetWriter(); }

private:
  std::vector<Ptr> m_records;
  ArchiveTexts m_texts;
  std::unordered_map<std::string, std::size_t> m_places;
};

}  // namespace vessa
