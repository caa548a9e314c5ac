#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa::CustomSystemInfo {

// The graphics card and the version of OpenGL, for support mails and usage reports.
struct CustomGPUInfoStruct {
  std::string GPUName;
  std::string GraphicVersion;
};
REFLECT(CustomGPUInfoStruct, GPUName, GraphicVersion)

CustomGPUInfoStruct GetCustomGPUInfo();

}  // namespace vessa::CustomSystemInfo
