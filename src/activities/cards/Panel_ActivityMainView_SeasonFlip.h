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

// Nine seed packets on a shelf, and the ways to open more of them. What a touch does is stored before it
// shows, so many packets can turn at once, and any show can be cut short.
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

  ActivityMemoryData_SeasonFlip* m_game =
      nullptr;  // lives until the end of the run; null: it isn't open, or this is hidden
  Ref<CardBoard> m_list_cards;
  Ref<TokenCounter> m_tokens;
  Ref<LocalizationAgent> m_txt_token;
  Ref<SceneObject> m_board, m_tasks, m_list_task, m_redPoint;
  Ref<SceneObject> m_flipTag, m_taskTag;
  Ref<SceneObject> m_bottom_notGetPic, m_bottom_getPic, m_bottom_endless, m_btn_nextRound;
  std::vector<Ref<TokenTaskRow>> m_rows;
  int m_shownTokens = 0;
  Ref<PlayingCard> m_newCard;  // glows
  TweenSequenceMap m_flights;
  bool m_isRoundOver = false;  // its cards still lie there, but the next one has begun
  Sequence m_roundEnd;

  REFLECT_FIELDS_FROM(Panel_ActivityMainView_SeasonFlip, ActivityWindow, m_list_cards, m_tokens, m_txt_token,
                      m_board, m_tasks, m_list_task, m_redPoint, m_flipTag, m_taskTag, m_bottom_notGetPic,
                      m_bottom_getPic, m_bottom_endless, m_btn_nextRound)
};

}  // namespace vessa
