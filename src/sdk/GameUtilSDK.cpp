#include "sdk/GameUtilSDK.h"

#include <algorithm>
#include <string_view>

#include "engine/app/Device.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Speed levels of graphics chips. The first matching row counts.
static constexpr struct {
  // chips: names separated by spaces, of which any matches; an empty text matches all chips
  std::string_view vendor, chips;
  int level;
} levels[] = {
    {"Qualcomm", "810 830 750 735 740 730 710 725 720 732 685 680 660 650 640 630", 3},
    {"Qualcomm", "644 642 620 619 618 540 530", 2},
    {"Apple", "A12 A13 A14 A15 A16 A17 A18 A19 M1 M2 M3 M4", 3},
    {"Apple", "A11", 2},
    {"Apple", "", 1},
    {"ARM", "G710 G610 G78 G77 G76 G68", 3},
    {"ARM", "G510 G72 G57 G52 G71", 2},
};

static bool ContainsAny(const std::string& chip, std::string_view names)
{
  return std::ranges::any_of(ParseHelper::Split(names, ' '),
                             [&](std::string_view name) { return chip.find(name) != chip.npos; });
}

int GameUtil::ComputeDeviceLevel(const std::string& vendor, const std::string& chip, int megabytes)
{
  for (const auto& [maker, chips, level] : levels) {
    if (vendor.find(maker) != vendor.npos && ContainsAny(chip, chips))
      return level;
  }
  return megabytes < 3097 ? 1 : megabytes <= 4096 ? 2 : 3;
}

bool GameUtil::IsIOS()
{
  return Settings::Get("platform") == "IOS";
}

const char* GameUtil::GetPlatformForServer()
{
  return IsIOS() ? "Ios" : "Android";
}

int GameUtil::GetDeviceLevel()
{
  constexpr const char* key = "_deviceLevel_";
  if (Preferences::Get(key) == 0) {
    const int megabytes = int(Device::TotalMemory() >> 20);
    // Written to the disk together with the preferences that GamePrefs has changed.
    Preferences::Set(key, ComputeDeviceLevel(Device::GraphicsVendor(), Device::GraphicsName(), megabytes));
  }
  return int(Preferences::Get(key));
}

bool GameUtil::IsLowDevice()
{
  return GetDeviceLevel() < 2;
}

void GameUtil::ShowSystemMessageBox(const std::string& title, const std::string& content)
{
  if (SDKManager* const sdk = SDKManager::Instance())
    sdk->ShowSystemMsgWindow(title, content);
}

}  // namespace vessa
