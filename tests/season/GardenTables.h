#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "config/ConfigTableLoader.h"
#include "engine/drawing/Resources.h"
#include "season/SeasonProxy.h"

namespace vessa {

inline SeasonProxy& Garden()
{
  return *SeasonProxy::Get();
}

// Uses the garden's tables from its package. "others" has further tables by name, and its tables replace
// those of the package.
inline void UseSeasonTables(std::map<std::string, std::string> others = {})
{
  for (const std::string name : {"TbSeason", "TbSeasonFlower", "TbSeasonCup"}) {
    std::string file = name;
    std::ranges::transform(file, file.begin(), [](char letter) { return char(std::tolower(letter)); });
    others.emplace(name, Resources::ReadBytes("packages/Season/tables/" + file + ".bytes").value());
  }
  ConfigTableLoader::OverwriteTables(others);
}

// Returns the bytes of a table file with these rows.
template <class Table>
std::string WriteTable(const std::vector<typename Table::Row>& rows)
{
  std::string bytes;
  TableFormat::Write(TypeOf<std::int32_t>(), &Table::typeId, bytes);
  TableFormat::Write(TypeOf<std::vector<typename Table::Row>>(), &rows, bytes);
  return bytes;
}

}  // namespace vessa
