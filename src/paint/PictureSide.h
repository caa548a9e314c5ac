#pragma once

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace engine {
class Material;
}

namespace vessa {

struct PaintTextureData;
struct Room;

// Interfaces of components that the painting screen adds to the picture's root object. PaintController finds
// them there, and also works without them.

enum class PaintSizeType : std::int32_t { Square, Wallpaper };  // aspect ratios 1:1 and 1:2

// Moves and zooms the picture by gestures, and reports touches that aren't gestures.
class IPaintDragCtrl {
public:
  virtual ~IPaintDragCtrl() = default;
  virtual void InitParams() = 0;
  virtual void DoReset() = 0;
  virtual void SetStartScale(PaintSizeType type, Vec2 rendererScale, const Rect& outer,
                             const Rect& inner) = 0;
  virtual bool IsFocusTweening() const = 0;
  // Whether a focus movement is changing the view. Still true in the frame in which the movement ends.
  virtual bool IsChangedByFocusTween() const = 0;
  virtual bool IsResetTweening() const = 0;
  virtual void TweenResetView() = 0;
  // Like TweenResetView(), for a finished picture: touches can't interrupt the movement.
  virtual void TweenFinish(std::function<void()> onFinish) = 0;
  // Moves and zooms to a point of the picture, given in the local space of PaintController. The smaller
  // freeRadius (in pixels of the picture), the closer the zoom.
  virtual void TweenFocusWithFactor(Vec3 localPosition, float freeRadius, std::function<void()> onFinish) = 0;

  Event<Vec2> onPressUp;  // screen position of a finger that was lifted without a gesture
  Event<Vec2> onLongPress;
  Event<bool> onAfterDragUpdate;  // whether position or zoom has changed
};

// The colour number that is shown on a room (an area that one touch paints).
struct AreaData {
  int roomID = 0;
  Color mainColor;
  int gridCount = 0;
  Vec3 numPos;
  float numSize = 0;  // radius of the free area around the number, in pixels of the picture
  bool isAlreadyFill = false;
};
// The number labels of one colour.
struct AreaGroupData {
  int groupID = 0;
  std::vector<AreaData> areas;
};

// Shows the number labels in the rooms.
class INumberController {
public:
  virtual ~INumberController() = default;
  virtual void RefreshData(const std::vector<AreaGroupData>& groups, const PaintTextureData& data) = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void HideAll() = 0;  // called when the picture is closed
  virtual void PlayHintEffect(int roomID) = 0;
};

// Counts the hints and buckets used on the open picture, including earlier sessions.
class IPaintHint {
public:
  virtual ~IPaintHint() = default;
  virtual int GetUseHintCount() const = 0;
  virtual int GetUseBucketCount() const = 0;
};

// Chooses the pattern on the rooms of the selected colour.
class IPaintHighlightTexSetting {
public:
  virtual ~IPaintHighlightTexSetting() = default;
  virtual void Apply(Material& pictureMaterial) = 0;
};

// Measures the painting time in seconds. GetStartTime() returns the real time at which this visit began, and
// GetTotalPaintTime() the total of all visits.
class IPaintListener {
public:
  virtual ~IPaintListener() = default;
  virtual float GetStartTime() const = 0;
  virtual float GetTotalPaintTime() const = 0;
};

// Lets a drop of colour fly to a room (an area that one touch paints). "duration" is the time in seconds
// until the drop arrives; PaintController then paints the room.
class IQuickPainterEffect {
public:
  virtual ~IQuickPainterEffect() = default;
  virtual void PlayEffect(Vec2 screenPosition, Color color, float duration) = 0;
};

// Plays an effect that paints the rooms of a colour, one group of nearby rooms after another. PlayEffect()
// returns false if the effect can't play now.
class IPaintBucketEffect {
public:
  virtual ~IPaintBucketEffect() = default;
  using Paint = std::function<void(const Room& target, const std::vector<Room*>& batch)>;
  virtual bool PlayEffect(const std::vector<Room*>& rooms, Vec3 startWorldPos, Color color,
                          Paint onPaint) = 0;
  virtual void Reset() = 0;
};

}  // namespace vessa
