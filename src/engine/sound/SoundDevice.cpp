#include "engine/sound/SoundDevice.h"

#include <SDL.h>
#include <pthread.h>

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>
#include <utility>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/sound/Speaker.h"

namespace engine {

namespace {

constexpr std::chrono::seconds untilNextCheck{2};

enum class Phase : std::int32_t {
  Closed,
  Open,   // includes a device that is being opened or closed
  Failed  // no device could be opened; tried again at the next check
};

// Shared by the main thread, the thread that opens the device, and SDL's audio thread.
struct DeviceState {
  std::mutex mutex;  // not held while SDL opens or closes a device, which can take long
  std::condition_variable changed;
  SampleSource* source = nullptr;  // null: the device is to be closed
  Phase phase = Phase::Closed;
  bool hasThread = false;
};

// Never destroyed, since the thread can still wait for the sound server when the process ends.
DeviceState& GetDeviceState()
{
  static DeviceState* const state = new DeviceState;
  return *state;
}

void FillBuffer(void*, Uint8* bytes, int size)
{
  const std::span samples(reinterpret_cast<float*>(bytes), size / sizeof(float));
  DeviceState& state = GetDeviceState();
  const std::lock_guard lock(state.mutex);
  if (state.source)
    state.source->FillBuffer(samples);
  else
    std::ranges::fill(samples, 0.0f);
}

// Opens the system's default sound device. Returns 0 on failure.
SDL_AudioDeviceID OpenDevice(bool isRetry)
{
  if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
    return 0;
  // Without any device, another attempt would only make ALSA write the same errors to the terminal again.
  if (isRetry && SDL_GetNumAudioDevices(false) == 0)
    return 0;
  SDL_AudioSpec wanted{};
  wanted.freq = Speaker::sampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 512;  // 11 ms; short enough that a click seems to sound at the tap
  wanted.callback = &FillBuffer;
  const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device)
    SDL_PauseAudioDevice(device, false);
  return device;
}

void TendDevice()
{
  pthread_setname_np(pthread_self(), "speaker");
  DeviceState& state = GetDeviceState();
  SDL_AudioDeviceID device = 0;
  bool hasWorked = false;  // whether SDL's present driver has opened a device
  std::unique_lock lock(state.mutex);
  while (true) {
    const bool isWanted = state.source != nullptr, isRetry = state.phase == Phase::Failed;
    if (isWanted && !isRetry)
      state.phase = Phase::Open;
    lock.unlock();
    if (device && (!isWanted || SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED)) {
      SDL_CloseAudioDevice(device);
      device = 0;
    }
    std::string error;
    if (isWanted && !device) {
      device = OpenDevice(isRetry);
      error = SDL_GetError();
      hasWorked |= device != 0;
    }
    // SDL looks for a sound server only when it chooses its driver. A driver that has worked is kept while
    // the server restarts: another driver could take the hardware away from the server.
    if (!device && !(isWanted && hasWorked)) {
      if (SDL_WasInit(SDL_INIT_AUDIO))
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
      hasWorked = false;
    }
    lock.lock();
    if (isWanted && !device && !isRetry && state.source)
      Log::Warning("The game is silent, as no sound device can be opened: " + error);
    state.phase = !isWanted ? Phase::Closed : device ? Phase::Open : Phase::Failed;
    state.changed.notify_all();
    const auto mustChange = [&] { return (state.source != nullptr) != isWanted; };
    if (isWanted)
      state.changed.wait_for(lock, untilNextCheck, mustChange);
    else
      state.changed.wait(lock, mustChange);
  }
}

}  // namespace

bool SoundDevice::SetSource(SampleSource* source)
{
  DeviceState& state = GetDeviceState();
  const std::lock_guard lock(state.mutex);
  if (source && !std::exchange(state.hasThread, true)) {
    // Name shown by the desktop's volume controls.
    SDL_SetHint(SDL_HINT_APP_NAME, Application::GetOptions().title.c_str());
    std::thread(&TendDevice).detach();
  }
  if (std::exchange(state.source, source) != source)
    state.changed.notify_all();
  return source && state.phase != Phase::Failed;
}

void SoundDevice::WaitUntilClosed(std::chrono::milliseconds longest)
{
  DeviceState& state = GetDeviceState();
  std::unique_lock lock(state.mutex);
  state.changed.wait_for(lock, longest, [&] { return state.phase == Phase::Closed; });
}

}  // namespace engine
