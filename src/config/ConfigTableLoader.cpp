#include "config/ConfigTableLoader.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"

namespace vessa {

namespace {

// All config tables: the shipped ones in "loaded", and the ones to use in "current", where packages can have
// replaced some.
struct LoadedTables {
  GameConfig::Tables loaded;
  GameConfig::Tables current;
  // replaced tables, kept because other code may still point to their rows
  std::vector<GameConfig::Tables> earlier;
  bool isLoad = false;
};
PerRun<LoadedTables> tables;

std::string FileOf(std::string table)
{
  for (char& letter : table)
    letter = char(std::tolower(letter));
  return "Data/game/" + table + ".bytes";
}

// Returns false and logs the reason if the bytes are no valid table.
template <class T>
bool Read(const std::string& name, std::string_view bytes, std::shared_ptr<T>& table)
{
  return Log::Guard("Failed to construct table " + name, [&] { table = std::make_shared<T>(bytes); });
}

}  // namespace

void ConfigTableLoader::LoadTables(bool forceReload)
{
  if (tables->isLoad && !forceReload)
    return;
  tables->isLoad = true;
  tables->earlier.push_back(std::move(tables->current));
  tables->earlier.push_back(std::exchange(tables->loaded, {}));
  tables->loaded.ForEach([](const std::string& name, auto& table) {
    if (const auto bytes = Resources::ReadBytes(FileOf(name)))
      Read(name, *bytes, table);
    else
      Log::Error("There is no file for the table " + name);
  });
  tables->loaded.ResolveRef();
  tables->current = tables->loaded;
}

const GameConfig::Tables& ConfigTableLoader::Configs()
{
  return tables->current;
}

void ConfigTableLoader::OverwriteTables(const std::map<std::string, std::string>& tableConfigs)
{
  tables->earlier.push_back(tables->current);
  int updated = 0;
  for (const auto& [wanted, bytes] : tableConfigs) {
    bool isKnown = false;
    if (wanted.empty() || bytes.empty()) {
      Log::Error("Invalid table config entry");
      continue;
    }
    tables->current.ForEach([&](const std::string& name, auto& table) {
      if (name != wanted)
        return;
      isKnown = true;
      if (Read(name, bytes, table)) {
        Log::Info("Successfully overwrote table " + name);
        ++updated;
      }
    });
    if (!isKnown)
      Log::Error("Field not found: " + wanted);
  }
  if (updated > 0)
    tables->current.ResolveRef();
  Log::Info(Format("OverwriteTables completed. Updated {0} tables", updated));
}

static GameConfig::Tables& GetLoaded()
{
  ConfigTableLoader::LoadTables();
  return tables->loaded;
}

const std::vector<GameConfig::ExampleLine>& ConfigTableLoader::GetExampleLines()
{
  return GetLoaded().ExampleTable->DataList();
}

const std::vector<GameConfig::PetTableData>& ConfigTableLoader::GetPetTableData()
{
  return GetLoaded().PetTable->DataList();
}

const std::vector<GameConfig::PetClothingTableData>& ConfigTableLoader::GetPetClothTableData()
{
  return GetLoaded().PetClothingTable->DataList();
}

const std::vector<GameConfig::ForuTagConfigData>& ConfigTableLoader::GetForuTagConfigs()
{
  return GetLoaded().ForuTagTable->DataList();
}

const std::vector<GameConfig::SignConfigTempData>& ConfigTableLoader::GetBuiltinSignConfigs()
{
  return GetLoaded().SignConfigTable->DataList();
}

const std::vector<GameConfig::CheckLoginConfigData>& ConfigTableLoader::GetCheckLoginConfigs()
{
  return GetLoaded().CheckLoginTable->DataList();
}

const std::vector<GameConfig::ChristmasSignConfigData>& ConfigTableLoader::GetChristmaskConfigs()
{
  return GetLoaded().ChristmasSignConfig->DataList();
}

}  // namespace vessa
