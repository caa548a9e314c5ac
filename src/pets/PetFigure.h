#pragma once

#include <string>
#include <vector>

#include "engine/animation/Skeleton.h"
#include "engine/scene/Component.h"
#include "framework/Engine.h"
#include "ui/buttons/IPetFigure.h"

namespace vessa {

// Animated figure of the pet. After an animation that doesn't loop it returns to its idle animation.
class PetFigure : public Component, public IPetFigure {
public:
  void Dress(const std::vector<int>& clothes);
  void PlayAnim(const std::string& name, bool loops) override;
  void PlayRandomIdleAnim();        // never plays the same animation twice in a row
  void SetResting(bool isResting);  // true pauses the animation, such as while another window is on top

private:
  std::string GetVariant(const std::string& name) const;

  Ref<ShowsSkeleton> m_figure;
  bool m_breathes = false;
  bool m_holdsItem = false;
  int m_lastRandom = -1;

  REFLECT_FIELDS(PetFigure, m_figure, m_breathes)
};

}  // namespace vessa
