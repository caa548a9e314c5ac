#include "data/PlayerRecords.h"

#include <algorithm>
#include <cctype>
#include <vector>

#include "engine/files/Files.h"

namespace vessa {

bool PlayerRecords::Holds(const std::string& path)
{
  return !path.starts_with("picNetConfig/") && !path.starts_with("NetConfig/__Net");
}

// Whether a file name has the form that the game uses. Other files in the folder, such as copies made by the
// player, are skipped.
static bool IsOwnName(std::string_view name)
{
  return std::ranges::all_of(name.substr(0, name.rfind('.')),
                             [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

static constexpr const char* folders[] = {"PlayerSave", "Pets", "NetConfig", "Statistics", "PicSave"};

std::string PlayerRecords::FindClosedFolder()
{
  std::vector<std::string> all(std::begin(folders), std::end(folders));
  all.insert(all.end(), {"", "Phone", "PicTex"});
  const auto closed = std::ranges::find_if_not(all, &Files::CanWriteInto);
  return closed == all.end() ? "" : Files::DataFolder() + *closed;
}

void PlayerRecords::Check()
{
  const auto read = [](const std::string& path) {
    Files::Load(path, [](const std::string&) { return true; });
  };
  for (const char* const file : {"together", "preferences.json", "Phone/texts.log"})
    read(file);
  for (const char* const folder : folders) {
    if (Files::LookInto(folder) == Files::Found::Unreadable)
      Files::TellUnreadable(folder);
  }
  // The paintings in PicSave aren't read at the start, but when they are needed.
  constexpr std::pair<const char*, const char*> kinds[] = {{"PlayerSave", ".player"},
                                                           {"PlayerSave", ".sd"},
                                                           {"Pets", ".data"},
                                                           {"NetConfig", ".ncfg"},
                                                           {"Statistics", ".tp"}};
  for (const auto& [folder, ending] : kinds) {
    for (const std::string& name : Files::List(folder, ending)) {
      const std::string path = std::string(folder) + "/" + name;
      if (IsOwnName(name) && Holds(path))
        read(path);
    }
  }
}

}  // namespace vessa
