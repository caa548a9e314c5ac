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

// Base class of event windows. The window slides in from the right and closes when the player starts
// painting. Windows of events in ActivityKinds also close when their event ends. The pop-ups of
// PopUITaskMananger wait while an event window is open. The template sets the music and the rules text, and
// contains the parts of ui/ActivityTopBar. Subclasses that override a hook must call the base version.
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
  // Called with true when another event window has opened completely and covers this one, so that animations
  // can pause. Called with false when the other window starts to close.
  virtual void OnCovered(bool isCovered) { (void)isCovered; }
  // Called when the player closes the window with the close button or the back key.
  virtual void OnClickBack() {}
  // Called after the window was hidden. Unloads the pictures of the window's package, unless another window
  // of the package is still visible.
  virtual void GiveBack();
  // Closes the window as soon as possible, with the notice that the event is over. Windows of a registered
  // event kind are closed automatically.
  void Leave() { m_isOver = true; }
  SceneObject& GetContent() const { return *m_content; }
  // countdown to the end of the event; null if the template has none
  CountDownComp* GetCountDown() const { return m_countDownComp.Get(); }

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
// Closes all event windows and shows pictures to paint.
void GoPainting();

}  // namespace vessa
