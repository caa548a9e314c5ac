#pragma once

#include <string>

#include "engine/base/Event.h"

namespace engine {

// Marks what is being loaded on the main thread while this object is on the stack, so that the log can tell
// why a picture is loaded.
class LoadTrace {
public:
  explicit LoadTrace(const std::string& path);
  ~LoadTrace();
  LoadTrace(const LoadTrace&) = delete;

  static int CountOpen();
  // Returns a text such as "art/pet, for ui/Pet > animations/pet", with the outermost LoadTrace first.
  static std::string Describe(const std::string& picture);

private:
  const std::string& m_path;
  LoadTrace* const m_outer;
};

// Reports that the main thread has to wait until another thread has read a picture. If a player sees the
// frame, this is logged as an error, since the game freezes meanwhile.
void TellFrameWait(const std::string& description);
extern Event<std::string> onFrameWait;

}  // namespace engine
