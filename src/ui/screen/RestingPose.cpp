#include "ui/screen/RestingPose.h"

#include <algorithm>

namespace vessa {

Sequence RestingPose::Begin(Way way, std::function<void()> onComplete)
{
  if (way != m_way && !m_running.empty()) {
    for (Running& old : std::exchange(m_running, {})) {
      old.sequence.Kill();
      if (old.onComplete)
        old.onComplete();
    }
    // The callback of the transition that hid the object may have deactivated it.
    GetObject().SetActive(true);
  }
  m_way = way;
  Note();
  Sequence sequence = Tween();
  m_running.push_back({sequence, std::move(onComplete)});
  return sequence.OnComplete([this, sequence] { Finish(sequence); });
}

void RestingPose::Note()
{
  if (std::exchange(m_isNoted, true))
    return;
  m_scale = GetObject().GetScale();
  m_position = GetObject().GetPlace().position;
}

void RestingPose::Return()
{
  if (!std::exchange(m_isNoted, false))
    return;
  Place place = GetObject().GetPlace();
  place.scale = m_scale;
  place.position = m_position;
  GetObject().SetPlace(place);
  for (const Faded& faded : std::exchange(m_faded, {})) {
    if (faded.graphic)
      faded.graphic->SetAlpha(faded.alpha);
    if (faded.group)
      faded.group->SetAlpha(faded.alpha);
  }
}

float RestingPose::GetAlpha(Graphic& graphic)
{
  const auto found = std::ranges::find(m_faded, Ref<Graphic>(&graphic), &Faded::graphic);
  if (found != m_faded.end())
    return found->alpha;
  m_faded.push_back({.graphic = &graphic, .alpha = graphic.GetAlpha()});
  return graphic.GetAlpha();
}

float RestingPose::GetAlpha(Group& group)
{
  if (std::ranges::find(m_faded, Ref<Group>(&group), &Faded::group) == m_faded.end())
    m_faded.push_back({.group = &group, .alpha = 1});
  return 1;
}

void RestingPose::Finish(const Sequence& sequence)
{
  const auto found = std::ranges::find(m_running, sequence, &Running::sequence);
  const auto onComplete = std::move(found->onComplete);
  m_running.erase(found);
  if (m_running.empty() && m_way == Way::In) {
    m_isNoted = false;  // The object has arrived. Its owner may change the pose from now on.
    m_faded.clear();
  }
  if (onComplete)
    onComplete();
}

void RestingPose::OnDisabled()
{
  for (Running& old : std::exchange(m_running, {})) {
    old.sequence.Kill();
    if (old.onComplete)
      NextFrame(std::move(old.onComplete));
  }
  Return();
}

}  // namespace vessa
