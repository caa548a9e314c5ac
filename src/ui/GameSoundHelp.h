#pragma once

#include <string>

#include "framework/Singleton.h"

namespace vessa {

// The sounds of buttons and screens.
class GameSoundHelp : public Singleton<GameSoundHelp> {
public:
  static void PlaySound2D(const std::string& soundName, float volume = 1);
};

}  // namespace vessa
