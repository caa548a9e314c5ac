#pragma once

#include "activities/common/ActivityWindow.h"
#include "activities/common/TokenCounter.h"
#include "activities/dice/RollRing.h"
#include "activities/dice/SeasonRollGame.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

// The die lies on its stump. A touch throws it, and the snail walks so far round the garden. Where it goes is
// stored before it moves, so a touch can end its walk at any moment, and does nothing else.
class Panel_ActivityMainView_SeasonRoll : public ActivityWindow {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void OnClickBack() override;
  void Refresh();
  void RefreshRedTip();
  void PlaceToken(float cell);
  void StopShow();
  void EndShow() { m_show.Complete(); }

  void ThrowDie();
  void PlayLottery(const SeasonRollLotteryData& move);
  void ShowPayment(const SeasonRollLotteryData::Payment& payment);
  void OnClickAdd();
  void OfferDice();

  SeasonRollActivityMemoryData* m_game = nullptr;  // lives until the end of the run; null: it isn't open
  Ref<RollRing> m_ring;
  Ref<SceneObject> m_coordComp, m_diceComp, m_lands, m_btn_play, m_touch;
  Ref<UISkeletalAnimPlayer> m_snail, m_die;
  Ref<TokenCounter> m_tokens;
  Vec3 m_rest;  // where the die lies
  Sequence m_show;

  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonRoll, ActivityWindow, m_ring, m_coordComp, m_diceComp,
                      m_lands, m_btn_play, m_touch, m_snail, m_die, m_tokens)
};

}  // namespace vessa
