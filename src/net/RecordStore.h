#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Json.h"
#include "net/ArchiveTexts.h"

namespace vessa {

// How a record stands in its archive. Those that are members of an object put their name before it.
template <class T>
std::string ToArchiveText(const T& record)
{
  return ToJson(record);
}

// Thousands of records, each found by its name. Beside each stands its JSON: another thread then writes the
// archive from texts that nobody changes, which costs the main thread next to nothing.
template <class T>
class RecordStore {
public:
  using Ptr = std::shared_ptr<T>;

  RecordStore() = default;
  // Growing beyond 10,000 records would take several milliseconds, so a large store sets room aside.
  explicit RecordStore(std::size_t room) { m_places.reserve(room); }

  Ptr Find(const std::string& name) const
  {
    const auto found = m_places.find(name);
    return found == m_places.end() ? nullptr : m_records[found->second];
  }
  // Makes the record if there is none. Whoever holds it already sees the change.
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

  // As an archive has them.
  void PutPictures(const std::vector<Ptr>& pictures)
  {
    for (const Ptr& picture : pictures) {
      if (picture && !picture->picName.empty())
        Put(picture->picName, [&](T& known) { known = *picture; });
    }
  }

  const std::vector<Ptr>& GetAll() const { return m_records; }  // in the order of their first appearance

  std::function<void(std::string& json)> GetWriter() const { return m_texts.GetWriter(); }

private:
  std::vector<Ptr> m_records;
  ArchiveTexts m_texts;
  std::unordered_map<std::string, std::size_t> m_places;
};

}  // namespace vessa
