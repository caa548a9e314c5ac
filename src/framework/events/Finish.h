#pragma once

#include "framework/events/Hub.h"
#include "framework/events/Opening.h"

namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

namespace vessa {

class Panel_FinishView;
enum class PictureGroupType : std::int32_t;

// The painting screen closes; finish screens, large view and what can be done there.

// The buttons of the large view and the finish screens.
enum class DetailBtnType : std::int32_t {
  Continue,
  Share,
  SharePhoto,
  ShareVideo,
  Save,
  SavePhoto,
  SaveVideo,
  Delete,
  Restart,
  Close,
  Like,
  Replay,
  WaterMark,
  WallPaper,
  shareJigsaw,
  saveJigsaw,
  waterMarkJigsaw,
  DeleteJigsaw,
  MoreStories
};

enum class FrameType : std::int32_t { none, normal, yellow, blue };
struct PaintViewAfterShowArgs {};
struct PaintViewExitArgs {
  enum class ExitReason : std::int32_t { ClickBack, ClickNext, PaintFinish };

  ExitReason exitReason{};
  std::string picName;
  bool isAPScene = false;
  bool isStoryPic = false;
};
struct FinishTransViewReadyExitArgs {
  std::string picName;
  SceneObject* picRect = nullptr;  // the picture there, from which the finish screen goes on
};
enum class ShowFinishViewSource : std::int32_t { PaintView, BeforeFinishView };

// What the finish screen shows: "viewData" of its context.
struct FinishViewData {
  std::string picName;
  ShowFinishViewSource viewSource{};
  PicViewType orgin_viewType{};  // of the list from which the picture was opened
  Ref<SceneObject> startRect;    // where the picture is now; none: on the painting screen
};

struct PaintFinishViewShowArgs {};
struct PaintFinishViewExitArgs {
  enum class ExitReason : std::int32_t {
    ClickExit,
    ClickRecommendExit,
    ClickRecommendPic,
    JigsawContinClick,
    ClickMoreStoryExit
  };

  ExitReason exitReason{};
  std::string picName;
  Ref<SceneObject> picRect;  // where the picture stands on the screen
};
struct JigsawFinishViewExitArgs {
  enum class ExitReason : std::int32_t { close, del };

  std::string picName;
  ExitReason exitReason{};
};
struct DetailViewBtnClickArgs {
  DetailBtnType btnType{};
  std::string picName;
  std::string groupId;  // of a jigsaw
  int roomCount = 0;
};
struct ClickRePaintArgs {
  bool isInGame = false;
  std::string nameId;
};
struct ClickDeleteMyPaintArgs {
  std::string picName;
};
struct DeletePictureArgs {
  std::string picName;
};
struct DeletePictureGroupArgs {
  std::string groupId;
  PictureGroupType groupType{};
};
struct FrameSelectedArgs {
  FrameType frameType{};
  bool isSelectViewClose = false;
};
struct ShareRecordPlayBackArgs {
  std::shared_ptr<Texture> tex;
  std::string picName;
};

namespace UIBridge {

HUB_EVENT Event<PaintViewAfterShowArgs> onPaintViewAfterShow;
HUB_EVENT Event<FinishTransViewReadyExitArgs> onFinishTransViewReadyExit;
HUB_EVENT Event<PaintViewExitArgs> onBeforePaintViewExit;
HUB_EVENT Event<PaintViewExitArgs> onAfterPaintViewExit;
HUB_EVENT Event<PaintFinishViewShowArgs> onPaintFinishViewAfterShow;
HUB_EVENT Event<PaintFinishViewExitArgs> onBeforePaintFinishViewExit;
HUB_EVENT Event<PaintFinishViewExitArgs> onAfterPaintFinishViewExit;
HUB_EVENT Event<JigsawFinishViewExitArgs> onAfterJigsawFinishViewExit;
HUB_EVENT Event<DetailViewBtnClickArgs> onDetailViewBtnClick;
HUB_EVENT Event<DeletePictureArgs> onAfterDeletePicture;
HUB_EVENT Event<ShareRecordPlayBackArgs> onShareRecordPlayBack;
HUB_EVENT Event<ClickRePaintArgs> onClickRePaint;
HUB_EVENT Event<ClickDeleteMyPaintArgs> onClickDeleteMyPaint;
HUB_EVENT Event<DeletePictureGroupArgs> onAfterDeletePictureGroup;
HUB_EVENT Event<FrameSelectedArgs> onFrameSelected;
HUB_EVENT Event<bool> onShareAndSaveViewOpenOrClose;
HUB_EVENT Event<Panel_FinishView*> OnFinishViewExit;

}  // namespace UIBridge

}  // namespace vessa
