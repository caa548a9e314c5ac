#pragma once

namespace engine {

// Keeps the game from drawing more frames than the display shows where the driver doesn't wait for vsync: in
// virtual machines, on remote desktops and with software OpenGL. Where the driver does wait, nothing is
// delayed.
class FrameLimit {
public:
  // Returns the seconds to wait after a frame. "taken" is its whole time, a wait for vsync included;
  // "interval" is the time from one frame of the display to the next.
  float GetDelay(float taken, float interval);

private:
  float m_lead = 0;  // seconds by which the last frames came faster than the display can show them
};

}  // namespace engine
