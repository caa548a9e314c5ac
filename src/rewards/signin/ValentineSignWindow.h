#pragma once

#include "rewards/signin/ValentineSignDayTag.h"
#include "rewards/signin/ValentineSignItem.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_ValentineSign : std::int32_t;
}

// Window of the Valentine event: an envelope for each of the seven days, two tasks, and a gift after 14
// rewards, counted with hearts.
class ValentineSignWindow : public DialogWindow {
public:
  static ValentineSignWindow* ShowView(StatisticsHelper::Scenes_ValentineSign from);
  static void HideView();

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Leave(); }

private:
  using RewardItemType = ValentineSignDataProxy::RewardItemType;

  void RefreshAll();
  void Select(int day);
  void Take(RewardItemType type);
  void BuyBack(int day);
  static void ShowRewardWindow(const PlayerRewards& reward);
  void Leave();

  Ref<SceneObject> m_dayTags, m_hearts, m_goCanNotGetReward, m_goCanGetReward, m_goFinished, m_goInProgress,
      m_btnInProgress, m_btnClaim, m_closeBtn, m_countDownComp;
  Ref<ValentineSignItem> m_sign, m_pic, m_bucket;
  Ref<Text> m_t2dProgress;
  int m_curSelectDay = 1;

  REFLECT_FIELDS_FROM(ValentineSignWindow, DialogWindow, m_dayTags, m_hearts, m_goCanNotGetReward,
                      m_goCanGetReward, m_goFinished, m_goInProgress, m_btnInProgress, m_btnClaim, m_closeBtn,
                      m_sign, m_pic, m_bucket, m_countDownComp, m_t2dProgress)
};

}  // namespace vessa
