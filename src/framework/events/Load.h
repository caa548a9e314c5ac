#pragma once

#include "framework/events/Hub.h"

namespace vessa {

// Raised while the player's data is loaded at the start. The progress ends with 1.
struct InitDataLoadProgressArgs {
  float progress = 0;
};
struct DataReLoadProgressArgs {
  float progress = 0;
};
// Raised while a picture that the player wants to paint is read or downloaded.
struct ImageDataLoadProgressArgs {
  bool isLoadFromNet = false;
  bool isOnStart = false;
  float progress = 0;
  // Listeners compare this name, because late progress events of another picture must be ignored.
  std::string picNameID;
};

namespace GameResponse::Load {

HUB_EVENT Event<InitDataLoadProgressArgs> onInitDataLoadProgress;
HUB_EVENT Event<DataReLoadProgressArgs> onDataReLoadProgress;
HUB_EVENT Event<ImageDataLoadProgressArgs> onImageDataLoadProgress;

}  // namespace GameResponse::Load

}  // namespace vessa
