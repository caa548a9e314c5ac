#pragma once

#include <string>
#include <vector>

#include "paintview/NewUserGuides.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The tutorial over a new player's first picture. The back key ends it.
class Panel_NewUserGuide : public BaseWindow {
public:
  static void ShowView(const std::string& picName);

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnInitEnd() override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override { Hide(); }
  void OnUpdate() override;
  void OnDestroyWindow() override;

private:
  void Enter(int index);
  void OnStepFinished(int index);
  void OnFinishAllPaint() { Hide(); }

  Ref<SceneObject> m_raycastMask;  // blocks touches while a step fades in or out
  std::vector<Ref<NewUserBaseGuide>> m_guideList;
  bool m_usesMouse = false;

  REFLECT_FIELDS_FROM(Panel_NewUserGuide, BaseWindow, m_raycastMask, m_guideList)
};

}  // namespace vessa
