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

// The player's flowers, one at a time: its pot on the bench, its name and phase, and the ways to the others.
// What was sown while he looks on waits for his touch above its pot, though it is stored already.
class SeasonUIFlowerComp : public Component {
public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void Begin();              // with the first that still grows
  int GetCurrentId() const;  // 0: there is no flower
  int GetUnsownId() const;   // that waits for a touch, the current one first; 0: none
  // On which side of the current one it is: -1 left, 1 right. That arrow leads to it with one touch.
  int GetSideOfUnsown() const;
  void SwitchFlowerById(int flowerId);
  void SowCurrentFlower();
  bool IsSowing() const { return m_sowing.IsActive(); }
  Event<> onSown;  // the first leaves are there

  // Water, growth and bar. Whoever completes it finds the flower as it is then.
  Sequence PlayWatering(const Watering& watering, Skeleton* can);
  void ShowAsStored();
  void FadePots(bool isShown);  // not while one of them flies to the shelves
  SceneObject& GetRewardIcon() const { return m_rewardItem->GetIcon(); }

private:
  void Clear();
  struct Flower {
    int id = 0;
    int level = 0;  // before the player's eyes
    Ref<SceneObject> pot;
  };

  void Refresh();
  void SelectFirst();
  void SwitchFlowerByIndex(int index);
  int FindIndex(int flowerId) const;  // -1: it isn't there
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

  std::vector<Flower> m_flowers;  // normal ones first, then by their ids
  int m_selected = 0;
  Ref<SceneObject> m_emptyPot, m_seedToSow;
  Sequence m_switching, m_sowing, m_fading;

  REFLECT_FIELDS(SeasonUIFlowerComp, m_flowerRoot, m_sowRoot, m_goEmpty, m_goNormal, m_goFinished,
                 m_goUpgradeEffect, m_flowerName, m_levelProgress, m_expProgress, m_expBar, m_rewardItem,
                 m_dots, m_btnArrowLeft, m_btnArrowRight)
};

}  // namespace vessa
