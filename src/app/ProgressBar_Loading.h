#pragma once

#include "ui/buttons/ProgressBars.h"

namespace vessa {

// A progress bar with a light effect at the end of its filled part.
class ProgressBar_Loading : public ProgressBar {
public:
  using ProgressBar::SetProgress;
  void SetProgress(float progress) override
  {
    ProgressBar::SetProgress(progress);
    m_rect_particle->SetPosition({m_fillMask->GetRect().width, 0});
  }

private:
  Ref<SceneObject> m_rect_particle;
  Ref<SceneObject> m_fillMask;

  REFLECT_FIELDS_FROM(ProgressBar_Loading, ProgressBar, m_rect_particle, m_fillMask)
};

}  // namespace vessa
