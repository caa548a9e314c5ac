#pragma once

#include <string>

namespace bench {

// With SLOW_FRAMES=file, looks each millisecond where the main thread is, whether it works or waits, and writes the
// stacks of the frames that took too long; tools/slow-frames tells what they mean.
class FrameProfile {
public:
  FrameProfile();
  ~FrameProfile();
  FrameProfile(const FrameProfile&) = delete;

  void EndFrame(const std::string& part, double milliseconds, double processorMilliseconds);
};

}  // namespace bench
