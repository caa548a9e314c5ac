#pragma once

#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// A reward on the shelf of the garden. Each flower that blooms makes the next one available.
class SeasonLevelItem : public Component {
public:
  void Show(int index);
  void PlaySwitchAnim();  // animates that the reward has become available

  void OnCreated() override;

private:
  void OnClick();
  void GetReward();

  Ref<SceneObject> m_later, m_now, m_taken;
  int m_index = 0;

  REFLECT_FIELDS(SeasonLevelItem, m_later, m_now, m_taken)
};

// Shelf of the garden: a reward for each flower of the season, a garland as progress bar, and the vase that
// fills with flowers.
class SeasonUIProgressComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

  // Stops refreshing until ShowAsStored() is called, so that a new bloom isn't visible before its animation.
  void WaitForBloom() { m_isWaiting = true; }
  Sequence PlayBloom(bool fillsVase);
  void ShowAsStored();

private:
  int CountStages() const;
  void Refresh();
  void OnClickCup();

  Ref<SceneObject> m_levels;
  Ref<Image> m_progressBar;
  Ref<Button> m_btnCup;
  Ref<SkeletonGraphic> m_cup;
  std::vector<Ref<SeasonLevelItem>> m_items;
  bool m_isWaiting = false;

  REFLECT_FIELDS(SeasonUIProgressComp, m_levels, m_progressBar, m_btnCup, m_cup)
};

}  // namespace vessa
