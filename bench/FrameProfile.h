#pragma once

#include <string>

namespace bench {

// Profiles slow frames if the environment variable SLOW_FRAMES names a file: samples the stack of the main
// thread every millisecond, whether the thread works or waits, and writes the stacks of all frames that took
// too long. tools/slow-frames prints that file in readable form.
class FrameProfile {
public:
  FrameProfile();
  ~FrameProfile();
  FrameProfile(const FrameProfile&) = delete;

  void EndFrame(const std::string& part, double milliseconds, double processorMilliseconds);
};

}  // namespace bench
