#pragma once

#include "framework/events/Hub.h"

namespace engine {
class Texture;
}

namespace vessa {

class IPaintRuntimeData;
enum class PicDataType : std::int32_t;

enum class PaintResultType : std::int32_t { Success, WrongColor, AlreadyPaint };

struct PaintPreProcessArgs {
  bool isFinish = false;
  std::string msg;
  std::string timeCostMsg;
  std::string paintTextureInfo;
  std::string paintColorInfo;
};
// Raised at each step of opening a picture, and when the picture can't be opened.
struct PaintInitProcessArgs {
  enum class ProcessPhase : std::int32_t {
    LoadImageData,
    LoadImageDataFailed,
    ProcessTexture,
    LoadBackupTextureAssets
  };

  ProcessPhase phase{};
  std::string picNameID;
  bool isDamaged = false;           // true: opening has failed because the picture's files are damaged
  bool isRecordUnreadable = false;  // true: the player's painting exists but can't be read at the moment
};
// Raised one frame before onPaintInitFinish.
struct PrePaintInitFinishArgs {
  std::string picNameID;
  bool isFinishPaint = false;
  int paintWidth = 0;
  int paintHeight = 0;
};
// Raised when a picture can be painted and its earlier progress is restored. The painting screen opens after
// that.
struct PaintInitFinishArgs {
  std::string picNameID;
  bool isFinishPaint = false;
  bool isDetectedBlackTexture = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised when the player or the game selects a colour of the palette, even if it was selected before (then
// isNewGroup is false). A room group consists of all areas with that colour.
struct SelectedRoomGroupArgs {
  enum class TriggerType : std::int32_t { Manual, FirstAutoSelected, AutoSelected };

  int groupID = 0;
  int oldGroupID = 0;
  bool isNewGroup = false;
  TriggerType type{};
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised when the player holds an area of the picture. If the area isn't painted yet, the painting screen
// then selects its colour.
struct RoomLongPressArgs {
  int roomID = 0;
  int groupID = 0;
  bool isPainted = false;
};
// Raised for each area that is painted, and when the player touches an area that is already painted or has
// another colour.
struct PaintRoomArgs {
  PaintResultType result{};
  std::string picNameID;
  int roomID = 0;
  int groupID = 0;
  Vec3 triggerdWorldPos;  // world position of the grid cell that was hit, not of the touch itself
  Vec2 triggeredScreenPos;
  bool isPaintAllGroup = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised when all areas of a colour are painted.
struct FinishRoomGroupArgs {
  std::string picNameID;
  int groupID = 0;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised when the player touches a place without an area to paint, or touches the picture while no colour is
// selected.
struct PaintRoomHitFailedArgs {
  enum class FailedType : std::int32_t { NotHit, NoSelectedGroup, NotFindRoom };

  FailedType type{};
};
// Raised when no area is left to paint, before the last colour has spread and the picture is saved.
struct PreFinishAllPaintArgs {
  std::string picNameID;
  bool isUseOriginalPicColors = false;
  bool isUseAPScene = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised while a finished picture is being saved. What listeners save at once is written together with the
// painting.
struct FinishAllPaintArgs {
  std::string picNameID;
  bool isUseOriginalPicColors = false;
  bool isUseAPScene = false;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised when all areas of an item that is hidden in the picture are painted. No picture has such items yet.
struct PaintCollectionNewItemArgs {
  std::string picNameID;
  PicDataType picType{};
  std::string christmasConfigID;
  std::string storyName;
  std::string storyID;
  std::string collectedItemName;
  Vec3 itemWorldPos;
  Vec2 itemScreenPos;
};
// Raised when a hint moves the view to an area that can be painted.
struct PaintHintArgs {
  enum class HintResult : std::int32_t {
    HintSuccess_Free,
    HintSuccess_WatchAdSuccess,
    HintFailed_WatchAdFailed
  };

  int roomID = 0;
  int groupID = 0;
  HintResult result{};
};
// Raised when a picture is closed, after its painting was saved.
struct ExitPaintArgs {
  std::string picNameID;
  bool isPainted = false;
  bool isFinishPaint = false;
  float paintDuration = 0;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
// Raised while a painting is being saved. Files that a listener saves before it returns are written together
// with the painting: either all of them or none.
struct SavePaintedDataArgs {
  std::string picNameID;
  bool isFinishPaint = false;
  float totalPaintTime = 0;
  int totalUseHintCount = 0;
  int totalUseBucketCount = 0;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
};
struct AfterSavePaintedDataArgs {};
struct ZoomChangedArgs {
  float curSize = 0;
  float scaleMin = 0;
  float scaleMax = 0;
};
// Raised in each frame in which the picture has been moved or zoomed.
struct DragCtrlChangedArgs {
  bool isChangedByFocusTween = false;
};
// Raised when the areas of the selected colour are highlighted, and when no colour is selected any more
// (groupID -1).
struct HighlightRoomGroupChangedArgs {
  enum class ChangeType : std::int32_t { Show, Hide };

  int groupID = 0;
  ChangeType type{};
};
// Raised to show or hide the button with which the player returns to the view of the whole picture.
struct NeedShowOrHideResetViewButtonArgs {
  bool isShow = false;
};
// Raised when the small overview of an enlarged picture appears, changes or disappears. viewport is the
// visible part, in fractions of the picture.
struct MinimapStateChangedArgs {
  bool isShow = false;
  std::shared_ptr<Texture> minimapTexture;
  Rect viewport;
};
struct ADAwardHintShowArgs {
  int awardCount = 0;
  bool shouldKeepStay = false;
};
struct TriggerPaintBucketArgs {
  float duration = 0;
  bool dontCountdown = false;
};

namespace GameResponse::Paint {

HUB_EVENT Event<PaintPreProcessArgs> onPaintPreProcess;
HUB_EVENT Event<PaintInitProcessArgs> onPaintInitProcess;
HUB_EVENT Event<PrePaintInitFinishArgs> onPrePaintInitFinish;
HUB_EVENT Event<PaintInitFinishArgs> onPaintInitFinish;
HUB_EVENT Event<SelectedRoomGroupArgs> onSelectedRoomGroup;
HUB_EVENT Event<RoomLongPressArgs> onRoomLongPress;
HUB_EVENT Event<PaintRoomArgs> onPaintRoom;
HUB_EVENT Event<FinishRoomGroupArgs> onFinishRoomGroup;
HUB_EVENT Event<PaintRoomHitFailedArgs> onPaintRoomHitFailed;
HUB_EVENT Event<PreFinishAllPaintArgs> onPreFinishAllPaint;
HUB_EVENT Event<FinishAllPaintArgs> onFinishAllPaint;
HUB_EVENT Event<PaintCollectionNewItemArgs> onPaintCollectionNewItem;
HUB_EVENT Event<> onPaintQuickUsed;
HUB_EVENT Event<PaintHintArgs> onPaintHint;
HUB_EVENT Event<ExitPaintArgs> onExitPaint;
HUB_EVENT Event<SavePaintedDataArgs> onSavePaintedData;
HUB_EVENT Event<AfterSavePaintedDataArgs> onAfterSavePaintedData;
HUB_EVENT Event<ZoomChangedArgs> onZoomChanged;
HUB_EVENT Event<DragCtrlChangedArgs> onDragCtrlChanged;
HUB_EVENT Event<HighlightRoomGroupChangedArgs> onHighlightRoomGroupChanged;
HUB_EVENT Event<NeedShowOrHideResetViewButtonArgs> onNeedShowOrHideResetViewButton;
HUB_EVENT Event<MinimapStateChangedArgs> onMinimapStateChanged;
HUB_EVENT Event<ADAwardHintShowArgs> onADAwardHintShow;
HUB_EVENT Event<TriggerPaintBucketArgs> onTriggerPaintBucket;

}  // namespace GameResponse::Paint

}  // namespace vessa
