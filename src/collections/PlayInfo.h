#pragma once

#include "ui/texts/Figure.h"

namespace vessa {

// Shows how much the player has painted so far: finished pictures, minutes and days.
class PlayInfo : public Component {
public:
  void Refresh();

private:
  Ref<Figure> m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay;

  REFLECT_FIELDS(PlayInfo, m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay)
};

}  // namespace vessa
