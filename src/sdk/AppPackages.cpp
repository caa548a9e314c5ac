#include "sdk/AppPackages.h"

#include "engine/base/SplitList.h"
#include "engine/files/Settings.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

// Finds an app in a setting such as "Facebook=com.social.test, Dabwell=com.dabwell.test". Returns an empty
// text if the app isn't listed.
static std::string Find(const std::string& setting, AppType app)
{
  const std::string name = ZephTools::GetEnumName(app) + "=";
  for (const std::string_view entry : SplitList(setting)) {
    if (entry.starts_with(name))
      return std::string(entry.substr(name.size()));
  }
  return {};
}

std::string AppPackageInfo::GetPackageName(AppType app)
{
  return Find(Settings::Get("app-packages"), app);
}

std::string AppSchemeInfo::GetAppScheme(AppType app)
{
  return Find(Settings::Get("app-schemes"), app);
}

}  // namespace vessa
