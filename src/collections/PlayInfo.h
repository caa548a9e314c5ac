#pragma once

#include "ui/texts/Figure.h"

namespace vessa {

// How much the player has painted so far.
class PlayInfo : public Component {
public:
  void Refresh();

private:
  Ref<Figure> m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay;

  REFLECT_FIELDS(PlayInfo, m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay)
};

}  // namespace vessa
