#include "framework/CustomSystemInfo.h"

#include "engine/app/Device.h"

namespace vessa {

CustomSystemInfo::CustomGPUInfoStruct CustomSystemInfo::GetCustomGPUInfo()
{
  return {Device::GraphicsName(), Device::GraphicsVersion()};
}

}  // namespace vessa
