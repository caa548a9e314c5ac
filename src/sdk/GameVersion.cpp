#include "sdk/GameVersion.h"

#include "framework/Ask.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

namespace vessa {

static GameVersion::Numbers currentVersionNumbers{};

void GameVersion::Init()
{
  currentVersionNumbers = ParseVersion(Ask(&SDKManager::GetAppVersion)).value_or(Numbers{});
  isUpdatedVersion = false;
  preVersionStr.clear();
}

std::optional<GameVersion::Numbers> GameVersion::ParseVersion(std::string_view version)
{
  if (version.find("editor") != version.npos)
    return {};
  const std::vector<int> parts = ParseHelper::ParseNumbers(version, '.', 0);
  if (parts.size() < 3)
    return {};
  return Numbers{parts[0], parts[1], parts[2]};
}

static VersionCompareResult Compare(const GameVersion::Numbers& version, const GameVersion::Numbers& target)
{
  if (target == version)
    return VersionCompareResult::Equal;
  return target > version ? VersionCompareResult::Bigger : VersionCompareResult::Smaller;
}

VersionCompareResult GameVersion::CompareVersion(std::string_view version, std::string_view targetVersion)
{
  const auto first = ParseVersion(version);
  const auto second = ParseVersion(targetVersion);
  return first && second ? Compare(*first, *second) : VersionCompareResult::Error;
}

VersionCompareResult GameVersion::CompareVersion(std::string_view targetVersion)
{
  const auto target = ParseVersion(targetVersion);
  return target ? Compare(currentVersionNumbers, *target) : VersionCompareResult::Error;
}

}  // namespace vessa
