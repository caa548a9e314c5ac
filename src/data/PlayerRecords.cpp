#include "data/PlayerRecords.h"

#include "engine/Files.h"

namespace vessa {

bool PlayerRecords::Holds(const std::string& path)
{
  return !path.starts_with("picNetConfig/") && !path.starts_with("NetConfig/__Net");
}

void PlayerRecords::Check()
{
  const auto read = [](const std::string& path) {
    Files::Load(path, [](const std::string&) { return true; });
  };
  for (const char* const file : {"together", "preferences.json", "Phone/texts.log"})
    read(file);
  for (const std::string folder : {"PlayerSave", "Pets", "NetConfig", "Statistics", "PicSave"}) {
    if (Files::LookInto(folder) == Files::Found::Unreadable)
      Files::TellUnreadable(folder);
    if (folder == "PicSave")
      continue;  // its files are read one by one, when somebody wants to see them
    for (const std::string& name : Files::List(folder)) {
      if (Holds(folder + "/" + name))
        read(folder + "/" + name);
    }
  }
}

}  // namespace vessa
