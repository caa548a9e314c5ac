#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks the player to rate the game with stars. If all stars are chosen, the store page opens, if there is
// one. With fewer stars a feedback window opens.
class Panel_Comment : public DialogWindow {
public:
  // Whether the window is due. If it would be, but was already shown today, returns false and starts to count
  // finished pictures anew.
  static bool CanShowCommentView();
  static DateTime GetDayWhenShownCommentWindow();  // in 1970 if the window was never shown
  static int GetFinishPicCountLastCheck();

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { CloseForGood(); }

private:
  static void BeginPeriod();
  void SetStarCount(int count);
  void Rate();
  void CloseForGood();

  Ref<LocalizationAgent> m_tip1, m_tip2;
  Ref<SceneObject> m_tip3, m_starGroup, m_rateBtn, m_closeBtn;
  std::vector<Image*> m_starItems;
  int m_starCount = 0;

  REFLECT_FIELDS_FROM(Panel_Comment, DialogWindow, m_tip1, m_tip2, m_tip3, m_starGroup, m_rateBtn, m_closeBtn)
};

}  // namespace vessa
