#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

enum class NetBannerType : std::int32_t { show, outerlink, innerlink, outerWebLink };

// A slide of the gallery's banner strip.
struct NetBannerConfig {
  int id = 0;
  std::string action;  // what a click opens; its format depends on bannerType
  NetBannerType bannerType{};
  std::string titleKey;  // titleKey and descKey are keys of translated texts
  std::string descKey;
  std::string picId;  // name of the downloaded image that the slide shows
  std::string btnColor;
  std::string btnText;  // key of a translated text
  bool operator==(const NetBannerConfig&) const = default;
};
REFLECT(NetBannerConfig, id, action, bannerType, titleKey, descKey, picId, btnColor, btnText)

}  // namespace vessa
