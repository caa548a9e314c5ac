#pragma once

#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Tells the player that the phone can't save a file, usually because the disk is full. Unlike other pop-ups
// it appears on every screen, even during painting, because the painting can't be saved.
class Panel_DiskFullErrorTip : public DialogWindow {
public:
  // Shows the window as soon as no other window is opening or closing and the player isn't touching the
  // screen. Does nothing if it is already waiting or shown, or while Panel_QuitUnsavedTip is shown.
  static void TryToShowView();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Close(); }
  void OnAndroidBackDown() override { Close(); }

private:
  void Close();

  Ref<SceneObject> m_Panel, m_okbtn;
  Ref<LocalizationAgent> m_title, m_text;
  bool m_isFull = true;

  REFLECT_FIELDS_FROM(Panel_DiskFullErrorTip, DialogWindow, m_Panel, m_okbtn, m_title, m_text)
};

}  // namespace vessa
