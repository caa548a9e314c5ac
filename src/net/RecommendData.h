#pragma once

#include <string>
#include <vector>

#include "framework/events/NetLoad.h"

namespace vessa {

// Pictures that the server recommends after the player has painted the picture "picName".
struct RecommendData {
  std::string picName;
  RecommendDataType recommendDataType{};
  std::vector<std::string> picList;
  std::vector<std::string> mysteryPicList;  // a second list from the server; no screen shows these pictures
};

}  // namespace vessa
