#pragma once

#include <functional>

#include "config/TableRows.h"
#include "engine/scene/Group.h"
#include "ui/screen/CurvePaths.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// A flower has bloomed: it comes forward, then flies to the shelves. A touch brings it there at once.
class Panel_GotFlowerView : public BaseWindow {
public:
  // "button" is where it flies; null: it only comes forward. onFinish comes once, for whatever reason it
  // ends.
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
