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

// The window of a dig game: ui/DigWindow. From above: all boards, the things and the present of this one, the
// board, and the tokens. Whatever a touch does is stored before it is shown, so the show can end at any
// moment.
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

  dig::DigGame* m_game = nullptr;  // lives until the end of the run; null: it isn't open
  Ref<dig::BlockMainComp> m_blockMainComp;
  Ref<dig::OrderListComp> m_orderListComp;
  Ref<dig::OrderTargetListComp> m_orderTargetListComp;
  Ref<TokenCounter> m_hammerInfoComp;
  Ref<SceneObject> m_orderRewardListComp, m_flights;
  Maybe<SceneObject> m_orderAllFinishPanel, m_obj_normal, m_obj_endlesss;
  std::string m_token, m_tokenTitle, m_noTokenTip;  // its sprite; texts' keys
  std::string m_breakSound;
  std::string m_guide;  // the key of its preference, with {0} for the activity

  std::optional<PlayerRewards> m_present;  // of the finished board
  TweenSequenceMap m_shows;
  std::optional<TopMask> m_mask;  // while a finished board gives way to the next

  REFLECT_FIELDS_FROM(DigWindow, ActivityWindow, m_blockMainComp, m_orderListComp, m_orderTargetListComp,
                      m_hammerInfoComp, m_orderRewardListComp, m_flights, m_orderAllFinishPanel, m_obj_normal,
                      m_obj_endlesss, m_token, m_tokenTitle, m_noTokenTip, m_breakSound, m_guide)
};

class Panel_ActivityMainView_BreakBlock : public DigWindow {
  REFLECT_FIELDS_FROM(Panel_ActivityMainView_BreakBlock, DigWindow)
};
class Panel_ActivityMainView_SeasonDig : public DigWindow {
  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonDig, DigWindow)
};

}  // namespace vessa
