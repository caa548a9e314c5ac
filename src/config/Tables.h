#pragma once

#include <memory>
#include <type_traits>

#include "config/Table.h"
#include "config/TableRows.h"

namespace vessa::GameConfig {

using ExampleTable = Table<ExampleLine, int, &ExampleLine::Id, -275244962>;
using PetTable = Table<PetTableData, int, &PetTableData::Id, -672555431>;
using PetClothingTable = Table<PetClothingTableData, int, &PetClothingTableData::Id, 2136218289>;
using ForuTagTable = Table<ForuTagConfigData, string, &ForuTagConfigData::Id, -663722054>;
using SignConfigTable = Table<SignConfigTempData, string, &SignConfigTempData::Id, -420791747>;
using CheckLoginTable = Table<CheckLoginConfigData, string, &CheckLoginConfigData::Id, -1857345459>;
using ChristmasSignConfig = Table<ChristmasSignConfigData, int, &ChristmasSignConfigData::Id, 475632555>;
using TbSeason = Table<TbSeasonConfig, int, &TbSeasonConfig::Id, 277339571>;
using TbSeasonFlower = Table<TbSeasonFlowerConfig, int, &TbSeasonFlowerConfig::Id, 1370061614>;
using TbSeasonCup = Table<TbSeasonCupConfig, int, &TbSeasonCupConfig::Id, 1351847695>;
using TbEarlyLanguage = Table<TbEarlyLanguageConfig, string, &TbEarlyLanguageConfig::Key, -526171761>;

// All shipped tables. A table that isn't loaded is empty, never null.
struct Tables {
  std::shared_ptr<GameConfig::ExampleTable> ExampleTable;
  std::shared_ptr<GameConfig::PetTable> PetTable;
  std::shared_ptr<GameConfig::PetClothingTable> PetClothingTable;
  std::shared_ptr<GameConfig::ForuTagTable> ForuTagTable;
  std::shared_ptr<GameConfig::SignConfigTable> SignConfigTable;
  std::shared_ptr<GameConfig::CheckLoginTable> CheckLoginTable;
  std::shared_ptr<GameConfig::ChristmasSignConfig> ChristmasSignConfig;
  std::shared_ptr<GameConfig::TbSeason> TbSeason;
  std::shared_ptr<GameConfig::TbSeasonFlower> TbSeasonFlower;
  std::shared_ptr<GameConfig::TbSeasonCup> TbSeasonCup;
  std::shared_ptr<GameConfig::TbEarlyLanguage> TbEarlyLanguage;

  Tables()
  {
    ForEach([](const char*, auto& table) {
      table = std::make_shared<typename std::remove_reference_t<decltype(table)>::element_type>();
    });
  }

  // Calls the function with the name and the pointer of each table. The file of a table has the same name in
  // lower case.
  template <class Function>
  void ForEach(Function function)
  {
    function("ExampleTable", ExampleTable);
    function("PetTable", PetTable);
    function("PetClothingTable", PetClothingTable);
    function("ForuTagTable", ForuTagTable);
    function("SignConfigTable", SignConfigTable);
    function("CheckLoginTable", CheckLoginTable);
    function("ChristmasSignConfig", ChristmasSignConfig);
    function("TbSeason", TbSeason);
    function("TbSeasonFlower", TbSeasonFlower);
    function("TbSeasonCup", TbSeasonCup);
    function("TbEarlyLanguage", TbEarlyLanguage);
  }

  // Sets the pointers between tables. Must be called again whenever a table was replaced.
  void ResolveRef();
};

}  // namespace vessa::GameConfig
