/*
 * Runs the game step by step, taking a screenshot after a call's first step and then at each
 * interval.
 */
#include "engine/kit/FilmStrip.h"

namespace engine {

void FilmStrip::Record(float seconds)
{
  const float end = m_time + seconds;
  for (float next = m_time; m_time < end; m_time += Application::frameLength) {
    m_app.Step();
    if (m_time >= next) {
      m_sheet.Add(m_app.Screenshot(), std::to_string(int(m_time * 1000)) + " ms");
      next += m_every;
    }
  }
}

}  // namespace engine
