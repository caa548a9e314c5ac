#include "paint/BlackPictureCenter.h"

#include <algorithm>
#include <initializer_list>

#include "engine/app/Device.h"
#include "framework/Engine.h"

namespace vessa {

static bool ContainsAny(std::string_view text, std::initializer_list<std::string_view> parts)
{
  return std::ranges::any_of(parts, [&](std::string_view part) { return text.find(part) != text.npos; });
}

bool BlackPictureCenter::CheckIsSetMipmap(std::string_view graphicsName)
{
  if (ContainsAny(graphicsName, {"Adreno"}))
    return !ContainsAny(graphicsName, {"304", "306", "308", "320", "330", "505", "506"});
  if (ContainsAny(graphicsName, {"Mali"}))
    return !ContainsAny(graphicsName, {"450", "G71", "G72", "T720", "T760", "T830", "T860"});
  return true;
}

bool BlackPictureCenter::IsSetMipmap()
{
  return CheckIsSetMipmap(Device::GraphicsName());
}

}  // namespace vessa
