#pragma once

#include <string>

#include "engine/base/Event.h"

namespace engine {

// Stands on the stack while something is being loaded on the main thread, so that the log can tell for whom.
class LoadTrace {
public:
  explicit LoadTrace(const std::string& path);
  ~LoadTrace();
  LoadTrace(const LoadTrace&) = delete;

  static int CountOpen();
  // "art/pet, for ui/Pet > animations/pet", the outermost first.
  static std::string Describe(const std::string& picture);

private:
  const std::string& m_path;
  LoadTrace* const m_outer;
};

// The main thread has to read a picture itself, or wait for another thread that does. In a game that somebody
// plays this is an error, since he sees the frame stand still.
void TellFrameWait(const std::string& description);
extern Event<std::string> onFrameWait;

}  // namespace engine
