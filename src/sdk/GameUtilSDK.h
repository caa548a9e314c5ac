#pragma once

#include <string>

// What GameUtil asks of the phone. More of it: framework/tools/GameUtil.h, ui/screen/GameUtilUI.h.
namespace vessa::GameUtil {

bool IsIOS();                        // the second platform
const char* GetPlatformForServer();  // as requests and reports name it

int GetDeviceLevel();  // 1 is slow, 3 is fast; found out once for each installation
bool IsLowDevice();
// By the names of the graphics chip, and else by the memory.
int ComputeDeviceLevel(const std::string& vendor, const std::string& chip, int megabytes);

void ShowSystemMessageBox(const std::string& title, const std::string& content);

}  // namespace vessa::GameUtil
