#include "packages/GamePackageRecord.h"

#include "data/GamePrefs.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace vessa {

static constexpr char recordKey[] = "YAGameRecordSaveData";

static bool IsHere(AssetPackageState state)
{
  return state == AssetPackageState::Ready || state == AssetPackageState::HaveDownButUnloaded;
}

void GamePackageRecord::OnInit()
{
  FromJson(GamePrefs::GetString(recordKey), dic_packageState);
  for (auto& [name, package] : dic_packageState)
    package.state = IsHere(package.state) ? AssetPackageState::HaveDownButUnloaded : AssetPackageState::None;
}

void GamePackageRecord::SetPackageState(const std::string& name, AssetPackageState state,
                                        const std::string& vertifyStr)
{
  GamePackageState& package = dic_packageState[name];
  package.packageName = name;
  package.state = state;
  if (IsHere(state) && !vertifyStr.empty())
    package.vertifyStr = vertifyStr;
  m_progress.erase(name);
  GamePrefs::SetString(recordKey, ToJson(dic_packageState));
  Log::Info("Package " + name + ": " + std::to_string(int(state)) + " " + vertifyStr);
}

AssetPackageStateInfo GamePackageRecord::GetPackageState(const std::string& name) const
{
  const auto found = dic_packageState.find(name);
  if (found == dic_packageState.end())
    return {};
  AssetPackageStateInfo info{.state = found->second.state};
  if (IsHere(info.state))
    info.vertifyStr = found->second.vertifyStr;
  if (const auto progress = m_progress.find(name);
      info.state == AssetPackageState::Loading && progress != m_progress.end())
    info.progress = progress->second;
  return info;
}

}  // namespace vessa
