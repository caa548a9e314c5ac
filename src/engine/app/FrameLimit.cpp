#include "engine/app/FrameLimit.h"

#include <algorithm>

namespace engine {

// Delays frames only after several short ones. A single short frame doesn't show that vsync is missing: after
// a late frame, drivers accept up to three frames without a wait. The tolerance is for displays that are a
// little faster than the whole number that SDL gives for their rate.
float FrameLimit::GetDelay(float taken, float interval)
{
  constexpr float tolerance = 0.05f;
  const float mostLead = 4 * interval;
  m_lead = std::clamp(m_lead + (1 - tolerance) * interval - taken, 0.0f, mostLead);
  return m_lead < mostLead ? 0 : std::max(interval - taken, 0.0f);
}

}  // namespace engine
