#include "engine/base/Curve.h"

#include <algorithm>

#include "engine/base/SplitList.h"

namespace engine {

float Curve::At(float time) const
{
  if (keys.empty())
    return 0;
  const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin())
    return next->value;
  const Key& from = *std::prev(next);
  if (next == keys.end())
    return from.value;
  const float length = next->time - from.time;
  const float t = (time - from.time) / length, rest = 1 - t;
  return from.value * rest * rest * (1 + 2 * t) + next->value * t * t * (3 - 2 * t) +
         (from.slopeOut * rest - next->slopeIn * t) * t * rest * length;
}

Curve Curve::Line(float from, float to, float length)
{
  const float slope = (to - from) / length;
  return {{{0, from, slope, slope}, {length, to, slope, slope}}};
}

// Returns the slope at a key between two pieces of a curve, from the slopes of the pieces (their harmonic
// mean). The curve then never goes beyond the values of its keys, and is level at each peak.
static float SlopeBetween(float before, float after)
{
  return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

bool FromText(std::string_view text, Curve& value)
{
  std::vector<Curve::Key> keys;
  for (const std::string_view part : SplitList(text)) {
    Vec2 point;
    if (!FromText(part, point) || (!keys.empty() && point.x <= keys.back().time))
      return false;
    keys.push_back({point.x, point.y});
  }
  const auto slopeAfter = [&](std::size_t i) {
    return (keys[i + 1].value - keys[i].value) / (keys[i + 1].time - keys[i].time);
  };
  for (std::size_t i = 0; keys.size() > 1 && i < keys.size(); ++i) {
    const bool isFirst = i == 0, isLast = i + 1 == keys.size();
    keys[i].slopeIn = keys[i].slopeOut = isFirst  ? slopeAfter(0)
                                         : isLast ? slopeAfter(i - 1)
                                                  : SlopeBetween(slopeAfter(i - 1), slopeAfter(i));
  }
  value.keys = std::move(keys);
  return true;
}

}  // namespace engine
