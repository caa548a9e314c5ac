#pragma once

#include <vector>

#include "engine/DateTime.h"
#include "ui/BaseWindow.h"
#include "ui/LocalizationAgent.h"

namespace vessa {

// Asks how the player likes the game, in stars. All of them lead to the store, fewer to a letter.
class Panel_Comment : public BaseWindow, public IWindowAnimation {
public:
  // Whether it is time to ask, which also begins the next stretch of pictures to wait for.
  static bool CanShowCommentView();
  static DateTime GetDayWhenShownCommentWindow();  // 1970: never
  static int GetFinishPicCountLastCheck();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { CloseForGood(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void SetStarCount(int count);
  void Rate();
  void CloseForGood();

  Ref<LocalizationAgent> m_tip1, m_tip2;
  Ref<SceneObject> m_tip3, m_starGroup, m_rateBtn, m_closeBtn;
  std::vector<Image*> m_starItems;
  int m_starCount = 0;

  REFLECT_FIELDS_FROM(Panel_Comment, BaseWindow, m_tip1, m_tip2, m_tip3, m_starGroup, m_rateBtn, m_closeBtn)
};

}  // namespace vessa
