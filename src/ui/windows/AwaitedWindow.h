#pragma once

#include <memory>

namespace vessa {

// Request to open a window that is still loading. The caller keeps this object until the window is shown or
// the request is dropped. As long as the object exists, no pop-up opens by itself, because it would cover the
// window.
class AwaitedWindow {
public:
  AwaitedWindow();
  static bool Exists();
  bool IsCovered() const;  // whether another window has opened since the request and is on top

private:
  std::shared_ptr<void> m_mark;
  int m_showings;
};

}  // namespace vessa
