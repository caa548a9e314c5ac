#include "ui/buttons/FinishAniComp.h"

#include "engine/scene/Group.h"

namespace vessa {

void FinishAniComp::ShowParts(Parts parts)
{
  m_tip->GetObject().SetActive(parts != Parts::None);
  if (m_particle)
    m_particle->SetActive(parts == Parts::WordsAndSparks);
}

void FinishAniComp::SetBeforeAni()
{
  ShowParts(Parts::Words);
  m_tip->GetObject().SetScale(1.5f);
  m_tip->GetObject().GetOrAdd<Group>().SetAlpha(0);
}

Sequence FinishAniComp::PlayAni()
{
  SceneObject& tip = m_tip->GetObject();
  Group& group = tip.GetOrAdd<Group>();
  return Tween()
      .InsertCall(0, [this] { ShowParts(Parts::WordsAndSparks); })
      .Insert(0, ScaleTo(tip, 0.8f, 0.25f))
      .Insert(0, FadeTo(group, 1, 0.25f))
      .Insert(0.25f, ScaleTo(tip, 1, 0.25f))
      .Insert(1.25f, FadeTo(group, 0, 0.25f))
      .InsertCall(2, [this] { Reset(); });
}

}  // namespace vessa
