#pragma once

#include "activities/common/ActivityWindow.h"
#include "activities/common/TokenCounter.h"
#include "activities/dice/RollRing.h"
#include "activities/dice/SeasonRollGame.h"
#include "ui/skins/UISkeletalAnimPlayer.h"

namespace vessa {

// Window of the dice game. A touch throws the die, and a snail walks that many cells along a ring of rewards.
// Each throw is saved before its animation starts. A touch during the animation only skips to its end.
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

  // null if the event isn't open; otherwise valid until the program ends
  SeasonRollActivityMemoryData* m_game = nullptr;
  Ref<RollRing> m_ring;
  Ref<SceneObject> m_coordComp, m_diceComp, m_lands, m_btn_play, m_touch;
  Ref<UISkeletalAnimPlayer> m_snail, m_die;
  Ref<TokenCounter> m_tokens;
  Vec3 m_rest;  // local position of the die between throws
  Sequence m_show;

  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonRoll, ActivityWindow, m_ring, m_coordComp, m_diceComp,
                      m_lands, m_btn_play, m_touch, m_snail, m_die, m_tokens)
};

}  // namespace vessa
