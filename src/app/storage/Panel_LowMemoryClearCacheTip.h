#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shown if the phone's disk is nearly full. Offers to delete files that the game can download again.
class Panel_LowMemoryClearCacheTip : public DialogWindow {
public:
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_okbtn, m_cancelbtn;

  REFLECT_FIELDS_FROM(Panel_LowMemoryClearCacheTip, DialogWindow, m_okbtn, m_cancelbtn)
};

}  // namespace vessa
