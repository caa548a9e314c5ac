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

// The garden. What a touch does is stored at once and shown then, so a touch can lead on, and whoever leaves
// finds all of it done.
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

  // Touches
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
  Sequence m_step;                  // of the show; a touch completes it
  std::optional<HeldProps> m_held;  // a reward that hasn't flown yet
  std::unique_ptr<Tracked> m_guideOwner;
  bool m_hasJustBloomed = false;  // the last flower that was watered

  REFLECT_FIELDS_FROM(SeasonMainWindow, ActivityWindow, m_flowers, m_seeds, m_progress, m_title,
                      m_description, m_nutrients, m_btnAdd, m_waterTip, m_btnWatering, m_btn_collect,
                      m_collectDot, m_can, m_seasonEndClock)
};

}  // namespace vessa
