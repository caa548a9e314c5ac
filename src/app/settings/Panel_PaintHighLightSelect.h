#pragma once

#include "app/settings/HighLightPicker.h"
#include "ui/BaseWindow.h"

namespace vessa {

// The ways to mark the rooms of the selected colour as a screen of their own. The choice counts when it
// closes.
class Panel_PaintHighLightSelect : public BaseWindow, public IWindowAnimation {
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
  void Apply();

  Ref<SceneObject> m_panel, m_closeBtn;
  Ref<HighLightPicker> m_picker;
  Ref<HighLightExampleComp> m_highLightExampleComp;

  REFLECT_FIELDS_FROM(Panel_PaintHighLightSelect, BaseWindow, m_panel, m_closeBtn, m_picker,
                      m_highLightExampleComp)
};

}  // namespace vessa
