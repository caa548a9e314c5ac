#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/SceneObject.h"
#include "paint/PictureSide.h"

namespace vessa {

class PaintController;

// Limits for the picture's position at scale 1, in world units.
struct ClampInfo {
  float left = -5.5f, right = 5.5f, up = 6.5f, down = -5;
};
REFLECT(ClampInfo, left, right, up, down)

// How the picture glides on after a fling, in world units.
struct MoveInfo {
  float moveDamping = 60;  // loss of speed per second
  float maxMoveSpeed = 30;
};
REFLECT(MoveInfo, moveDamping, maxMoveSpeed)

struct ResetViewButtonInfo {
  // Zoom from which the button to reset the view is shown. Not used with PaintSetting::UseNewResetLogic.
  float scaleThreshold = 3;
};
REFLECT(ResetViewButtonInfo, scaleThreshold)

// Moves and zooms the picture by finger or mouse. A short press that moves less than 50 pixels counts as a
// touch and paints. Must come before PaintController in the object's components, so that a touch is visible
// in the same frame.
class PaintDragCtrl : public Component, public IPaintDragCtrl {
public:
  using Done = std::function<void()>;

  void InitParams() override;
  void DoReset() override;
  void SetStartScale(PaintSizeType type, Vec2 rendererSize, const Rect& outer, const Rect& inner) override;

  // Moves the view back to where the picture opened. The movement ends early if another one starts or the
  // player grabs the picture. onFinish is called then, too, but not if DoReset() ends the movement.
  void TweenResetView() override { TweenResetView(viewTime, nullptr); }
  void TweenResetView(float duration, Done onFinish)
  {
    TweenToStart(View::Reset, duration, std::move(onFinish));
  }
  // Like TweenResetView(), but the player can't interrupt the movement. Used when an animated picture is
  // finished, and by the back button.
  void TweenFinish(Done onFinish) override { TweenToStart(View::Finish, viewTime, std::move(onFinish)); }
  void TweenFocusWithFactor(Vec3 localPosition, float freeRadius, Done onFinish) override;
  void TweenFocusWithScale(Vec3 localPosition, float zoom, Done onFinish);
  bool IsFocusTweening() const override { return IsTweening(View::Focus); }
  bool IsChangedByFocusTween() const override { return m_isChangedByFocusTween; }
  bool IsResetTweening() const override { return IsTweening(View::Reset) || IsTweening(View::Finish); }
  bool IsInTweening() const { return m_viewTween.IsActive(); }

  float GetScale() const { return GetObject().GetScale().x; }
  // whether the zoom is at its lower limit
  bool IsZoomedOut() const { return GetScale() <= GetSmallestScale() + 1e-4f; }
  // Sets whether the player can move and zoom the picture. If he can't, a press paints where it is lifted,
  // even after a long movement.
  void SetDragEnable(bool enable) { m_dragEnable = enable; }
  void SetLongPressEnable(bool enable) { m_longPressEnable = enable; }

  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;

private:
  static constexpr float viewTime = 0.37f;
  enum class View : std::int32_t { Focus, Reset, Finish, Elastic };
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
    Vec2 delta;       // from one finger to the other, in pixels
    Vec3 worldPivot;  // point between the fingers at the start; localPivot is the same point on the picture
    Vec3 localPivot;
  };

  bool IsReady() const;
  float GetSmallestScale() const { return scaleMin * m_startScale; }
  void TellChange();

  // The next functions are implemented in PaintDragCtrl.cpp.
  void UpdatePress();
  void HoldPress(Vec2 pointer);
  void Release(Vec2 pointer);
  void Touch(Vec2 pointer);
  bool UpdatePinch();
  void BeginPinch(Vec2 first, Vec2 second);
  void FollowPinch(const engine::Touch& first, const engine::Touch& second);
  void EndPinch();
  void Zoom(float pixels, float seconds);
  void CorrectPositionOnScale();
  void TakeHold();
  Vec2 ToWorldSize(Vec2 pixels) const;

  // The next functions are implemented in PaintDragCtrlViews.cpp.
  bool IsTweening(View view) const { return m_view == view && m_viewTween.IsActive(); }
  void TweenToStart(View view, float duration, Done onFinish);
  void StartView(View view, float duration, std::function<void(float)> step, Done onFinish);
  void EndView();
  void ApplyScale(float scale);
  void NotifyZoomParams(bool callEvent);
  void Move(Vec2 worldMovement);
  void ClampPosition();
  void CheckResetButton();

  // Zoom limits of the open picture. scaleMin is relative to the scale at which the picture opens.
  float scaleMin = 1, scaleMax = 10;
  float scaleSpeed_Min = 0.3f, scaleSpeed_Max = 0.6f;
  // Whether a new player's very first touch zooms in, to show that pictures can be zoomed.
  bool autoZoomOnFirstClick = false;
  float autoZoomScale = 2;
  MoveInfo moveInfo;
  ClampInfo clampInfo_11, clampInfo_12;
  ResetViewButtonInfo resetViewButtonInfo;

  Press m_press;
  Pinch m_pinch;
  Vec2 m_flingDirection;
  float m_flingSpeed = 0;
  bool m_dragEnable = true;
  bool m_longPressEnable = true;
  // whether the player has touched the picture; reset when the picture is closed, like the next two flags
  bool m_isAlreadyClicked = false;
  bool m_isAlreadyZoomed = false;
  bool m_isAlreadyFocused = false;

  Sequence m_viewTween;
  View m_view = View::Focus;
  Done m_onViewFinish;
  bool m_isChangedByFocusTween = false;
  Vec3 m_initialPosition, m_startPosition, m_lastPosition;
  float m_initialScale = 1, m_startScale = 1, m_lastScale = 1;
  PaintSizeType m_sizeType = PaintSizeType::Square;
  Vec2 m_rendererSize{10, 10};
  bool m_isResetButtonShown = false;

  REFLECT_FIELDS(PaintDragCtrl, scaleMin, scaleMax, scaleSpeed_Min, scaleSpeed_Max, autoZoomOnFirstClick,
                 autoZoomScale, moveInfo, clampInfo_11, clampInfo_12, resetViewButtonInfo)
};

}  // namespace vessa
