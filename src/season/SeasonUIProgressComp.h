#pragma once

#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"

namespace vessa {

// What a bloom brings, on the shelf.
class SeasonLevelItem : public Component {
public:
  void Show(int index);
  void PlaySwitchAnim();  // it has just come within reach

  void OnCreated() override;

private:
  void OnClick();
  void GetReward();

  Ref<SceneObject> m_later, m_now, m_taken;
  int m_index = 0;

  REFLECT_FIELDS(SeasonLevelItem, m_later, m_now, m_taken)
};

// The shelf: a level for each flower of the season, the garland that has grown so far, and the vase that
// fills.
class SeasonUIProgressComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;

  // While it waits, the bloom that the player still watches isn't counted.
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
