#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Button.h"
#include "rewards/RewardItem.h"
#include "season/SeasonProxy.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/lists/PageDots.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

// Shows one of the player's flowers in its pot, with name and phase, and arrows to the other flowers. A newly
// sown flower is saved at once, but its seed bag hangs above the pot until the player touches it.
class SeasonUIFlowerComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // Loads the flowers. Selects the one that was shown last if it is still growing, otherwise the first one
  // that is. After the notice, selects one that can be watered.
  void Begin();
  int GetCurrentId() const;  // ID of the shown flower; 0 if the player has none
  // flower whose seed bag still waits for a touch, preferably the current one; 0: none
  int GetUnsownId() const;
  // Returns the side on which the flower of GetUnsownId() lies: -1: left, 1: right, 0: it is the current
  // flower or there is none. A touch on that side's arrow goes directly to this flower.
  int GetSideOfUnsown() const;
  void SwitchFlowerById(int flowerId);
  void SowCurrentFlower();
  bool IsSowing() const { return m_sowing.IsActive(); }
  Event<> onSown;  // raised when the sowing animation has ended

  // Animates the can, the flower's growth and the progress bar. At the end, also if it is skipped, the flower
  // is shown as it is saved.
  Sequence PlayWatering(const Watering& watering, Skeleton* can);
  void ShowAsStored();
  // true shows the pots; false hides them while a flower flies to the collection
  void FadePots(bool isShown);
  SceneObject& GetRewardIcon() const { return m_rewardItem->GetIcon(); }

private:
  void Clear();
  struct Flower {
    int id = 0;
    int level = 0;  // level shown on the screen; can be behind the saved level
    Ref<SceneObject> pot;
  };

  void Refresh();
  void SelectFirst();
  void SwitchFlowerByIndex(int index);
  int FindIndex(int flowerId) const;  // -1 if the flower isn't shown
  void OnClickArrow(int side);
  void OnClickLeft() { OnClickArrow(-1); }
  void OnClickRight() { OnClickArrow(1); }
  const Flower* GetCurrent() const;
  Flower* GetCurrent() { return const_cast<Flower*>(std::as_const(*this).GetCurrent()); }
  SceneObject* GetPot(Flower& flower);
  static bool IsUnsown(const Flower& flower);
  static void PlayIdle(const Flower& flower);
  void ShowCurrent();
  void RefreshInfo();
  void ShowExp(int flowerId, int level, float exp);
  void ShowSeed();
  void ShowEmptyPot();
  void FitScreen();
  void Grow(int flowerId, int level);

  Ref<SceneObject> m_flowerRoot, m_sowRoot, m_goEmpty, m_goNormal, m_goFinished, m_goUpgradeEffect;
  Ref<LocalizationAgent> m_flowerName, m_levelProgress;
  Ref<Text> m_expProgress;
  Ref<SimpleProgressBar> m_expBar;
  Ref<RewardItem> m_rewardItem;
  Ref<PageDots> m_dots;
  Ref<Button> m_btnArrowLeft, m_btnArrowRight;

  std::vector<Flower> m_flowers;  // normal flowers first, then special ones, each sorted by ID
  int m_selected = 0;
  int m_lastId = 0;  // flower that was shown before the last Clear(), for example before a game was opened
  Ref<SceneObject> m_emptyPot, m_seedToSow;
  Sequence m_switching, m_sowing, m_fading;

  REFLECT_FIELDS(SeasonUIFlowerComp, m_flowerRoot, m_sowRoot, m_goEmpty, m_goNormal, m_goFinished,
                 m_goUpgradeEffect, m_flowerName, m_levelProgress, m_expProgress, m_expBar, m_rewardItem,
                 m_dots, m_btnArrowLeft, m_btnArrowRight)
};

}  // namespace vessa
