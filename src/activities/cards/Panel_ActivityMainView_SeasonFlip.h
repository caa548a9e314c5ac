#pragma once

#include <any>
#include <string>
#include <vector>

#include "activities/cards/CardBoard.h"
#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/ActivityWindow.h"
#include "activities/common/TokenCounter.h"
#include "activities/common/TokenTaskRow.h"
#include "ui/screen/TweenSequenceMap.h"

namespace vessa {

// Window of a card game in the garden: nine seed packets on a shelf, and the tasks that earn tokens to open
// more. Each move is saved before its animation starts, so several packets can turn at once, and animations
// can be stopped at any time.
class Panel_ActivityMainView_SeasonFlip : public ActivityWindow {
public:
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void OnClickBack() override;
  void Refresh();
  void RefreshBottom();
  void RefreshTasks();
  void OnEnterTomorrow() { RefreshTasks(); }
  void SelectTag(bool isFlipTag);

  void OnTouchCard(int place);
  void ShowFace(int place, const LevelReward_SeasonFlip& reward);
  void ShowPresent(int place, const SeasonFlipMove& move);
  void ShowPicture(int place, const SeasonFlipMove& move);
  void EndRoundSoon();
  void DealNextRound();

  void OfferNextRound();
  void ShowRest(const SeasonFlipMove& move);
  void OnTaskDone();

  ActivityMemoryData_SeasonFlip* m_game = nullptr;  // null if the event isn't open or this window is hidden
  Ref<CardBoard> m_list_cards;
  Ref<TokenCounter> m_tokens;
  Ref<LocalizationAgent> m_txt_token;
  Ref<SceneObject> m_board, m_tasks, m_list_task, m_redPoint;
  Ref<SceneObject> m_flipTag, m_taskTag;
  Ref<SceneObject> m_bottom_notGetPic, m_bottom_getPic, m_bottom_endless, m_btn_nextRound;
  std::vector<Ref<TokenTaskRow>> m_rows;
  int m_shownTokens = 0;
  Ref<PlayingCard> m_newCard;  // the card that glows: the last one turned that hid no picture
  TweenSequenceMap m_flights;
  // true while the cards of a finished round are still visible; m_game is already in the next round
  bool m_isRoundOver = false;
  Sequence m_roundEnd;

  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonFlip, ActivityWindow, m_list_cards, m_tokens, m_txt_token,
                      m_board, m_tasks, m_list_task, m_redPoint, m_flipTag, m_taskTag, m_bottom_notGetPic,
                      m_bottom_getPic, m_bottom_endless, m_btn_nextRound)
};

}  // namespace vessa
