#include "engine/sound/Speaker.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <mutex>

#include "engine/app/Application.h"
#include "engine/base/Frame.h"
#include "engine/base/PerRun.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundTrack.h"

namespace engine {

namespace {

// Mixes the samples of all tracks and hands them to the sound device.
class Mixer : public Tracked, SampleSource {
public:
  Mixer() { Application::onPause.Subscribe(this, &Mixer::OnPause); }
  ~Mixer() override
  {
    SoundDevice::SetSource(nullptr);
    SoundDevice::WaitUntilClosed(std::chrono::seconds(1));
  }

  void SetSwitch(bool (*isOn)()) { m_isOn = isOn; }

  void Play(std::shared_ptr<SoundTrack> track)
  {
    const std::lock_guard lock(m_mutex);
    m_tracks.push_back(std::move(track));
  }

  std::vector<Speaker::Playing> WhatPlays()
  {
    const std::lock_guard lock(m_mutex);
    std::vector<Speaker::Playing> playing;
    for (const auto& track : m_tracks) {
      if (!track->IsOver())
        playing.push_back({track->GetPath(), track->GetVolume(), track->IsLooping()});
    }
    return playing;
  }

  // Called once per frame. Frees ended tracks on the main thread, since freeing memory could delay the sound
  // device's thread.
  void Update(float seconds)
  {
    const bool hasDevice = m_hasWindow && SoundDevice::SetSource(!m_isOn || m_isOn() ? this : nullptr);
    if (!hasDevice)
      TakeSilently(seconds);
    std::vector<std::shared_ptr<SoundTrack>> ended;
    const std::lock_guard lock(m_mutex);
    if (hasDevice)
      std::ranges::for_each(m_tracks, &SoundTrack::EndIfLate);
    const auto first =
        std::ranges::stable_partition(m_tracks, [](auto& track) { return !track->HasEnded(); });
    ended.assign(std::move_iterator(first.begin()), std::move_iterator(first.end()));
    m_tracks.erase(first.begin(), m_tracks.end());
  }
  std::span<const float> GetLastSamples() const { return m_lastSamples; }

private:
  void OnPause(bool isPaused)
  {
    if (isPaused)
      SoundDevice::SetSource(nullptr);  // closes the device until the next Update()
  }

  void TakeSilently(float seconds)
  {
    constexpr float longest = 5;  // seconds; a test may let a whole day pass in one frame
    m_due += std::min(seconds, longest) * Speaker::sampleRate;
    m_lastSamples.resize(std::size_t(m_due) * 2);
    m_due -= std::floor(m_due);
    FillBuffer(m_lastSamples);
  }

  void FillBuffer(std::span<float> samples) override
  {
    std::ranges::fill(samples, 0.0f);
    const std::lock_guard lock(m_mutex);
    for (const auto& track : m_tracks) {
      if (!track->HasEnded())
        track->MixInto(samples);
    }
    for (float& sample : samples)
      sample = std::clamp(sample, -1.0f, 1.0f);
  }

  std::mutex m_mutex;
  std::vector<std::shared_ptr<SoundTrack>> m_tracks;
  const bool m_hasWindow = Application::GetOptions().drawing == Drawing::Window;
  bool (*m_isOn)() = nullptr;
  double m_due = 0;  // fraction of a stereo sample that TakeSilently() carries over to the next frame
  std::vector<float> m_lastSamples;
};
PerRun<Mixer> mixer;

}  // namespace

void speaker::Open()
{
  *mixer;
}

void speaker::Play(std::shared_ptr<SoundTrack> track)
{
  mixer->Play(std::move(track));
}

void Speaker::SetSwitch(bool (*isOn)())
{
  mixer->SetSwitch(isOn);
}

std::vector<Speaker::Playing> Speaker::WhatPlays()
{
  return mixer.Exists() ? mixer->WhatPlays() : std::vector<Playing>();
}

std::span<const float> Speaker::LastSamples()
{
  return mixer.Exists() ? mixer->GetLastSamples() : std::span<const float>();
}

void frame::UpdateSpeaker(float seconds)
{
  if (mixer.Exists())
    mixer->Update(seconds);
}

}  // namespace engine
