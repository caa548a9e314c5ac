#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Json.h"
#include "framework/Engine.h"

namespace vessa {

// Thousands of records, each found by its name. Beside each stands its JSON: an archive is then written by
// another thread, from texts that nobody changes, and costs the main thread next to nothing.
template <class T>
class RecordStore {
public:
  using Ptr = std::shared_ptr<T>;
  using Texts = std::vector<std::shared_ptr<const std::string>>;

  Ptr Find(const std::string& name) const
  {
    const auto found = m_places.find(name);
    return found == m_places.end() ? nullptr : m_records[found->second];
  }
  // Makes the record if there is none; whoever holds it sees the change.
  template <class Change>
  Ptr Put(const std::string& name, Change change)
  {
    const auto [place, isNew] = m_places.emplace(name, m_records.size());
    if (isNew) {
      m_records.push_back(std::make_shared<T>());
      m_texts.emplace_back();
    }
    const Ptr& record = m_records[place->second];
    change(*record);
    m_texts[place->second] = std::make_shared<const std::string>(ToJson(*record));
    return record;
  }

  const std::vector<Ptr>& GetAll() const { return m_records; }  // in the order of their first appearance
  const Texts& GetTexts() const { return m_texts; }

private:
  std::vector<Ptr> m_records;
  Texts m_texts;
  std::unordered_map<std::string, std::size_t> m_places;
};

}  // namespace vessa
