#pragma once

#include "engine/scene/Group.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Toast: a short text that disappears by itself. After two seconds, a touch also closes it.
class Panel_CommonTipView : public BaseWindow {
public:
  static void ShowView(const std::string& tipStrKey, bool keepLoading = false, float showTime = 2.5f);
  // Shows a toast unless another one is visible.
  static void CheckToShowView(const std::string& tipStrKey, bool keepLoading = false, float showTime = 2.5f);
  static void HideView();

  void ShowTip(const std::string& key, float showTime);
  void SwitchLoading(bool open);
  void StopTween() { m_showViewTween.Kill(); }
  void CompleletTween() { m_showViewTween.Complete(); }

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeHide(UIWindowContextData*) override { m_canHideNow = false; }
  void OnUpdate() override;
  void OnAndroidBackDown() override;

private:
  void PlayShowAnimation(float showTime);
  void FitText();
  void GoNow();

  Ref<Group> m_canvasGroup;
  Ref<LocalizationAgent> m_tip;
  Maybe<SceneObject> m_obj_loading;
  Sequence m_showViewTween;
  bool m_canHideNow = false;

  REFLECT_FIELDS_FROM(Panel_CommonTipView, BaseWindow, m_canvasGroup, m_tip, m_obj_loading)
};

}  // namespace vessa
