#pragma once

#include "framework/events/Hub.h"

namespace vessa {

struct InitDataLoadProgressArgs {
  float progress = 0;
};
struct DataReLoadProgressArgs {
  float progress = 0;
};
struct ImageDataLoadProgressArgs {
  bool isLoadFromNet = false;
  bool isOnStart = false;
  float progress = 0;
  std::string picNameID;  // late notices of another picture mean nothing to a listener
};

namespace GameResponse::Load {

HUB_EVENT Event<InitDataLoadProgressArgs> onInitDataLoadProgress;
HUB_EVENT Event<DataReLoadProgressArgs> onDataReLoadProgress;
HUB_EVENT Event<ImageDataLoadProgressArgs> onImageDataLoadProgress;

}  // namespace GameResponse::Load

}  // namespace vessa
