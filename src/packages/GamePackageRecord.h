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

struct GamePackageState {
  std::string packageName;
  AssetPackageState state = AssetPackageState::None;
  std::string vertifyStr;  // where it was loaded from, once it was there
};
REFLECT(GamePackageState, packageName, state, vertifyStr)

struct AssetPackageStateInfo {
  AssetPackageState state = AssetPackageState::None;
  std::string vertifyStr;  // of those that are or were here
  float progress = 0;      // of those on their way, 0 to 1

  bool operator==(AssetPackageState other) const { return state == other; }
};

// How far each package is. It lasts: what was ready in an earlier run needs no large download now.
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
