#include "ui/buttons/SetItemSwitchComp.h"

namespace vessa {

void SetItemSwitchComp::StopAni()
{
  m_seq.Complete();
}

void SetItemSwitchComp::SetStatus(bool status, bool ani)
{
  StopAni();
  const StyleColor color = status ? m_normal_selected : m_normal_unSelect;
  const Vec2 place{status ? m_circleIconRightPos : m_circleIconLeftPos, 0};
  m_seq = Tween()
              .Join(ColorTo(*m_normalBg, color, 0.3f))
              .Join(MoveTo(*m_circleIcon, place, 0.3f))
              // Sets the named colour again, so that it follows changes of the skin.
              .OnComplete([this, color] { m_normalBg->SetStyleColor(color); });
  if (!ani)
    StopAni();
}

}  // namespace vessa
