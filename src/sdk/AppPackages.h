#pragma once

#include <string>

#include "sdk/SDKRecords.h"

// Package names and URL schemes of other apps, as set in the settings. Empty if unknown.
namespace vessa {

namespace AppPackageInfo {
std::string GetPackageName(AppType app);
}
namespace AppSchemeInfo {
std::string GetAppScheme(AppType app);
}

}  // namespace vessa
