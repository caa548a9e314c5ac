#include "sample/OpenAllPackages.h"

#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "framework/Engine.h"

namespace vessa {

namespace {
struct State {
  bool areOpen = false;
};
PerRun<State> state;
}  // namespace

void OpenAllPackages()
{
  if (std::exchange(state->areOpen, true))
    return;
  // The build puts the packages beside server.json.
  const std::filesystem::path server = Resources::FindFile("sample/server.json");
  std::error_code error;
  for (const auto& file :
       std::filesystem::recursive_directory_iterator(server.parent_path() / "files/packages", error)) {
    if (file.path().extension() == ".aba")
      Resources::AddBundle(Bundle::Open(file.path()));
  }
}

}  // namespace vessa
