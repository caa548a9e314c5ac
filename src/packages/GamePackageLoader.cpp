#include "packages/GamePackageLoader.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "framework/tools/ParseHelper.h"
#include "packages/GamePackageRecord.h"
#include "sdk/GameUtilSDK.h"

namespace vessa {

// time between retries and longest pause, in seconds
static constexpr double retryInterval = 10, longestRest = 600;

void GamePackageLoader::OnInit()
{
  for (const auto& [name, folder] :
       {std::pair("ZephTest", "Test/v1"), std::pair("StorageGameYA", "StorageGame/v5"),
        std::pair("FlipCard_Child", "FlipCard_Child/v27"), std::pair("EasterEgg", "EasterEgg/v15")})
    UpdateConfig(name, GetRootFolder() + folder);
}

std::string GamePackageLoader::GetRootFolder()
{
  return std::string("DIRazuza/QVX/") + (GameUtil::IsIOS() ? "iOS/" : "Android/");
}

bool GamePackageLoader::UpdateConfig(const std::string& packageName, const std::string& assetUrl)
{
  const auto isSafe = [](std::string_view part) { return !SafeName(part).empty(); };
  if (!isSafe(packageName) || !std::ranges::all_of(ParseHelper::Split(assetUrl, '/'), isSafe))
    return false;
  mPackageConfigDict[packageName] = {packageName, assetUrl};
  return true;
}

void GamePackageLoader::InitLoader(Ref<const Tracked> owner, const std::string& key,
                                   std::function<void(bool)> onFinish, std::function<void(float)> onProgress)
{
  Caller caller{std::move(owner), std::move(onFinish), std::move(onProgress)};
  const auto config = mPackageConfigDict.find(key);
  if (config == mPackageConfigDict.end())
    Log::Error("There is no package " + key);
  if (config == mPackageConfigDict.end() || GetPackage(key))
    return Answer(key, {std::move(caller)});
  m_callers[key].push_back(std::move(caller));
  const auto onItsWay = m_packages.find(key);
  const bool isOther =
      onItsWay != m_packages.end() && onItsWay->second->GetConfig().AssetPath != config->second.AssetPath;
  if (isOther || (onItsWay == m_packages.end() && !m_rests.contains(key)))
    StartLoading(config->second);
}

void GamePackageLoader::StartLoading(const AssetPackageConfig& config)
{
  const std::string name = config.AssetPackageName;
  GamePackageRecord::Instance()->SetPackageState(name, AssetPackageState::Loading);
  m_packages[name] = std::make_unique<AssetPackage>(
      config, [this, name](AssetPackage::Outcome outcome) { OnLoaded(name, outcome); },
      [this, name](float progress) { OnProgress(name, progress); });
}

void GamePackageLoader::OnProgress(const std::string& name, float progress)
{
  GamePackageRecord::Instance()->SetProgress(name, progress);
  AssetPackageResponse::OnLoadAssetPackageProgress.Raise(name, progress);
  const std::vector<Caller> callers = m_callers[name];
  for (const Caller& caller : callers) {
    if (caller.owner && caller.onProgress)
      caller.onProgress(progress);
  }
}

void GamePackageLoader::OnLoaded(const std::string& name, AssetPackage::Outcome outcome)
{
  if (outcome == AssetPackage::Outcome::NoServer) {
    Destroy(name);
    if (std::ranges::find(m_retryList, name) == m_retryList.end()) {
      m_retryList.push_back(name);
      m_lastCheckTime = Clock::GameTime();
    }
    return;
  }
  const bool isReady = outcome == AssetPackage::Outcome::Ready;
  if (isReady) {
    GamePackageRecord::Instance()->SetPackageState(name, AssetPackageState::Ready,
                                                   m_packages[name]->GetConfig().GetFullUrl());
    DeleteUnneeded();
    m_rests.erase(name);
  } else {
    Destroy(name);
    Rest& rest = m_rests[name];
    rest.seconds = std::clamp(rest.seconds * 2, retryInterval, longestRest);
    rest.until = Clock::GameTime() + rest.seconds;
  }
  Answer(name, std::exchange(m_callers[name], {}));
  AssetPackageResponse::OnLoadAssetPackageFinish.Raise({isReady, name});
}

// Calls back each caller separately, in a later frame. Whether the package is loaded is checked only then,
// because an earlier callback may have released it.
void GamePackageLoader::Answer(const std::string& name, std::vector<Caller> callers)
{
  for (Caller& caller : callers) {
    const Ref<const Tracked> owner = caller.owner;
    PostToMain(owner, [this, name, caller = std::move(caller)] {
      if (caller.onFinish)
        caller.onFinish(GetPackage(name) != nullptr);
      if (caller.owner && caller.onProgress)
        caller.onProgress(1);
    });
  }
}

void GamePackageLoader::StartRested()
{
  for (const auto& [name, rest] : m_rests) {
    if (Clock::GameTime() >= rest.until && !m_callers[name].empty() && !m_packages.contains(name) &&
        std::ranges::find(m_retryList, name) == m_retryList.end())
      StartLoading(mPackageConfigDict[name]);
  }
}

// Retries packages whose server couldn't be reached, one every 10 seconds, so that a server that has just
// come back isn't overloaded.
void GamePackageLoader::OnFrame()
{
  StartRested();
  if (m_retryList.empty() || Clock::GameTime() - m_lastCheckTime <= retryInterval)
    return;
  m_lastCheckTime = Clock::GameTime();
  const std::string name = m_retryList.front();
  m_retryList.erase(m_retryList.begin());
  if (!m_packages.contains(name))
    StartLoading(mPackageConfigDict[name]);
}

const AssetPackage* GamePackageLoader::GetPackage(const std::string& key) const
{
  const auto found = m_packages.find(key);
  const bool isReady = found != m_packages.end() && found->second->IsOpen();
  return isReady ? found->second.get() : nullptr;
}

std::string GamePackageLoader::FindOwner(const std::string& path) const
{
  const auto owner =
      std::ranges::find_if(m_packages, [&](const auto& package) { return package.second->HasAsset(path); });
  return owner == m_packages.end() ? "" : owner->first;
}

void GamePackageLoader::ReleaseAssetsWithPack(const std::string& key)
{
  if (const AssetPackage* const package = GetPackage(key))
    package->ReleaseUnused();
  else if (GamePackageRecord::Instance()->GetPackageState(key) == AssetPackageState::Loading)
    GamePackageRecord::Instance()->SetPackageState(key, AssetPackageState::WaitForAbort);
}

void GamePackageLoader::ReleasePack(const std::string& key, bool removeConifg)
{
  std::erase(m_retryList, key);
  if (m_packages.contains(key))
    Destroy(key);
  if (removeConifg)
    mPackageConfigDict.erase(key);
  Answer(key, std::exchange(m_callers[key], {}));
}

void GamePackageLoader::Destroy(const std::string& name)
{
  const bool wasReady = GetPackage(name) != nullptr;
  if (wasReady)
    AssetPackageResponse::OnUnloadAssetPackage.Raise(name);
  m_packages.erase(name);
  GamePackageRecord::Instance()->SetPackageState(
      name, wasReady ? AssetPackageState::HaveDownButUnloaded : AssetPackageState::None);
}

// Deletes bundles that were replaced by an update. Keeps those that a package being loaded may still need.
void GamePackageLoader::DeleteUnneeded()
{
  Pool::Run(this, &PackageFiles::FindUnneeded, [this](const std::vector<std::string>& unneeded) {
    for (const std::string& md5 : unneeded) {
      const auto uses = [&](const auto& package) { return package.second->Uses(md5); };
      if (std::ranges::none_of(m_packages, uses))
        Files::Delete(PackageFiles::GetBundlePath(md5));
    }
  });
}

}  // namespace vessa
