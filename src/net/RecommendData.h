#pragma once

#include <string>
#include <vector>

#include "framework/events/NetLoad.h"

namespace vessa {

// What the server recommends to whoever has finished a picture.
struct RecommendData {
  std::string picName;
  RecommendDataType recommendDataType{};
  std::vector<std::string> picList;
  std::vector<std::string> mysteryPicList;  // shown wrapped up
};

}  // namespace vessa
