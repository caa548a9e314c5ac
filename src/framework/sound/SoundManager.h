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

// Plays one piece of music with fades, and any number of short sounds. Clips are found by file name in the
// shipped folders Music and Sound and in the folder sounds of open bundles.
class SoundManager : public SceneSingleton<SoundManager> {
public:
  // Parameter type that accepts a clip or its name. Null if no clip has that name.
  struct Clip : std::shared_ptr<Sound> {
    Clip(std::shared_ptr<Sound> sound) : std::shared_ptr<Sound>(std::move(sound)) {}
    Clip(const std::string& name);
    Clip(const char* name) : Clip(std::string(name)) {}
  };
  std::shared_ptr<Sound> GetAudioClip(const std::string& name);

  // The functions below play music. They return false if there is no such clip. Times are in seconds, volumes
  // from 0 to 1.
  bool PlayBGM(const Clip& clip, float volume);
  bool PlayBGMFadeIn(const Clip& clip, float fadeTime, float volume);
  bool PlayBGMFadeIn(Ref<const Tracked> owner, const Clip& clip, float fadeTime, float volume,
                     std::function<void()> callback);
  // Fades the music out, then calls callback. If no music is playing, callback is called at once. If other
  // music or another fade begins before the end, callback isn't called.
  void StopBGMFadeOut(float fadeTime);
  void StopBGMFadeOut(Ref<const Tracked> owner, float fadeTime, std::function<void()> callback);
  // Changes the volume of the music that is playing. A fade-out in progress is cancelled.
  void FadeBGMTo(float fadeTime, float volume);
  void CrossFadeBGM(const Clip& clip, float fadeOutTime, float fadeInTime, float volume);
  void StopBGM(bool clearClip);
  bool IsBGMPlaying() const;
  bool IsBGMPlayingWith(const Clip& clip) const;
  bool IsBGMFadingOut() const { return inBgmFadeOut; }
  void SetBGMVolume(float volume);
  void EnableBGM();
  void DisableBGM();

  // The functions below play short sounds. A clip that is played twice in the same frame is heard once. The
  // functions return false if there is no such clip.
  bool PlaySound2D(const Clip& clip, float volume);
  bool PlaySound3D(const Clip& clip, Vec3 position, float volume);
  bool IsSoundPlaying(const std::string& name) const;
  void StopSound(const Clip& clip);
  void StopAllSound();
  void EnableSound();
  void DisableSound();
  // Returns a voice that the caller controls, for example for looping sounds, until
  // StopAndReleaseSoundPlayer() is called with the same name.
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
  std::vector<std::shared_ptr<Sound>> m_soundPlayList;  // clips that were played in frame m_playListFrame
  std::int64_t m_playListFrame = 0;
  bool m_isBGMOn = true;
  bool m_isSoundOn = true;
  bool inBgmFadeOut = false;
  Routine m_currentBGMFadeRoutine;

  REFLECT_FIELDS(SoundManager)
};

}  // namespace vessa
