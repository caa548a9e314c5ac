#pragma once

#include <any>
#include <optional>
#include <string>

#include "activities/common/CountDownComp.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The screen of an event. It slides in from the right, and leaves when its activity ends or a painting
// starts. Until it has gone, no pop-up of the queue comes. Its template names music and rules, and has the
// parts of ui/ActivityTopBar. Overrides of its hooks call them.
//
//   <DigWindow music="bgm_dig" musicVolume="0.5" rules="DigRules" closeBtn="top/closeBtn"
//              btn_info="top/btn_info" countDownComp="top/countDownComp"/>
class ActivityWindow : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnDestroyWindow() override;
  void OnUpdate() override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

protected:
  // True: another one of them has come to rest above this one and hides it, so what moves here can rest too.
  // False: that one begins to leave.
  virtual void OnCovered(bool isCovered) { (void)isCovered; }
  // The player leaves, by the cross or the back key.
  virtual void OnClickBack() {}
  // It has gone. What its package has brought goes too, unless another window of it is in view.
  virtual void GiveBack();
  // As soon as it can: its event is over. Those of a kind do it by themselves.
  void Leave() { m_isOver = true; }
  SceneObject& GetContent() const { return *m_content; }
  CountDownComp* GetCountDown() const { return m_countDownComp.Get(); }  // to the end of its kind, if any

private:
  void OnSwitchChanged(const ActivityEventArgs::Data_CommonActivitySwitchChanged_& change);
  void OnStartPainting();
  void Cover();
  void Uncover();

  Ref<SceneObject> m_content;
  Maybe<SceneObject> m_closeBtn, m_btn_info;
  Maybe<CountDownComp> m_countDownComp;
  std::string m_music, m_rules;
  float m_musicVolume = 0.2f;
  std::optional<WantedBgm> m_wantedBgm;
  std::optional<PopUpPause> m_popUpPause;
  bool m_isOver = false;
  Ref<ActivityWindow> m_covered;

  REFLECT_FIELDS_FROM(ActivityWindow, BaseWindow, m_content, m_closeBtn, m_btn_info, m_countDownComp, m_music,
                      m_musicVolume, m_rules)
};

void CloseActivityWindows();
// Closes them, and shows something to paint: for "colour now".
void GoPainting();

}  // namespace vessa
