/*
 * Keeps a list of requests for background music and makes the player follow the last one. Each
 * change of the list or of the music switch leads to PlayWanted(), which compares the wanted piece
 * with the playing one and fades where they differ. FadeOut() leaves the next piece in m_next,
 * where the end of the fade picks it up. Sound effects bypass the list and only depend on their
 * own switch.
 */
#include "ui/screen/GameSoundHelp.h"

#include <algorithm>

#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/sound/Speaker.h"
#include "framework/sound/SoundManager.h"

namespace vessa {

void GameSoundHelp::OnInit()
{
  // The speaker stays on as long as either sounds or music are wanted.
  Speaker::SetSwitch([] { return UIConfigHelper::GetSoundSwitch() || UIConfigHelper::GetBgmSwitch(); });
}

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

void GameSoundHelp::PlayWanted()
{
  SoundManager* const manager = SoundManager::Instance();
  if (!manager)
    return;
  if (m_wanted.empty())
    return FadeOut(1);
  const auto& [by, clip, volume] = m_wanted.back();
  // The request stays in the list, so SwitchBgm(true) can bring its music back.
  if (!UIConfigHelper::GetBgmSwitch())
    return FadeOut(0.5f);
  if (!manager->IsBGMPlayingWith(clip))
    return FadeOut(0.5f, clip, volume);
  // The requested piece is playing already: only the volume changes.
  m_next = nullptr;
  manager->FadeBGMTo(0.5f, volume);
}

void GameSoundHelp::PlayBgm(const std::string& bgmName, bool autoAddReference, float volume)
{
  if (SoundManager* const manager = SoundManager::Instance())
    PlayBgm(manager->GetAudioClip(bgmName), autoAddReference, volume);
}

void GameSoundHelp::PlayBgm(const Clip& clip, bool autoAddReference, float volume)
{
  // Without a new request there must be an old one to change, since back() needs an entry.
  if (!clip || (m_wanted.empty() && !autoAddReference))
    return;
  // The new entry has no owner, which is how StopBgm() recognizes it later.
  if (autoAddReference)
    m_wanted.emplace_back();
  m_wanted.back().clip = clip;
  m_wanted.back().volume = volume;
  PlayWanted();
}

void GameSoundHelp::StopBgm(bool force)
{
  if (!force) {
    // Searches from the newest request backwards and passes over those owned by a WantedBgm.
    const auto last = std::ranges::find(m_wanted.rbegin(), m_wanted.rend(), nullptr, &Wanted::by);
    // base() points one element behind the reverse iterator's own, hence the step with next().
    if (last != m_wanted.rend())
      m_wanted.erase(std::next(last).base());
    return PlayWanted();
  }
  // Keeps a fade-out that is still running from starting its next piece.
  m_next = nullptr;
  if (SoundManager* const manager = SoundManager::Instance())
    manager->StopBGM(true);
}

void GameSoundHelp::SwitchBgm(bool isOn)
{
  UIConfigHelper::SetBgmSwitch(isOn);
  if (isOn)
    PlayWanted();
  else
    StopBgm(true);
}

// Fades the music out and then plays "next", if given. A fade-out that is already running continues, so that
// quick changes never cut the music off.
void GameSoundHelp::FadeOut(float seconds, Clip next, float volume)
{
  // Set before the test below, because a running fade-out reads these fields only at its end. If B
  // is waiting and C is requested, C plays and B is dropped.
  m_next = std::move(next);
  m_nextVolume = volume;
  // PlayWanted() has already checked that the manager exists.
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

WantedBgm::WantedBgm(const std::string& bgmName, float volume)
{
  SoundManager* const manager = SoundManager::Instance();
  const GameSoundHelp::Clip clip = manager ? manager->GetAudioClip(bgmName) : nullptr;
  // No request is added without a clip, so the destructor then finds nothing to remove and leaves
  // the music alone.
  if (!clip)
    return;
  GameSoundHelp& sounds = *GameSoundHelp::Instance();
  // The entry must exist first: PlayBgm() without autoAddReference fills in the last one.
  sounds.m_wanted.push_back({.by = this});
  sounds.PlayBgm(clip, false, volume);
}

WantedBgm::~WantedBgm()
{
  // Avoids creating the singleton just to remove a request from it.
  GameSoundHelp* const sounds = GameSoundHelp::InstanceNotAutoCreate();
  if (sounds && std::erase_if(sounds->m_wanted, [this](const auto& wanted) { return wanted.by == this; }) > 0)
    sounds->PlayWanted();
}

}  // namespace vessa
