#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

enum class NetBannerType : std::int32_t { show, outerlink, innerlink, outerWebLink };

// A slide of the gallery's banner strip.
struct NetBannerConfig {
  int id = 0;
  std::string action;  // what a touch opens; the type tells how to read it
  NetBannerType bannerType{};
  std::string titleKey;  // the key of a text, as is the next
  std::string descKey;
  std::string picId;  // the name of an image
  std::string btnColor;
  std::string btnText;  // the key of a text
  bool operator==(const NetBannerConfig&) const = default;
};
REFLECT(NetBannerConfig, id, action, bannerType, titleKey, descKey, picId, btnColor, btnText)

}  // namespace vessa
