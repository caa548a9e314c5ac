#include "ui/pictures/PaintedSoFar.h"

#include <algorithm>

namespace vessa {

void PaintedSoFar::SetShare(float share)
{
  m_brush.Kill();
  m_share = std::clamp(share, 0.0f, 1.0f);
  Show();
}

void PaintedSoFar::MoveTo(float share)
{
  m_brush.Kill();
  m_brush = Tween(m_share, std::clamp(share, 0.0f, 1.0f), 1, [this](float now) {
              m_share = now;
              Show();
            }).SetEase(Ease::InOutSine);
}

// Passes the shader's inputs in the graphic's colour: red is the painted share of the picture, green is 1 for
// the light skin and 0 for the dark one.
void PaintedSoFar::Show()
{
  const float light = m_currentSkinType == UISkinType::DarkMode ? 0 : 1;
  Graphic* const picture = GetObject().Get<Graphic>();
  picture->SetColor({m_share, light, 1, picture->GetAlpha()});
}

}  // namespace vessa
