#pragma once

#include "ui/DialogWindow.h"
#include "ui/LocalizationAgent.h"

namespace vessa {

// The phone refuses to save a file, mostly for lack of room. The only pop-up that comes while somebody
// paints: it is his painting that can't be saved.
class Panel_DiskFullErrorTip : public DialogWindow {
public:
  // As soon as no other pop-up shows. Further reports until then are dropped.
  static void TryToShowView();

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
