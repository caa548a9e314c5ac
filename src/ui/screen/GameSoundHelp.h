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

// Plays the sounds of buttons and screens, and the background music, unless the player has switched them off.
class GameSoundHelp : public Singleton<GameSoundHelp> {
public:
  using Clip = std::shared_ptr<Sound>;

  static void PlaySound2D(const std::string& soundName, float volume = 1);
  static void PlaySound2D(const Clip& clip, float volume = 1);

  // Background music. PlayBgm() adds a request, and the latest request is heard. StopBgm() removes the latest
  // request that PlayBgm() has added; a WantedBgm removes its own request when it is destroyed. If
  // autoAddReference is false, PlayBgm() adds no request but changes the music of the latest one, if there is
  // any. StopBgm(true) silences the music at once and keeps all requests.
  void PlayMainBgm(bool autoAddReference = true) { PlayBgm("test_bgm_01", autoAddReference, 0.15f); }
  void PlayBgm(const std::string& bgmName, bool autoAddReference = true, float volume = 0.2f);
  void PlayBgm(const Clip& clip, bool autoAddReference = true, float volume = 0.2f);
  void StopBgm(bool force = false);

  // Saves whether the player wants music. Switching it off silences the music at once.
  void SwitchBgm(bool isOn);

  // Switches sounds and music on for a new player.
  static void PresetNewUser();

private:
  void OnInit() override;

  friend class WantedBgm;
  struct Wanted {
    const WantedBgm* by = nullptr;  // owner of the request; null: requested by PlayBgm()
    Clip clip;
    float volume = 0;
  };
  void PlayWanted();
  void FadeOut(float seconds, Clip next = nullptr, float volume = 0);

  std::vector<Wanted> m_wanted;  // requested pieces of music; the last one plays
  Clip m_next;                   // music that plays after the current piece has faded out; null: none
  float m_nextVolume = 0;
};

// Plays background music as long as this object exists. If another piece is requested later, that one plays
// until its own request ends. Windows have a WantedBgm as a member, so that their music always stops with
// them.
class WantedBgm {
public:
  WantedBgm() : WantedBgm("test_bgm_01", 0.15f) {}
  explicit WantedBgm(const std::string& bgmName, float volume = 0.2f);
  ~WantedBgm();
  WantedBgm(const WantedBgm&) = delete;
};

}  // namespace vessa
