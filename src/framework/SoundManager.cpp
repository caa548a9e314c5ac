#include "framework/SoundManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "framework/OwnedCallback.h"

namespace vessa {

// The first clip of a name counts.
static constexpr const char* soundsPaths[] = {"Music", "Sound", "sounds"};

SoundManager::Clip::Clip(const std::string& name)
{
  if (SoundManager* const manager = Instance())
    *this = manager->GetAudioClip(name);
}

void SoundManager::OnInit()
{
  m_BGM = &GetObject().AddChild("[_BGM]").Add<Voice>();
  m_SoundSource.emplace(GetObject().AddChild("[_SOUND]"), 3);
  LoadSounds();
  Resources::onBundleChanged.Subscribe(this, &SoundManager::ForgetSounds);
}

void SoundManager::LoadSounds()
{
  for (const std::string folder : soundsPaths) {
    for (const std::string& path : Resources::List(folder)) {
      const auto clip = Sound::Get(path);
      if (clip && !m_AudioClipsDic.emplace(clip->GetName(), clip).second)
        Log::Warning("SoundManager.LoadSounds() : clip is Exist in m_AudioClipsDic, clip.name = " +
                     clip->GetName());
    }
  }
  Log::Info("SoundManager: LoadSounds() : Finished! AudioClips.Count = " +
            std::to_string(m_AudioClipsDic.size()));
}

void SoundManager::ForgetSounds(const Bundle& bundle)
{
  const auto isInBundle = [&](const std::shared_ptr<Sound>& clip) {
    return clip && clip->GetBundle() == &bundle;
  };
  std::erase_if(m_AudioClipsDic, [&](const auto& entry) { return isInBundle(entry.second); });
  std::erase_if(m_SoundPlayList, isInBundle);
}

std::shared_ptr<Sound> SoundManager::GetAudioClip(const std::string& name)
{
  if (name.empty())
    return nullptr;
  std::shared_ptr<Sound>& clip = m_AudioClipsDic[name];
  for (const std::string folder : soundsPaths) {
    if (!clip)
      clip = Sound::Get(folder + "/" + name);
  }
  return clip;
}

bool SoundManager::PlayBGM(const Clip& clip, float volume)
{
  if (!clip || !m_BGM)
    return false;
  EndFade();
  m_BGM->SetSound(clip);
  m_BGM->SetVolume(volume);
  m_BGM->SetLooping(true);
  if (m_IsBGMOn)
    m_BGM->Play();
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
  m_CurrentBGMFadeRoutine = FadeIn(fadeTime, volume, OwnedBy(std::move(owner), std::move(callback)));
  Run(m_CurrentBGMFadeRoutine);
  return true;
}

void SoundManager::StopBGMFadeOut(float fadeTime)
{
  StopBGMFadeOut(this, fadeTime, {});
}

void SoundManager::StopBGMFadeOut(Ref<const Tracked> owner, float fadeTime, std::function<void()> callback)
{
  if (!m_BGM)
    return;
  callback = OwnedBy(std::move(owner), std::move(callback));
  if (!IsBGMPlaying())
    return callback();
  EndFade();
  inBgmFadeOut = true;
  m_CurrentBGMFadeRoutine = FadeOut(fadeTime, std::move(callback));
  Run(m_CurrentBGMFadeRoutine);
}

void SoundManager::FadeBGMTo(float fadeTime, float volume)
{
  if (!IsBGMPlaying())
    return;
  inBgmFadeOut = false;
  EndFade();
  m_CurrentBGMFadeRoutine = FadeIn(fadeTime, volume, [] {});
  Run(m_CurrentBGMFadeRoutine);
}

void SoundManager::CrossFadeBGM(const Clip& clip, float fadeOutTime, float fadeInTime, float volume)
{
  if (!IsBGMPlayingWith(clip))
    StopBGMFadeOut(this, fadeOutTime, [=, this] { PlayBGMFadeIn(clip, fadeInTime, volume); });
}

// An interrupted fade-in leaves the volume where it was; an interrupted fade-out ends in silence.
void SoundManager::EndFade()
{
  if (std::exchange(inBgmFadeOut, false))
    StopBGM(true);
  std::exchange(m_CurrentBGMFadeRoutine, {}).Stop();
}

static float GetFadeSpeed(float fadeTime)
{
  return 1 / std::max(fadeTime, 0.0001f);
}

Routine SoundManager::FadeIn(float fadeTime, float volume, std::function<void()> callback)
{
  const float start = m_BGM->GetVolume();
  for (float share = 0; share < 1;) {
    share += GetFadeSpeed(fadeTime) * Clock::FrameTime();
    m_BGM->SetVolume(std::lerp(start, volume, std::min(share, 1.0f)));
    co_yield Frames{1};
  }
  m_CurrentBGMFadeRoutine = {};
  callback();
}

Routine SoundManager::FadeOut(float fadeTime, std::function<void()> callback)
{
  const float start = m_BGM->GetVolume();
  for (float share = 0; share < 1;) {
    share += GetFadeSpeed(fadeTime) * Clock::FrameTime();
    m_BGM->SetVolume(start * (1 - std::min(share, 1.0f)));
    co_yield Frames{1};
  }
  m_BGM->Stop();
  inBgmFadeOut = false;
  m_CurrentBGMFadeRoutine = {};
  callback();
}

void SoundManager::StopBGM(bool clearClip)
{
  if (!m_BGM)
    return;
  m_BGM->Stop();
  if (!clearClip)
    return;
  m_BGM->SetSound(nullptr);
  EndFade();
}

bool SoundManager::IsBGMPlaying() const
{
  return m_BGM && m_BGM->IsPlaying();
}

bool SoundManager::IsBGMPlayingWith(const Clip& clip) const
{
  return IsBGMPlaying() && m_BGM->GetSound() == clip;
}

void SoundManager::SetBGMVolume(float volume)
{
  if (m_BGM)
    m_BGM->SetVolume(volume);
}

void SoundManager::EnableBGM()
{
  if (std::exchange(m_IsBGMOn, true))
    return;
  if (m_BGM && m_BGM->GetSound())
    m_BGM->Play();
  onBGMEnableChanged.Raise(true);
}

void SoundManager::DisableBGM()
{
  if (!m_IsBGMOn)
    return;
  StopBGM(false);
  m_IsBGMOn = false;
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
    m_SoundPlayList.clear();
  if (std::ranges::find(m_SoundPlayList, clip) != m_SoundPlayList.end())
    return true;
  m_SoundPlayList.push_back(clip);
  if (m_IsSoundOn)
    m_SoundSource->PlayClip3D(clip, position, volume);
  return true;
}

bool SoundManager::IsSoundPlaying(const std::string& name) const
{
  return m_SoundSource->IsPlaying(name);
}

void SoundManager::StopSound(const Clip& clip)
{
  m_SoundSource->StopClipAll(clip);
}

void SoundManager::StopAllSound()
{
  m_SoundSource->StopAll();
}

void SoundManager::EnableSound()
{
  if (!std::exchange(m_IsSoundOn, true))
    onSoundEnableChanged.Raise(true);
}

void SoundManager::DisableSound()
{
  if (!m_IsSoundOn)
    return;
  StopAllSound();
  m_IsSoundOn = false;
  onSoundEnableChanged.Raise(false);
}

Voice* SoundManager::CreateSoundPlayer(const std::string& name)
{
  return m_SoundSource->Reserve(name);
}

void SoundManager::StopAndReleaseSoundPlayer(const std::string& name)
{
  m_SoundSource->Release(name);
}

void SoundManager::OnFrame()
{
  m_SoundSource->RecycleEnded();
}

}  // namespace vessa
