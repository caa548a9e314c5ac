#include "ui/GameSoundHelp.h"

#include <algorithm>

#include "framework/SoundManager.h"

namespace vessa {

void GameSoundHelp::PlaySound2D(const std::string& soundName, float volume)
{
  SoundManager* const manager = soundName.empty() ? nullptr : SoundManager::Instance();
  if (manager)
    manager->PlaySound2D(soundName, soundName == "btn_0813" ? std::min(volume, 0.7f) : volume);
}

}  // namespace vessa
