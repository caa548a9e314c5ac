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

// What the painting screen puts beside the picture: components on the picture's root object, which the
// controller finds by these interfaces. Without them it paints all the same.

enum class PaintSizeType : std::int32_t { Square, Wallpaper };  // 1:1 and 1:2

// Moves and zooms the picture, and tells touches that are no gestures.
class IPaintDragCtrl {
public:
  virtual ~IPaintDragCtrl() = default;
  virtual void InitParams() = 0;
  virtual void DoReset() = 0;
  virtual void SetStartScale(PaintSizeType type, Vec2 rendererScale, const Rect& outer,
                             const Rect& inner) = 0;
  virtual bool IsFocusTweening() const = 0;
  virtual bool IsChangedByFocusTween() const = 0;  // also in the frame in which it ends
  virtual bool IsResetTweening() const = 0;
  virtual void TweenResetView() = 0;
  // The same at the end of a picture, undisturbed by fingers.
  virtual void TweenFinish(std::function<void()> onFinish) = 0;
  // To a place of the picture, in the controller's own space. The smaller the free area there, in pixels of
  // the picture, the nearer.
  virtual void TweenFocusWithFactor(Vec3 localPosition, float freeRadius, std::function<void()> onFinish) = 0;

  Event<Vec2> onPressUp;  // lifted without a gesture
  Event<Vec2> onLongPress;
  Event<bool> onAfterDragUpdate;  // whether place or zoom have changed
};

// The label of a room.
struct AreaData {
  int roomID = 0;
  Color mainColor;
  int gridCount = 0;
  Vec3 numPos;
  float numSize = 0;  // radius of the free area, in pixels of the picture
  bool isAlreadyFill = false;
};
struct AreaGroupData {
  int groupID = 0;
  std::vector<AreaData> areas;
};

class INumberController {
public:
  virtual ~INumberController() = default;
  virtual void RefreshData(const std::vector<AreaGroupData>& groups, const PaintTextureData& data) = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void HideAll() = 0;  // the picture has gone
  virtual void PlayHintEffect(int roomID) = 0;
};

// What was used on the open picture, also at earlier visits.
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

class IPaintListener {
public:
  virtual ~IPaintListener() = default;
  virtual float GetStartTime() const = 0;
  virtual float GetTotalPaintTime() const = 0;
};

// Flies something to a room before it is painted.
class IQuickPainterEffect {
public:
  virtual ~IQuickPainterEffect() = default;
  virtual void PlayEffect(Vec2 screenPosition, Color color, float duration) = 0;
};

// Paints a whole colour in its own order. False: it does not play now.
class IPaintBucketEffect {
public:
  virtual ~IPaintBucketEffect() = default;
  using Paint = std::function<void(const Room& target, const std::vector<Room*>& batch)>;
  virtual bool PlayEffect(const std::vector<Room*>& rooms, Vec3 startWorldPos, Color color,
                          Paint onPaint) = 0;
  virtual void Reset() = 0;
};

}  // namespace vessa
