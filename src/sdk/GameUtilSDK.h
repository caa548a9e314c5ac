#pragma once

#include <string>

// Functions of GameUtil that need the phone. The others are in framework/tools/GameUtil.h and
// ui/screen/GameUtilUI.h.
namespace vessa::GameUtil {

bool IsIOS();                        // whether the setting "platform" is "IOS"
const char* GetPlatformForServer();  // name of the platform in requests and reports

int GetDeviceLevel();  // from 1 (slow) to 3 (fast); determined once per installation
bool IsLowDevice();
// Determines the level from the graphics chip, or from the memory if the chip is unknown.
int ComputeDeviceLevel(const std::string& vendor, const std::string& chip, int megabytes);

void ShowSystemMessageBox(const std::string& title, const std::string& content);

}  // namespace vessa::GameUtil
