#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/SceneSingleton.h"
#include "framework/sound/SoundSource.h"

namespace vessa {

// One piece of music, with fades, and any number of short sounds. Clips are the shipped files in the folders
// Music and Sound, and those in the folder sounds of open bundles, called by their names.
class SoundManager : public SceneSingleton<SoundManager> {
public:
  // A clip, or the name of one. Null where nothing has that name.
  struct Clip : std::shared_ptr<Sound> {
    Clip(std::shared_ptr<Sound> sound) : std::shared_ptr<Sound>(std::move(sound)) {}
    Clip(const std::string& name);
    Clip(const char* name) : Clip(std::string(name)) {}
  };
  std::shared_ptr<Sound> GetAudioClip(const std::string& name);

  // Music. False: there is no such clip.
  bool PlayBGM(const Clip& clip, float volume);
  bool PlayBGMFadeIn(const Clip& clip, float fadeTime, float volume);
  bool PlayBGMFadeIn(Ref<const Tracked> owner, const Clip& clip, float fadeTime, float volume,
                     std::function<void()> callback);
  // Another fade ends this one at once, without the call.
  void StopBGMFadeOut(float fadeTime);
  void StopBGMFadeOut(Ref<const Tracked> owner, float fadeTime, std::function<void()> callback);
  // The piece that plays goes on and changes to this volume, also when it was fading out.
  void FadeBGMTo(float fadeTime, float volume);
  void CrossFadeBGM(const Clip& clip, float fadeOutTime, float fadeInTime, float volume);
  void StopBGM(bool clearClip);
  bool IsBGMPlaying() const;
  bool IsBGMPlayingWith(const Clip& clip) const;
  bool IsBGMFadingOut() const { return inBgmFadeOut; }
  void SetBGMVolume(float volume);
  void EnableBGM();
  void DisableBGM();

  // Short sounds. One that is asked for twice in a frame plays once. False: there is no such clip.
  bool PlaySound2D(const Clip& clip, float volume);
  bool PlaySound3D(const Clip& clip, Vec3 position, float volume);
  bool IsSoundPlaying(const std::string& name) const;
  void StopSound(const Clip& clip);
  void StopAllSound();
  void EnableSound();
  void DisableSound();
  // A voice of the caller's own, until it is released by its name. It can loop.
  Voice* CreateSoundPlayer(const std::string& name);
  void StopAndReleaseSoundPlayer(const std::string& name);

  Event<bool> onBGMEnableChanged;
  Event<bool> onSoundEnableChanged;

private:
  void OnInit() override;
  void OnFrame() override;

  void LoadSounds();
  void ForgetSounds(const Bundle& bundle);
  void EndFade();
  Routine FadeIn(float fadeTime, float volume, std::function<void()> callback);
  Routine FadeOut(float fadeTime, std::function<void()> callback);

  std::map<std::string, std::shared_ptr<Sound>> m_audioClipsDic;
  Ref<Voice> m_bgm;
  std::optional<SoundSource> m_soundSource;
  std::vector<std::shared_ptr<Sound>> m_soundPlayList;  // asked for in this frame
  std::int64_t m_playListFrame = 0;
  bool m_isBGMOn = true;
  bool m_isSoundOn = true;
  bool inBgmFadeOut = false;
  Routine m_currentBGMFadeRoutine;

  REFLECT_FIELDS(SoundManager)
};

}  // namespace vessa
