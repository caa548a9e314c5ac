#include "framework/sound/SoundManager.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "framework/OwnedCallback.h"

namespace vessa {

// Folders with clips. If two clips have the same name, the first folder wins.
static constexpr const char* soundsPaths[] = {"Music", "Sound", "sounds"};

SoundManager::Clip::Clip(const std::string& name)
{
  if (SoundManager* const manager = Instance())
    *this = manager->GetAudioClip(name);
}

void SoundManager::OnInit()
{
  m_bgm = &GetObject().AddChild("[_BGM]").Add<Voice>();
  m_soundSource.emplace(GetObject().AddChild("[_SOUND]"), 3);
  LoadSounds();
  Resources::onBundleChanged.Subscribe(this, &SoundManager::ForgetSounds);
}

void SoundManager::LoadSounds()
{
  for (const std::string folder : soundsPaths) {
    for (const std::string& path : Resources::List(folder)) {
      const auto clip = Sound::Get(path);
      if (clip && !m_audioClipsDic.emplace(clip->GetName(), clip).second)
        Log::Warning("SoundManager.LoadSounds() : clip is Exist in m_AudioClipsDic, clip.name = " +
                     clip->GetName());
    }
  }
  Log::Info("SoundManager: LoadSounds() : Finished! AudioClips.Count = " +
            std::to_string(m_audioClipsDic.size()));
}

void SoundManager::ForgetSounds(const Bundle& bundle)
{
  const auto isInBundle = [&](const std::shared_ptr<Sound>& clip) {
    return clip && clip->GetBundle() == &bundle;
  };
  std::erase_if(m_audioClipsDic, [&](const auto& entry) { return isInBundle(entry.second); });
  std::erase_if(m_soundPlayList, isInBundle);
}

std::shared_ptr<Sound> SoundManager::GetAudioClip(const std::string& name)
{
  if (name.empty())
    return nullptr;
  std::shared_ptr<Sound>& clip = m_audioClipsDic[name];
  for (const std::string folder : soundsPaths) {
    if (!clip)
      clip = Sound::Get(folder + "/" + name);
  }
  return clip;
}

bool SoundManager::PlayBGM(const Clip& clip, float volume)
{
  if (!clip || !m_bgm)
    return false;
  EndFade();
  m_bgm->SetSound(clip);
  m_bgm->SetVolume(volume);
  m_bgm->SetLooping(true);
  if (m_isBGMOn)
    m_bgm->Play();
  return true;
}

bool SoundManager::PlayBGMFadeIn(const Clip& clip, float fadeTime, float volume)
{
  return PlayBGMFadeIn(this, clip, fadeTime, volume, {});
}

bool SoundManager::PlayBGMFadeIn(Ref<const Tracked> owner, const Clip& clip, float fadeTime, float volume,
                                 std::function<void()> callback)
{
  if (!PlayBGM(clip, 0))
    return false;
  m_currentBGMFadeRoutine = FadeIn(fadeTime, volume, OwnedBy(std::move(owner), std::move(callback)));
  Run(m_currentBGMFadeRoutine);
  return true;
}

void SoundManager::StopBGMFadeOut(float fadeTime)
{
  StopBGMFadeOut(this, fadeTime, {});
}

void SoundManager::StopBGMFadeOut(Ref<const Tracked> owner, float fadeTime, std::function<void()> callback)
{
  if (!m_bgm)
    return;
  callback = OwnedBy(std::move(owner), std::move(callback));
  if (!IsBGMPlaying())
    return callback();
  EndFade();
  inBgmFadeOut = true;
  m_currentBGMFadeRoutine = FadeOut(fadeTime, std::move(callback));
  Run(m_currentBGMFadeRoutine);
}

void SoundManager::FadeBGMTo(float fadeTime, float volume)
{
  if (!IsBGMPlaying())
    return;
  inBgmFadeOut = false;
  EndFade();
  m_currentBGMFadeRoutine = FadeIn(fadeTime, volume, [] {});
  Run(m_currentBGMFadeRoutine);
}

void SoundManager::CrossFadeBGM(const Clip& clip, float fadeOutTime, float fadeInTime, float volume)
{
  if (!IsBGMPlayingWith(clip))
    StopBGMFadeOut(this, fadeOutTime, [=, this] { PlayBGMFadeIn(clip, fadeInTime, volume); });
}

// Ends the running fade at once. After a fade-in the volume stays as it is; after a fade-out the music stops.
void SoundManager::EndFade()
{
  if (std::exchange(inBgmFadeOut, false))
    StopBGM(true);
  std::exchange(m_currentBGMFadeRoutine, {}).Stop();
}

static float GetFadeSpeed(float fadeTime)
{
  return 1 / std::max(fadeTime, 0.0001f);
}

Routine SoundManager::FadeIn(float fadeTime, float volume, std::function<void()> callback)
{
  const float start = m_bgm->GetVolume();
  for (float share = 0; share < 1;) {
    share += GetFadeSpeed(fadeTime) * Clock::FrameTime();
    m_bgm->SetVolume(std::lerp(start, volume, std::min(share, 1.0f)));
    co_yield Frames{1};
  }
  m_currentBGMFadeRoutine = {};
  callback();
}

Routine SoundManager::FadeOut(float fadeTime, std::function<void()> callback)
{
  const float start = m_bgm->GetVolume();
  for (float share = 0; share < 1;) {
    share += GetFadeSpeed(fadeTime) * Clock::FrameTime();
    m_bgm->SetVolume(start * (1 - std::min(share, 1.0f)));
    co_yield Frames{1};
  }
  m_bgm->Stop();
  inBgmFadeOut = false;
  m_currentBGMFadeRoutine = {};
  callback();
}

void SoundManager::StopBGM(bool clearClip)
{
  if (!m_bgm)
    return;
  m_bgm->Stop();
  if (!clearClip)
    return;
  m_bgm->SetSound(nullptr);
  EndFade();
}

bool SoundManager::IsBGMPlaying() const
{
  return m_bgm && m_bgm->IsPlaying();
}

bool SoundManager::IsBGMPlayingWith(const Clip& clip) const
{
  return IsBGMPlaying() && m_bgm->GetSound() == clip;
}

void SoundManager::SetBGMVolume(float volume)
{
  if (m_bgm)
    m_bgm->SetVolume(volume);
}

void SoundManager::EnableBGM()
{
  if (std::exchange(m_isBGMOn, true))
    return;
  if (m_bgm && m_bgm->GetSound())
    m_bgm->Play();
  onBGMEnableChanged.Raise(true);
}

void SoundManager::DisableBGM()
{
  if (!m_isBGMOn)
    return;
  StopBGM(false);
  m_isBGMOn = false;
  onBGMEnableChanged.Raise(false);
}

bool SoundManager::PlaySound2D(const Clip& clip, float volume)
{
  return PlaySound3D(clip, {}, volume);
}

bool SoundManager::PlaySound3D(const Clip& clip, Vec3 position, float volume)
{
  if (!clip)
    return false;
  if (std::exchange(m_playListFrame, Clock::FrameNumber()) != Clock::FrameNumber())
    m_soundPlayList.clear();
  if (std::ranges::find(m_soundPlayList, clip) != m_soundPlayList.end())
    return true;
  m_soundPlayList.push_back(clip);
  if (m_isSoundOn)
    m_soundSource->PlayClip3D(clip, position, volume);
  return true;
}

bool SoundManager::IsSoundPlaying(const std::string& name) const
{
  return m_soundSource->IsPlaying(name);
}

void SoundManager::StopSound(const Clip& clip)
{
  m_soundSource->StopClipAll(clip);
}

void SoundManager::StopAllSound()
{
  m_soundSource->StopAll();
}

void SoundManager::EnableSound()
{
  if (!std::exchange(m_isSoundOn, true))
    onSoundEnableChanged.Raise(true);
}

void SoundManager::DisableSound()
{
  if (!m_isSoundOn)
    return;
  StopAllSound();
  m_isSoundOn = false;
  onSoundEnableChanged.Raise(false);
}

Voice* SoundManager::CreateSoundPlayer(const std::string& name)
{
  return m_soundSource->Reserve(name);
}

void SoundManager::StopAndReleaseSoundPlayer(const std::string& name)
{
  m_soundSource->Release(name);
}

void SoundManager::OnFrame()
{
  m_soundSource->RecycleEnded();
}

}  // namespace vessa
