#include "engine/Speaker.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <iterator>
#include <mutex>
#include <optional>

#include "engine/Application.h"
#include "engine/Frame.h"
#include "engine/Log.h"
#include "engine/SoundTrack.h"
#include "engine/Thread.h"

namespace engine {

namespace {

class Mixer : public Tracked {
public:
  Mixer()
  {
    Application::onPause.Subscribe(this, &Mixer::OnPause);
    // Beside the main thread, since some sound servers take their time to answer.
    if (!m_isSilent)
      m_opening.emplace("speaker", [this] { OpenDevice(); });
  }
  ~Mixer() override
  {
    m_opening.reset();
    if (m_device)
      SDL_CloseAudioDevice(m_device);
  }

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

  // Once a frame. The device's thread drops nothing itself, since freeing memory could hold it up.
  void Update(float seconds)
  {
    if (m_isSilent)
      TakeSilently(seconds);
    std::vector<std::shared_ptr<SoundTrack>> ended;
    const std::lock_guard lock(m_mutex);
    const auto first =
        std::ranges::stable_partition(m_tracks, [](auto& track) { return !track->HasEnded(); });
    ended.assign(std::move_iterator(first.begin()), std::move_iterator(first.end()));
    m_tracks.erase(first.begin(), m_tracks.end());
  }
  std::span<const float> GetLastSamples() const { return m_lastSamples; }

private:
  void OpenDevice()
  {
    SDL_AudioSpec wanted{};
    wanted.freq = Speaker::sampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;  // 11 ms: a click follows the finger
    wanted.callback = [](void* self, Uint8* bytes, int size) {
      static_cast<Mixer*>(self)->Mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
    };
    wanted.userdata = this;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
      m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!m_device)
      Log::Warning(std::string("There is no sound: ") + SDL_GetError());
    m_isSilent = !m_device;
    SDL_PauseAudioDevice(m_device, m_isPaused);
    SDL_TLSCleanup();  // it keeps its last error for each thread
  }

  void OnPause(bool isPaused)
  {
    m_isPaused = isPaused;
    SDL_PauseAudioDevice(m_device, isPaused);
  }

  void TakeSilently(float seconds)
  {
    constexpr float longest = 5;  // a test may let a day pass
    m_due += std::min(seconds, longest) * Speaker::sampleRate;
    m_lastSamples.resize(std::size_t(m_due) * 2);
    m_due -= std::floor(m_due);
    Mix(m_lastSamples);
  }

  void Mix(std::span<float> samples)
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
  std::atomic<SDL_AudioDeviceID> m_device = 0;
  std::atomic<bool> m_isPaused = false;
  std::atomic<bool> m_isSilent = Application::GetOptions().drawing != Drawing::Window;
  double m_due = 0;  // samples that the silent device has still to take
  std::vector<float> m_lastSamples;
  std::optional<Thread> m_opening;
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
