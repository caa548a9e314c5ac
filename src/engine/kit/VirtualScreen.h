#pragma once

#include <string>

namespace engine {

// A screen in memory, on which windows open as long as it lives. Needs Xvfb.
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
