#pragma once

#include <deque>
#include <string>
#include <unordered_set>

#include "framework/SceneSingleton.h"

namespace vessa {

// Fetches the thumbnails of pictures that a list is about to show, one at a time and in the order in which
// they were asked for. What fails goes to the end of the queue, and is tried again as long as the game runs.
class GameAssetBackgroundLoader : public SceneSingleton<GameAssetBackgroundLoader> {
public:
  void LoadImageIcon(const std::string& picNameID);

protected:
  void OnInit() override {}

private:
  static Routine LoadImageIcons(GameAssetBackgroundLoader* self);

  std::deque<std::string> m_ImageIconLoadQueue;
  std::unordered_set<std::string> m_queuedImageIcons;  // the same ones
  Routine m_imageIconRoutine;
};

}  // namespace vessa
