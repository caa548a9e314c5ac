#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

namespace engine {

class SoundTrack;

// Component that plays one sound at a time. Stops when its object is deactivated or destroyed.
class Voice : public Component {
public:
  ~Voice() override { Stop(); }
  void SetSound(std::shared_ptr<Sound> sound);  // stops the present sound
  const std::shared_ptr<Sound>& GetSound() const { return m_sound; }
  void SetVolume(float volume);
  float GetVolume() const { return m_volume; }
  void SetLooping(bool isLooping);
  bool IsLooping() const { return m_isLooping; }

  void Play();  // plays the sound from its start
  void Stop();
  bool IsPlaying() const;

  void OnCreated() override;
  void OnDisabled() override { Stop(); }

private:
  std::shared_ptr<Sound> m_sound;
  std::shared_ptr<SoundTrack> m_track;
  float m_volume = 1;
  bool m_isLooping = false;

  REFLECT_FIELDS(Voice, m_volume, m_isLooping)
};

}  // namespace engine
