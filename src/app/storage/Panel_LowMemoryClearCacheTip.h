#pragma once

#include "ui/windows/DialogWindow.h"

namespace vessa {

// The phone is nearly full. The game offers to give up files that it can load again.
class Panel_LowMemoryClearCacheTip : public DialogWindow {
public:
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  Ref<SceneObject> m_okbtn, m_cancelbtn;

  REFLECT_FIELDS_FROM(Panel_LowMemoryClearCacheTip, DialogWindow, m_okbtn, m_cancelbtn)
};

}  // namespace vessa
