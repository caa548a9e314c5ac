#pragma once

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Hint that a touch skips the replay of a painting.
class PiantFinishSkipTip : public Component {
public:
  void Show(bool animation) { Fade(1, animation); }
  void Hide(bool animation) { Fade(0, animation); }
  void KillAllAnimation() { m_tweener.Kill(); }

private:
  void Fade(float alpha, bool animation);

  Ref<Group> m_cg;
  Sequence m_tweener;

  REFLECT_FIELDS(PiantFinishSkipTip, m_cg)
};

}  // namespace vessa
