#pragma once

#include "ui/skins/UISkinAgent.h"

namespace vessa {

// Paints the image beside it from the left, as far as something is done. The rest is a pale sketch.
//
//   <TextureImage material="Game/UI/PaintedSoFar"/><PaintedSoFar/>
class PaintedSoFar : public BaseSkinAgent {
public:
  void SetShare(float share);
  void MoveTo(float share);  // the brush goes on from where it is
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
