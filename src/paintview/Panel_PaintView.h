#pragma once

#include "framework/events/UIBridge.h"
#include "paintview/BlockPanel.h"
#include "ui/BaseWindow.h"

namespace vessa {

struct FinishAllPaintArgs;
struct FinishRoomGroupArgs;
struct NeedShowOrHideResetViewButtonArgs;
struct PaintRoomArgs;

// What lies over the picture while it is painted: the way back, how far it is, and the palette.
class Panel_PaintView : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnFinishRoomGroup(const FinishRoomGroupArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnResetButton(const NeedShowOrHideResetViewButtonArgs& args);
  void TellFreeArea();
  void ShowProgress(float progress, float seconds);
  void Leave(PaintViewExitArgs::ExitReason reason);

  Ref<SceneObject> m_topBar;
  Ref<SceneObject> m_bottomPanel;
  Ref<BlockPanel> m_blockPanel;
  Ref<Button> m_btn_back;
  Ref<Button> m_btn_reset;
  Ref<Image> m_progress;
  float m_shownProgress = 0;
  Sequence m_progressTween;
  bool m_isLeaving = false;

  REFLECT_FIELDS_FROM(Panel_PaintView, BaseWindow, m_topBar, m_bottomPanel, m_blockPanel, m_btn_back,
                      m_btn_reset, m_progress)
};

}  // namespace vessa
