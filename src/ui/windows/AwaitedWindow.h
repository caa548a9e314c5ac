#pragma once

#include <memory>

namespace vessa {

// Somebody's request for a window that still loads. He holds it until the window shows or is given up.
// Meanwhile nothing comes unasked, which would stand in its way.
class AwaitedWindow {
public:
  AwaitedWindow();
  static bool Exists();
  bool IsCovered() const;  // the player has gone on: another window is on top that came after the request

private:
  std::shared_ptr<void> m_mark;
  int m_showings;
};

}  // namespace vessa
