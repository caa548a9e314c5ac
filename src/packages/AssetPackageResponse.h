#pragma once

#include <string>

#include "engine/base/Event.h"
#include "framework/Engine.h"

namespace vessa {

struct OnLoadAssetPackageFinishArgs {
  bool Flag = false;  // whether the package is ready
  std::string AssetPackageName;
};

// Events about packages that are being loaded or unloaded.
namespace AssetPackageResponse {
inline Event<OnLoadAssetPackageFinishArgs> OnLoadAssetPackageFinish;
// name of the package, and the downloaded part of its missing files, 0 to 1
inline Event<std::string, float> OnLoadAssetPackageProgress;
// name of a package whose files are about to be unloaded; its windows must close now
inline Event<std::string> OnUnloadAssetPackage;
}  // namespace AssetPackageResponse

}  // namespace vessa
