#pragma once

#include <string>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// An item of the news list.
struct NetEventConfig {
  int index = 0;  // position in the server's answer
  int newsId = 0;
  std::string picId;  // name of the downloaded image that is shown with the news
  std::string title;
  std::string desc;
  std::string buttonText;
  std::string deepLink;  // link that the button opens
};
REFLECT(NetEventConfig, index, newsId, picId, title, desc, buttonText, deepLink)

}  // namespace vessa
