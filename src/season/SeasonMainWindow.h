#pragma once

#include <optional>
#include <vector>

#include "activities/common/ActivityEntrance.h"
#include "activities/common/ActivityWindow.h"
#include "activities/common/TokenCounter.h"
#include "data/HeldProps.h"
#include "season/SeasonEndClock.h"
#include "season/SeasonUIFlowerComp.h"
#include "season/SeasonUIProgressComp.h"
#include "season/SeasonUISeedComp.h"

namespace vessa {

// The garden, in which the player sows and waters the flowers of the season. Each action is saved before its
// animation starts, so the player can skip the animation or leave at any time.
class SeasonMainWindow : public ActivityWindow {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnUpdate() override;

private:
  void OnCovered(bool isCovered) override;
  void GiveBack() override;
  void Begin();
  void RefreshInfo();
  void RefreshNutrients();
  void RefreshCollectBtnRedDot();
  void OnSeasonStateChange();

  void OnTakeSeed(int flowerId);
  void OnClickWaterBtn();
  void OnClickAdd();
  void OfferNutrients();
  void EndShow();

  static Routine PlayWatering(SeasonMainWindow* self, Watering watering);
  static Routine TakeTurns(SeasonMainWindow* self);
  void CheckGuide();
  void CheckGuideSoon();
  void OnRecordReplaced();

  Ref<SeasonUIFlowerComp> m_flowers;
  Ref<SeasonUISeedComp> m_seeds;
  Ref<SeasonUIProgressComp> m_progress;
  Ref<LocalizationAgent> m_title, m_description, m_waterTip;
  Ref<TokenCounter> m_nutrients;
  Ref<SceneObject> m_btnAdd;
  Ref<SceneObject> m_btnWatering, m_btn_collect, m_collectDot;
  Ref<SkeletonGraphic> m_can;
  Ref<SeasonEndClock> m_seasonEndClock;
  std::vector<Ref<ActivityEntrance>> m_entrances;

  Routine m_show, m_turns;
  Sequence m_step;  // current part of the watering animation; a touch completes it
  // keeps a reward off the counters until the animation has brought it there
  std::optional<HeldProps> m_held;
  std::unique_ptr<Tracked> m_guideOwner;
  // true after a flower has bloomed, until the guide to the special flowers was shown
  bool m_hasJustBloomed = false;

  REFLECT_FIELDS_FROM(SeasonMainWindow, ActivityWindow, m_flowers, m_seeds, m_progress, m_title,
                      m_description, m_nutrients, m_btnAdd, m_waterTip, m_btnWatering, m_btn_collect,
                      m_collectDot, m_can, m_seasonEndClock)
};

}  // namespace vessa
