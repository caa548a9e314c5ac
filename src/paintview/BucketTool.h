#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/events/Painting.h"
#include "paintview/PaintViewHost.h"
#include "ui/effects/UIWaveMask.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct PaintRoomArgs;
struct PropCountChangedArgs;

enum class BucketState : std::int32_t { Close, Normal, Ad, Free };

// The button that paints many rooms at once. Who has no bucket gets one use in each showing for a token or a
// video; after that the button goes.
class BucketTool : public WindowListener, public IPaintViewTool {
public:
  bool IsShown() const override { return m_isShow; }

  void OnWindowInitEnd() override;
  void OnWindowBeforeShow(UIWindowContextData* data) override;
  void OnWindowBeforeHide(UIWindowContextData* data) override;
  void OnFrame() override;

private:
  void OnClick();
  void Pay();
  bool StartBucket(bool isPaidByVideo = false);
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnFinish();
  void Refresh();
  void OnBucketGuideBeforeShow();
  void OnBucketGuide(const bool& isUsed);
  void OnPropCountChanged(const PropCountChangedArgs&) { Refresh(); }
  BucketState GetState() const;

  Ref<Button> m_btn_main;
  Ref<UIWaveMask> m_maskCtrl;  // how far a run is
  Ref<SceneObject> m_obj_mask;
  Ref<SceneObject> m_rect_txt;
  Ref<Text> m_txt_main;
  Ref<SceneObject> m_rect_scale;

  bool m_isShow = false;
  bool m_adOrFreeOnce = false;  // the use for a token or a video is still to be had
  bool m_isFree = false;        // as its guide offers it
  bool m_owesRoom = false;      // a run was paid for, and has painted nothing yet
  float m_targetValue = 0;
  Sequence m_scaling;

  REFLECT_FIELDS_FROM(BucketTool, WindowListener, m_btn_main, m_maskCtrl, m_obj_mask, m_rect_txt, m_txt_main,
                      m_rect_scale)
};

}  // namespace vessa
