#pragma once

#include <optional>

#include "data/HeldProps.h"
#include "rewards/signin/ChristmasSignRewardItem.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Window of the Christmas event: 25 boxes on a tree, and a gift below it for opening all of them.
class ChristmasSignWindow : public DialogWindow {
public:
  static ChristmasSignWindow* ShowView();
  static void HideView();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Leave(); }

private:
  void RefreshAll();
  void ShowProgress();
  void ShowButtons();
  void ShowCountDowns();
  static void Tell(const std::string& key);
  void SignToday();
  void BuyBack();
  void TakeFinalReward();
  void PlayGetRewardAnim(int day, const PlayerRewards& reward);
  static void ShowRewardWindow(const PlayerRewards& reward);
  void Leave();

  Ref<SceneObject> m_trRewardRoot, m_btnProgress, m_goInProgress, m_goProgressCompleted, m_goProgressFinished,
      m_goInProgressIcon, m_goSign, m_goSignCd, m_goReSign, m_goReSignCd, m_goAllSigned, m_goFinal, m_btnSign,
      m_btnReSign, m_btnSignCd, m_btnReSignCd, m_closeBtn;
  Ref<SimpleProgressBar> m_progressBar;
  Ref<LocalizationAgent> m_t2dResignText, m_t2dReSignCdTipText;
  Ref<Text> m_progressText, m_t2dSignCdText, m_t2dReSignCdText;
  std::string m_boxTemplate;
  std::vector<ChristmasSignRewardItem*> m_boxes;  // boxes in the order of the days
  std::optional<HeldProps> m_held;  // keeps the reward off the counters until the opened box has shown it
  Sequence m_opening, m_countDown;

  REFLECT_FIELDS_FROM(ChristmasSignWindow, DialogWindow, m_boxTemplate, m_trRewardRoot, m_btnProgress,
                      m_goInProgress, m_goProgressCompleted, m_goProgressFinished, m_goInProgressIcon,
                      m_goSign, m_goSignCd, m_goReSign, m_goReSignCd, m_goAllSigned, m_goFinal, m_btnSign,
                      m_btnReSign, m_btnSignCd, m_btnReSignCd, m_closeBtn, m_progressBar, m_t2dResignText,
                      m_t2dReSignCdTipText, m_progressText, m_t2dSignCdText, m_t2dReSignCdText)
};

}  // namespace vessa
