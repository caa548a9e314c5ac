#pragma once

#include <memory>
#include <string>

#include "framework/Singleton.h"

namespace engine {
class Sound;
}

namespace vessa {

// The sounds of buttons and screens, and the music behind them, as far as the player has switched them on.
class GameSoundHelp : public Singleton<GameSoundHelp> {
public:
  using Clip = std::shared_ptr<Sound>;

  static void PlaySound2D(const std::string& soundName, float volume = 1);
  static void PlaySound2D(const Clip& clip, float volume = 1);

  // Whoever wants music asks for it once and stops it once: it plays as long as somebody wants it. Without
  // autoAddReference it only begins again for those who already do.
  void PlayMainBgm(bool autoAddReference = true);
  void PlayBgm(const std::string& bgmName, bool autoAddReference = true, float volume = 0.2f);
  void PlayBgm(const Clip& clip, bool autoAddReference = true, float volume = 0.2f);
  void StopBgm(bool force = false);  // with force it is silent at once, whoever wants it

  // Who plays for the first time hears everything.
  static void PresetNewUser();

private:
  void FadeOut(float seconds, Clip next = nullptr, float volume = 0);

  int bgmSwitchReferenceCount = 0;
  Clip m_next;  // begins when the present music has faded out
  float m_nextVolume = 0;
};

// Music as long as this lives. A member of its window ends with it, whatever cuts that short.
class WantedBgm {
public:
  WantedBgm() { GameSoundHelp::Instance()->PlayMainBgm(); }
  explicit WantedBgm(const std::string& bgmName) { GameSoundHelp::Instance()->PlayBgm(bgmName); }
  ~WantedBgm();
  WantedBgm(const WantedBgm&) = delete;
};

}  // namespace vessa
