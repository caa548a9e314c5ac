#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/Tables.h"

// The tables that ship with the game. A file that can't be read is logged, and its table is empty. Rows stay
// where they are until the end of the run, also those of replaced tables.
namespace vessa::ConfigTableLoader {

void LoadTables(bool forceReload = false);  // otherwise once
// As they are now, without loading them.
const GameConfig::Tables& Configs();
// Puts others in their place: the bytes of table files, by the tables' names.
void OverwriteTables(const std::map<std::string, std::string>& tableConfigs);

// All rows as they were loaded, whatever has been replaced since.
const std::vector<GameConfig::ExampleLine>& GetExampleLines();
const std::vector<GameConfig::PetTableData>& GetPetTableData();
const std::vector<GameConfig::PetClothingTableData>& GetPetClothTableData();
const std::vector<GameConfig::ForuTagConfigData>& GetForuTagConfigs();
const std::vector<GameConfig::SignConfigTempData>& GetBuiltinSignConfigs();
const std::vector<GameConfig::CheckLoginConfigData>& GetCheckLoginConfigs();
const std::vector<GameConfig::ChristmasSignConfigData>& GetChristmaskConfigs();

}  // namespace vessa::ConfigTableLoader
