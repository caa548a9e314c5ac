#pragma once

#include <string>

#include "sdk/SDKRecords.h"

// How other apps are called, as the settings say; empty: they have no such name.
namespace vessa {

namespace AppPackageInfo {
std::string GetPackageName(AppType app);
}
namespace AppSchemeInfo {
std::string GetAppScheme(AppType app);
}

}  // namespace vessa
