#pragma once

#include "engine/SceneObject.h"
#include "paint/PictureSide.h"

namespace engine {
struct Touch;
}

namespace vessa {

class PaintController;

// Where the picture may be moved to at scale 1.
struct ClampInfo {
  float left = -5.5f, right = 5.5f, up = 6.5f, down = -5;
};
REFLECT(ClampInfo, left, right, up, down)

// Moves and zooms the picture's root under the fingers. A press that stays within 50 pixels is a touch, which
// paints. It stands before the painting controller on the root, so that a touch shows in its own frame.
class PaintDragCtrl : public Component, public IPaintDragCtrl {
public:
  float scaleMin = 1, scaleMax = 10;  // each picture sets them anew
  float scaleSpeed_Min = 0.3f, scaleSpeed_Max = 0.6f;
  float moveDamping = 60;  // of a fling, in units of the world
  float maxMoveSpeed = 30;
  float resetButtonScale = 3;  // from here on the way back is offered
  ClampInfo clampInfo_11, clampInfo_12;

  void InitParams() override;
  void DoReset() override;
  void SetStartScale(PaintSizeType type, Vec2 rendererSize, const Rect& outer, const Rect& inner) override;
  bool IsFocusTweening() const override { return m_tweenKind == TweenKind::Focus && m_viewTween.IsActive(); }
  bool IsResetTweening() const override { return m_tweenKind == TweenKind::Reset && m_viewTween.IsActive(); }
  bool IsInTweening() const { return m_viewTween.IsActive(); }
  void TweenResetView() override { TweenResetView(0.37f, nullptr); }
  void TweenResetView(float duration, std::function<void()> onFinish);
  void TweenFocusWithScale(Vec3 localPosition, float zoom, std::function<void()> onFinish) override;

  float GetScale() const { return GetObject().GetScale().x; }
  void SetDragEnable(bool enable) { m_dragEnable = enable; }
  void SetLongPressEnable(bool enable) { m_longPressEnable = enable; }
  bool IsAlreadyZoomed() const { return m_isAlreadyZoomed; }

  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;

private:
  enum class TweenKind : std::int32_t { Focus, Reset, Elastic };
  struct Press {
    bool isDown = false;
    bool isDrag = false;
    bool waitsForLongPress = false;
    bool wasLongPress = false;
    Vec2 start, last;
    double startTime = 0;
  };
  struct Pinch {
    bool isOn = false;
    Vec2 delta;       // between the fingers
    Vec3 worldPivot;  // what lay under their middle at the start
    Vec3 localPivot;
  };

  bool IsReady() const;
  bool UpdatePinch();
  void BeginPinch(Vec2 first, Vec2 second);
  void EndPinch();
  void UpdatePress();
  void HoldPress(Vec2 pointer);
  void Release(Vec2 pointer);
  void Zoom(float pixels);
  void ApplyScale(float scale);
  void CorrectPositionOnScale();
  void Move(Vec2 worldMovement);
  void ClampPosition();
  Vec2 ToWorldSize(Vec2 pixels) const;
  void StartViewTween(TweenKind kind, float duration, std::function<void(float)> step,
                      std::function<void()> onFinish);
  void CheckResetButton();
  void TellChange();

  Press m_press;
  Pinch m_pinch;
  Vec2 m_flingDirection;
  float m_flingSpeed = 0;
  Sequence m_viewTween;
  TweenKind m_tweenKind = TweenKind::Focus;
  std::function<void()> m_onTweenFinish;
  Vec3 m_initialPosition, m_startPosition, m_lastPosition;
  float m_initialScale = 1, m_startScale = 1, m_lastScale = 1;
  PaintSizeType m_sizeType = PaintSizeType::Square;
  Vec2 m_rendererSize{10, 10};
  bool m_dragEnable = true;
  bool m_longPressEnable = true;
  bool m_isAlreadyZoomed = false;
  bool m_isResetButtonShown = false;

  REFLECT_FIELDS(PaintDragCtrl, scaleMin, scaleMax, scaleSpeed_Min, scaleSpeed_Max, moveDamping, maxMoveSpeed,
                 resetButtonScale, clampInfo_11, clampInfo_12)
};

}  // namespace vessa
