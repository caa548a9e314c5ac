#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace engine {
class Sound;
}

namespace vessa {

class WantedBgm;

// The sounds of buttons and screens, and the music behind them, as far as the player has switched them on.
class GameSoundHelp : public Singleton<GameSoundHelp> {
public:
  using Clip = std::shared_ptr<Sound>;

  static void PlaySound2D(const std::string& soundName, float volume = 1);
  static void PlaySound2D(const Clip& clip, float volume = 1);

  // For music that no object stands for: whoever plays it stops it once. WantedBgm does so by itself. Without
  // autoAddReference it takes the place of what is wanted now. With force it is silent at once.
  void PlayMainBgm(bool autoAddReference = true) { PlayBgm("test_bgm_01", autoAddReference, 0.15f); }
  void PlayBgm(const std::string& bgmName, bool autoAddReference = true, float volume = 0.2f);
  void PlayBgm(const Clip& clip, bool autoAddReference = true, float volume = 0.2f);
  void StopBgm(bool force = false);

  // The player's switch. Off, it is silent at once.
  void SwitchBgm(bool isOn);

  // Who plays for the first time hears everything.
  static void PresetNewUser();

private:
  void OnInit() override;

  friend class WantedBgm;
  struct Wanted {
    const WantedBgm* by = nullptr;  // null: by a call of PlayBgm
    Clip clip;
    float volume = 0;
  };
  void PlayWanted();
  void FadeOut(float seconds, Clip next = nullptr, float volume = 0);

  std::vector<Wanted> m_wanted;  // the last one plays
  Clip m_next;                   // begins when the present music has faded out
  float m_nextVolume = 0;
};

// Music as long as this lives, unless somebody else wants another piece since; then that one first. A member
// of its window ends with it, whatever cuts that short.
class WantedBgm {
public:
  WantedBgm() : WantedBgm("test_bgm_01", 0.15f) {}
  explicit WantedBgm(const std::string& bgmName, float volume = 0.2f);
  ~WantedBgm();
  WantedBgm(const WantedBgm&) = delete;
};

}  // namespace vessa
