#pragma once

#include "ui/texts/Figure.h"

namespace vessa {

// Shows three numbers about the player: finished pictures, minutes of painting, and days on which he has
// played.
class PlayInfo : public Component {
public:
  void Refresh();

private:
  Ref<Figure> m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay;

  REFLECT_FIELDS(PlayInfo, m_lb_finishCount, m_lb_totalPaintTime, m_lb_activeDay)
};

}  // namespace vessa
