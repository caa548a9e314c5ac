#include "ui/GameSoundHelp.h"

#include <algorithm>

#include "config/UIConfigHelper.h"
#include "data/GlobalData.h"
#include "engine/Log.h"
#include "framework/SoundManager.h"

namespace vessa {

void GameSoundHelp::PlaySound2D(const std::string& soundName, float volume)
{
  SoundManager* const manager = soundName.empty() ? nullptr : SoundManager::Instance();
  if (manager)
    PlaySound2D(manager->GetAudioClip(soundName), soundName == "btn_0813" ? std::min(volume, 0.7f) : volume);
}

void GameSoundHelp::PlaySound2D(const Clip& clip, float volume)
{
  SoundManager* const manager = SoundManager::Instance();
  if (manager && clip && UIConfigHelper::GetSoundSwitch())
    manager->PlaySound2D(clip, volume);
}

void GameSoundHelp::PlayMainBgm(bool autoAddReference)
{
  PlayBgm("test_bgm_01", autoAddReference, 0.15f);
}

void GameSoundHelp::PlayBgm(const std::string& bgmName, bool autoAddReference, float volume)
{
  if (SoundManager* const manager = SoundManager::Instance())
    PlayBgm(manager->GetAudioClip(bgmName), autoAddReference, volume);
}

void GameSoundHelp::PlayBgm(const Clip& clip, bool autoAddReference, float volume)
{
  SoundManager* const manager = SoundManager::Instance();
  if (!manager || !clip)
    return;
  if (autoAddReference)
    ++bgmSwitchReferenceCount;
  if (bgmSwitchReferenceCount == 0)
    return;
  if (!UIConfigHelper::GetBgmSwitch())
    FadeOut(0.5f);
  else if (!manager->IsBGMPlayingWith(clip) || manager->IsBGMFadingOut())
    FadeOut(0.5f, clip, volume);
}

void GameSoundHelp::StopBgm(bool force)
{
  SoundManager* const manager = SoundManager::Instance();
  if (!manager)
    return;
  if (force) {
    m_next = nullptr;
    manager->StopBGM(true);
  } else {
    bgmSwitchReferenceCount = std::max(0, bgmSwitchReferenceCount - 1);
    if (bgmSwitchReferenceCount == 0)
      FadeOut(1);
  }
}

// A fade that is under way goes on, so that quick changes never cut the music off.
void GameSoundHelp::FadeOut(float seconds, Clip next, float volume)
{
  m_next = std::move(next);
  m_nextVolume = volume;
  SoundManager* const manager = SoundManager::Instance();
  if (manager->IsBGMFadingOut())
    return;
  manager->StopBGMFadeOut(this, seconds, [this, manager] {
    if (const Clip clip = std::exchange(m_next, nullptr))
      manager->PlayBGMFadeIn(clip, 1, m_nextVolume);
  });
}

void GameSoundHelp::PresetNewUser()
{
  if (!GlobalData::OfThisRun().isNewUser)
    return;
  UIConfigHelper::SetSoundSwitch(true);
  UIConfigHelper::SetBgmSwitch(true);
}

WantedBgm::~WantedBgm()
{
  if (GameSoundHelp* const sounds = GameSoundHelp::InstanceNotAutoCreate())
    sounds->StopBgm();
}

}  // namespace vessa
