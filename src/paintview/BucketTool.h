#pragma once

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "framework/events/Painting.h"
#include "paintview/PaintViewHost.h"
#include "ui/effects/UIWaveMask.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

struct PaintRoomArgs;

enum class BucketState : std::int32_t { Close, Normal, Ad, Free };

// The button of the bucket, a tool that paints many rooms (regions of the picture) by itself. A player
// without buckets can use it once per visit to the painting screen, for a token or a video. After that the
// button disappears.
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
  BucketState GetState() const;

  Ref<Button> m_btn_main;
  Ref<UIWaveMask> m_maskCtrl;  // wave that shows how many of the rooms the bucket has already painted
  Ref<SceneObject> m_obj_mask;
  Ref<SceneObject> m_rect_txt;
  Ref<Text> m_txt_main;
  Ref<SceneObject> m_rect_scale;

  bool m_isShow = false;
  bool m_adOrFreeOnce = false;  // whether one use for a token or a video is left
  bool m_isFree = false;        // whether the guide is offering a free use
  bool m_owesRoom = false;      // a bucket is spent, but hasn't painted a room yet
  float m_targetValue = 0;
  Sequence m_scaling;

  REFLECT_FIELDS_FROM(BucketTool, WindowListener, m_btn_main, m_maskCtrl, m_obj_mask, m_rect_txt, m_txt_main,
                      m_rect_scale)
};

}  // namespace vessa
