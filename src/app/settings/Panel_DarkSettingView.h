#pragma once

#include <vector>

#include "app/settings/DarkControls.h"
#include "ui/BaseWindow.h"

namespace vessa {

// The choice of the skin as a screen of its own.
class Panel_DarkSettingView : public BaseWindow, public IWindowAnimation {
public:
  static void ShowView();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void ShowChoice(bool follow);

  Ref<SceneObject> m_panel, m_closeBtn;
  Ref<DarkControls> m_controls;
  std::vector<Ref<SceneObject>> m_showOrHideObjs;  // there while the skin doesn't follow the phone
  std::vector<Ref<SceneObject>> m_adjustTans;      // wider on wide screens

  REFLECT_FIELDS_FROM(Panel_DarkSettingView, BaseWindow, m_panel, m_closeBtn, m_controls, m_showOrHideObjs,
                      m_adjustTans)
};

}  // namespace vessa
