#include "paintview/NumberHintEffect.h"

#include <algorithm>

namespace vessa {

void NumberHintEffect::Play(Vec2 place, float size)
{
  GetObject().SetActive(true);
  GetObject().SetLocalPosition(Vec3(place));
  GetObject().SetScale(size);
  m_anim->SetScale(1);
  const float shown = m_anim->GetToWorld().x.Length();
  m_anim->SetScale(std::max(m_minGlobalScale / std::max(shown, 0.001f), 1.0f));
  Skeleton& skeleton = *m_rings->GetSkeleton();
  if (!std::exchange(m_isSubscribed, true))
    Subscribe(skeleton.onComplete, &NumberHintEffect::Stop);
  skeleton.StopAll();
  skeleton.Play(0, "hint", false);
}

}  // namespace vessa
