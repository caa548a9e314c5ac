#pragma once

#include <string>

namespace engine {

// Virtual X11 display in memory. New windows open on it as long as the VirtualScreen exists. Needs Xvfb.
class VirtualScreen {
public:
  explicit VirtualScreen(int width = 1920, int height = 1200);
  ~VirtualScreen();
  VirtualScreen(const VirtualScreen&) = delete;

private:
  int m_server = -1;
  std::string m_lastDisplay;
};

}  // namespace engine
