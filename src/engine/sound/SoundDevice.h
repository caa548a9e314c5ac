#pragma once

#include <chrono>
#include <span>

namespace engine {

// Interface of the object that computes the samples for SoundDevice.
class SampleSource {
public:
  // Called by the sound device's thread. Fills the buffer with left and right samples in turn, from -1 to 1.
  virtual void FillBuffer(std::span<float> samples) = 0;

protected:
  ~SampleSource() = default;
};

// The machine's sound device. A background thread opens and closes it, since a sound server can take long to
// answer.
namespace SoundDevice {

// Opens the device for the source, or closes it for null, without waiting for either. If the device stops or
// can't be opened, another attempt follows every two seconds. Returns whether the source's samples will be
// taken: false for null, and after a failure until a device has been opened.
bool SetSource(SampleSource* source);
// Returns when the device has been closed, or after this time.
void WaitUntilClosed(std::chrono::milliseconds longest);

}  // namespace SoundDevice

}  // namespace engine
