#pragma once

#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// The phone refuses to save a file, mostly for lack of room. The only pop-up that comes on every screen, also
// while somebody paints: it is his painting that can't be saved. It lies above all others, also above those
// that come later.
class Panel_DiskFullErrorTip : public DialogWindow {
public:
  // As soon as no window comes or goes, and the player pauses. Further reports are dropped until it has gone.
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
