#pragma once

#include <vector>

#include "engine/base/DateTime.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks how the player likes the game, in stars. All of them lead to the store, if there is one, fewer to a
// letter.
class Panel_Comment : public DialogWindow {
public:
  // Whether it is time to ask. Twice a day it isn't: then the next stretch of pictures to wait for begins.
  static bool CanShowCommentView();
  static DateTime GetDayWhenShownCommentWindow();  // 1970: never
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
