#pragma once

#include <chrono>
#include <optional>
#include <span>
#include <vector>

#include "engine/sound/Sound.h"
#include "engine/sound/SoundDecoder.h"

namespace engine {

// Content of a loaded sound file.
struct SoundData {
  double length = 0;
  std::vector<float> samples;               // decoded samples of a short clip, left and right in turn
  std::shared_ptr<const std::string> file;  // bytes of a long clip's file, which is decoded while it plays
};

// A sound that is playing. The main thread controls it; the sound device's thread reads its samples.
class SoundTrack {
public:
  SoundTrack(std::shared_ptr<Sound> sound, float volume, bool isLooping);

  const std::string& GetPath() const { return m_sound->GetPath(); }
  void SetVolume(float volume) { m_volume = volume; }
  float GetVolume() const { return m_volume; }
  void SetLooping(bool isLooping) { m_isLooping = isLooping; }
  bool IsLooping() const { return m_isLooping; }
  void Stop() { m_isStopped = true; }
  bool IsOver() const { return m_isStopped || m_isEnded; }

  // Adds the sound's next samples to the buffer, left and right in turn. Called by the speaker.
  void MixInto(std::span<float> samples);
  bool HasEnded() const { return m_isEnded; }  // whether the track has ended and can be removed
  // Ends a sound that doesn't loop if it hasn't begun to play within 250 ms. Otherwise a device that opens
  // late would play all sounds of that time at once.
  void EndIfLate();

private:
  std::size_t Read(std::span<float> samples);

  const std::shared_ptr<Sound> m_sound;
  const std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();
  std::atomic<float> m_volume;
  std::atomic<bool> m_isLooping;
  std::atomic<bool> m_isStopped = false;
  std::atomic<bool> m_isEnded = false;

  // The members below are used only while the speaker holds its lock.
  std::size_t m_place = 0;
  std::optional<SoundDecoder> m_decoder;
  std::vector<float> m_piece;
  std::optional<float> m_gain;  // volume of the last mixed samples; empty until the sound begins
};

namespace speaker {
void Open();  // creates the mixer; the sound device then opens in the background
void Play(std::shared_ptr<SoundTrack> track);
}  // namespace speaker

}  // namespace engine
