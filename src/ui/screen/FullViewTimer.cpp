/*
 * Measures how long an object stays visible in a window's list and reports each rule whose time is
 * reached. Look() stores the two visibility results, and OnLateFrame() adds the frame time to the
 * rules' counts on the basis of these. Start() must have supplied rules, otherwise a frame does
 * nothing.
 */
#include "ui/screen/FullViewTimer.h"

#include "engine/base/Clock.h"
#include "engine/scene/SceneObject.h"
#include "framework/events/Opening.h"

namespace vessa {

using Corners = std::array<Vec3, 4>;

static bool Contains(const Corners& area, const Corners& inner)
{
  // The corners run from lower left over upper left and upper right to lower right.
  return inner[0].x >= area[0].x && inner[0].y >= area[0].y && inner[1].x >= area[1].x &&
         inner[1].y <= area[1].y && inner[2].x <= area[2].x && inner[2].y <= area[2].y &&
         inner[3].x <= area[3].x && inner[3].y >= area[3].y;
}

static bool ContainsMiddle(const Corners& area, Corners inner)
{
  // All corners move to the middle height. An object from -40 to 60 has its middle at 10 and so
  // passes in an area from 0 to 100.
  const float middle = (inner[0].y + inner[2].y) / 2;
  for (Vec3& corner : inner)
    corner.y = middle;
  return Contains(area, inner);
}

bool FullViewTimer::IsWhollyInView(const IPictureWindowAgent& window, const SceneObject& object)
{
  const auto area = window.GetListArea();
  return area && Contains(*area, object.GetWorldCorners());
}

bool FullViewTimer::IsMiddleInView(const IPictureWindowAgent& window, const SceneObject& object)
{
  const auto area = window.GetListArea();
  return area && ContainsMiddle(*area, object.GetWorldCorners());
}

void FullViewTimer::Start(Ref<IPictureWindowAgent> window, std::vector<Rule> rules)
{
  // Tells a running loop in OnLateFrame() that the rules have been replaced.
  ++m_starts;
  m_window = std::move(window);
  m_counts.clear();
  for (const Rule& rule : rules)
    m_counts.push_back({rule});
  m_seenMoves = 0;
}

void FullViewTimer::Look()
{
  const auto area = m_window ? m_window->GetListArea() : std::nullopt;
  const Corners corners = GetObject().GetWorldCorners();
  m_isInView = area && Contains(*area, corners);
  m_isMiddleInView = area && ContainsMiddle(*area, corners);
}

void FullViewTimer::OnLateFrame()
{
  if (m_counts.empty())
    return;
  if (GetObject().HasMovedSince(m_seenMoves))
    Look();
  // A handler of onSeen may call Start() or Stop(), which changes m_counts. The loop then ends
  // instead of going on with the new rules.
  const unsigned starts = m_starts;
  for (std::size_t i = 0; i < m_counts.size() && starts == m_starts; ++i) {
    Count& count = m_counts[i];
    if (count.isDone)
      continue;
    // One frame out of view discards the time collected so far.
    count.seconds = IsInView(count.rule) ? count.seconds + Clock::FrameTime() : 0;
    if (count.seconds < count.rule.seconds)
      continue;
    // Checks again, because something may have moved over the list while this object was at rest.
    Look();
    count.seconds = 0;
    if (!IsInView(count.rule))
      continue;
    // This must come before the event, because count may no longer exist after it.
    count.isDone = !count.rule.goesOn;
    onSeen.Raise(i);
  }
}

void FullViewTimer::OnDisabled()
{
  // Forces a new check when this component is enabled again, because another object may cover the list by
  // then.
  m_seenMoves = 0;
  for (Count& count : m_counts)
    count.seconds = 0;
}

}  // namespace vessa
