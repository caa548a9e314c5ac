#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/Tables.h"

// Loads the data tables that ship with the game. If a file can't be read, an error is logged and the table is
// empty. Pointers to rows stay valid until the program ends, even if their table is replaced.
namespace vessa::ConfigTableLoader {

// Loads all tables at the first call. Later calls do nothing unless forceReload is true.
void LoadTables(bool forceReload = false);
// Returns the current tables. Doesn't load them.
const GameConfig::Tables& Configs();
// Replaces tables. The map contains table names with the bytes of table files.
void OverwriteTables(const std::map<std::string, std::string>& tableConfigs);

// Return rows of the shipped tables, ignoring replacements by OverwriteTables().
const std::vector<GameConfig::ExampleLine>& GetExampleLines();
const std::vector<GameConfig::PetTableData>& GetPetTableData();
const std::vector<GameConfig::PetClothingTableData>& GetPetClothTableData();
const std::vector<GameConfig::ForuTagConfigData>& GetForuTagConfigs();
const std::vector<GameConfig::SignConfigTempData>& GetBuiltinSignConfigs();
const std::vector<GameConfig::CheckLoginConfigData>& GetCheckLoginConfigs();
const std::vector<GameConfig::ChristmasSignConfigData>& GetChristmaskConfigs();

}  // namespace vessa::ConfigTableLoader
