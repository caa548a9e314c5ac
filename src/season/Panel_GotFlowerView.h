#pragma once

#include <functional>

#include "config/TableRows.h"
#include "engine/scene/Group.h"
#include "ui/screen/CurvePaths.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Shows a flower that has just bloomed, then lets it fly to the collection button. A touch skips the
// animation.
class Panel_GotFlowerView : public BaseWindow {
public:
  // "button" is the target of the flight; null: the flower doesn't fly. onFinish is called once, however the
  // window is closed.
  static void ShowView(const GameConfig::TbSeasonFlowerConfig* row, SceneObject* button,
                       std::function<void()> onFinish);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData*) override { Finish(); }
  void OnDestroyWindow() override { Finish(); }
  void OnClickBgMask() override { m_seq.Complete(); }
  void OnAndroidBackDown() override { m_seq.Complete(); }

private:
  void Finish();

  Ref<Group> m_content;
  Ref<SceneObject> m_iconRoot, m_moveRect, m_flower, m_eft1, m_eft2, m_targetRect;
  Ref<CurveUI_Bezier> m_curve;
  Ref<SceneObject> m_button;
  std::function<void()> m_onFinish;
  Sequence m_seq;

  REFLECT_FIELDS_FROM(Panel_GotFlowerView, BaseWindow, m_content, m_iconRoot, m_moveRect, m_flower, m_eft1,
                      m_eft2, m_targetRect, m_curve)
};

}  // namespace vessa
