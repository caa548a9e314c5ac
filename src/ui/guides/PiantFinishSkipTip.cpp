/*
 * Fades a hint in or out; a new fade replaces the running one.
 */
#include "ui/guides/PiantFinishSkipTip.h"

namespace vessa {

void PiantFinishSkipTip::Fade(float alpha, bool animation)
{
  KillAllAnimation();
  m_tweener = Tween().Append(FadeTo(*m_cg, alpha, 0.5f));
  if (!animation)
    m_tweener.Complete();
}

}  // namespace vessa
