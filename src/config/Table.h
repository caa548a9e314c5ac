#pragma once

#include <stdexcept>
#include <unordered_map>
#include <vector>

#include "config/TableFormat.h"

namespace vessa::GameConfig {

// A data table, with its rows in file order and by key. The file begins with the number "id", which
// identifies the table.
template <class RowType, class KeyType, KeyType RowType::*key, std::int32_t id>
class Table {
public:
  using Row = RowType;
  using Key = KeyType;
  static constexpr std::int32_t typeId = id;

  Table() = default;
  // Throws std::runtime_error if the bytes aren't a valid table of this kind.
  explicit Table(std::string_view bytes);
  Table(const Table&) = delete;

  const std::vector<Row>& DataList() const { return m_dataList; }
  const Row* GetOrDefault(const Key& value) const  // Returns null if there is no row with this key.
  {
    const auto found = m_dataMap.find(value);
    return found == m_dataMap.end() ? nullptr : found->second;
  }
  template <class Resolve>
  void ResolveRef(Resolve resolve)
  {
    for (Row& row : m_dataList)
      resolve(row);
  }

private:
  std::vector<Row> m_dataList;
  std::unordered_map<Key, const Row*> m_dataMap;
};

template <class Row, class Key, Key Row::*key, std::int32_t id>
Table<Row, Key, key, id>::Table(std::string_view bytes)
{
  std::int32_t kind = 0;
  if (!TableFormat::Read(TypeOf<std::int32_t>(), &kind, bytes) || kind != id)
    throw std::runtime_error("the file holds another table or none");
  if (!TableFormat::Read(TypeOf<std::vector<Row>>(), &m_dataList, bytes) || !bytes.empty())
    throw std::runtime_error("the file is damaged");
  for (const Row& row : m_dataList) {
    if (!m_dataMap.emplace(row.*key, &row).second)
      throw std::runtime_error("two rows have the same key");
  }
}

}  // namespace vessa::GameConfig
