#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Base class for screens that slide in from the right, above the darkened previous screen. The close button
// and the back key close them.
class SettingsPage : public BaseWindow, public IWindowAnimation {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

protected:
  virtual void Leave() { Hide(); }

private:
  Ref<SceneObject> m_panel, m_closeBtn;

  REFLECT_FIELDS_FROM(SettingsPage, BaseWindow, m_panel, m_closeBtn)
};

}  // namespace vessa
