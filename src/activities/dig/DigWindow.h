#pragma once

#include <optional>
#include <string>

#include "activities/common/ActivityWindow.h"
#include "activities/common/TokenCounter.h"
#include "activities/dig/BlockMainComp.h"
#include "activities/dig/OrderListComp.h"
#include "activities/dig/OrderTargetListComp.h"
#include "ui/screen/TweenSequenceMap.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

// Window of a dig game. From top to bottom: the list of all boards, the things to find and the reward of the
// current board, the board itself, and the tokens. Each move is saved before its animation starts, so the
// animation can be stopped at any time. Template: ui/DigWindow.
class DigWindow : public ActivityWindow {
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
  void OnEnterTomorrow() { RefreshRedTip(); }
  void ShowBoard();
  void StopShow();
  void OnTouchBlock(const MyVector2Int& cell);
  void FlyThing(int index);
  void EndBoard(int level);
  void ShowPresent(int level);
  void OfferTokens();
  void ShowGuide() const;

  dig::DigGame* m_game = nullptr;  // null if the event isn't open; otherwise valid until the program ends
  Ref<dig::BlockMainComp> m_blockMainComp;
  Ref<dig::OrderListComp> m_orderListComp;
  Ref<dig::OrderTargetListComp> m_orderTargetListComp;
  Ref<TokenCounter> m_hammerInfoComp;
  Ref<SceneObject> m_orderRewardListComp, m_flights;
  Maybe<SceneObject> m_orderAllFinishPanel, m_obj_normal, m_obj_endlesss;
  // Sprite of the token, and two text keys: the title of the sheet that offers tokens, and the message if the
  // player has none.
  std::string m_token, m_tokenTitle, m_noTokenTip;
  std::string m_breakSound;
  // preference that stores whether the guide was shown; {0} is replaced by the event's ID
  std::string m_guide;

  std::optional<PlayerRewards> m_present;  // reward of a finished board, until it is shown
  TweenSequenceMap m_shows;
  std::optional<TopMask> m_mask;  // blocks input from the end of a board until its reward is shown

  REFLECT_FIELDS_FROM(DigWindow, ActivityWindow, m_blockMainComp, m_orderListComp, m_orderTargetListComp,
                      m_hammerInfoComp, m_orderRewardListComp, m_flights, m_orderAllFinishPanel, m_obj_normal,
                      m_obj_endlesss, m_token, m_tokenTitle, m_noTokenTip, m_breakSound, m_guide)
};

// Window of the treasure hunt.
class Panel_ActivityMainView_BreakBlock : public DigWindow {
  REFLECT_FIELDS_FROM(Panel_ActivityMainView_BreakBlock, DigWindow)
};
// Window of the dig game in the garden.
class Panel_ActivityMainView_SeasonDig : public DigWindow {
  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonDig, DigWindow)
};

}  // namespace vessa
