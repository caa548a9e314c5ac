#pragma once

#include <string>

#include "engine/base/Event.h"
#include "framework/Engine.h"

namespace vessa {

struct OnLoadAssetPackageFinishArgs {
  bool Flag = false;  // it is ready
  std::string AssetPackageName;
};

// What everybody can hear of packages on their way.
namespace AssetPackageResponse {
inline Event<OnLoadAssetPackageFinishArgs> OnLoadAssetPackageFinish;
inline Event<std::string, float> OnLoadAssetPackageProgress;  // name, and the share of its files, 0 to 1
}  // namespace AssetPackageResponse

}  // namespace vessa
