#pragma once

#include "ui/skins/UISkinAgent.h"

namespace vessa {

// Shows progress on its object's image: the painted part grows from the left, and the rest is a pale sketch.
//
//   <TextureImage material="Game/UI/PaintedSoFar"/><PaintedSoFar/>
class PaintedSoFar : public BaseSkinAgent {
public:
  void SetShare(float share);
  void MoveTo(float share);  // animates from the present share to the new one
  float GetShare() const { return m_share; }

protected:
  void InitComps() override { Show(); }
  void RefreshSkin(bool) override { Show(); }

private:
  void Show();

  float m_share = 0;
  Sequence m_brush;

  REFLECT_FIELDS_FROM(PaintedSoFar, BaseSkinAgent, m_share)
};

}  // namespace vessa
