#pragma once

#include <map>
#include <string>

#include "engine/base/Reflect.h"
#include "framework/Singleton.h"

namespace vessa {

enum class AssetPackageState : std::int32_t {
  None = 0,
  WaitForAbort = 1,
  Loading = 2,
  HaveDownButUnloaded = 3,
  Ready = 4
};

// Saved state of a package.
struct GamePackageState {
  std::string packageName;
  AssetPackageState state = AssetPackageState::None;
  std::string vertifyStr;  // URL from which the package was loaded; empty before
};
REFLECT(GamePackageState, packageName, state, vertifyStr)

// State of a package, with the progress of its download, which isn't saved.
struct AssetPackageStateInfo {
  AssetPackageState state = AssetPackageState::None;
  std::string vertifyStr;  // URL of a package whose files are on the disk; otherwise empty
  float progress = 0;      // 0 to 1 while the package is loading

  bool operator==(AssetPackageState other) const { return state == other; }
};

// Saves the state of each package between runs. Packages that an earlier run has loaded begin with the state
// HaveDownButUnloaded: their files are still on the disk, so only updated files must be downloaded.
class GamePackageRecord : public Singleton<GamePackageRecord> {
public:
  void SetPackageState(const std::string& name, AssetPackageState state, const std::string& vertifyStr = "");
  AssetPackageStateInfo GetPackageState(const std::string& name) const;
  void SetProgress(const std::string& name, float progress) { m_progress[name] = progress; }

private:
  void OnInit() override;

  std::map<std::string, GamePackageState> dic_packageState;
  std::map<std::string, float> m_progress;
};

}  // namespace vessa
