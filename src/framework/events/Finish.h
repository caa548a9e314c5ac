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

// The buttons of a picture's large view, of the finish screens and of their pop-ups.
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
// Raised when the player leaves the page that shows a story's newly painted picture with its text. The finish
// screen follows.
struct FinishTransViewReadyExitArgs {
  std::string picName;
  // the picture in the transition window, from whose position the finish screen starts
  SceneObject* picRect = nullptr;
};
enum class ShowFinishViewSource : std::int32_t { PaintView, BeforeFinishView };

// Data for the finish screen, passed as "viewData" in its context
struct FinishViewData {
  std::string picName;
  ShowFinishViewSource viewSource{};
  PicViewType orgin_viewType{};  // screen or link from which the picture was opened
  Ref<SceneObject> startRect;    // object that shows the picture now; null: the painting screen does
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
  Ref<SceneObject> picRect;  // object that shows the picture on the screen
};
struct JigsawFinishViewExitArgs {
  enum class ExitReason : std::int32_t { close, del };

  std::string picName;
  ExitReason exitReason{};
};
// Raised when the player presses a button of the large view, of a finish screen or of one of their pop-ups.
// Handled by UILogicController.
struct DetailViewBtnClickArgs {
  DetailBtnType btnType{};
  std::string picName;
  std::string groupId;  // for a jigsaw: ID of its group of pictures; otherwise empty
  int roomCount = 0;
};
// Raised by UILogicController when the player restarts a picture. GameManager then opens the picture
// unpainted.
struct ClickRePaintArgs {
  bool isInGame = false;
  std::string nameId;
};
// Raised by UILogicController when the player deletes a painting. GameManager then removes the saved data.
struct ClickDeleteMyPaintArgs {
  std::string picName;
};
// Raised after a painting was deleted, and when the player begins a picture anew.
struct DeletePictureArgs {
  std::string picName;
};
// Raised after the paintings of all pieces of a jigsaw were deleted.
struct DeletePictureGroupArgs {
  std::string groupId;
  PictureGroupType groupType{};
};
// Raised when the player chooses a frame for a picture, and once more when the window with the frames closes.
struct FrameSelectedArgs {
  FrameType frameType{};
  bool isSelectViewClose = false;
};
struct ShareRecordPlayBackArgs {
  std::shared_ptr<Texture> tex;
  std::string picName;
};

// Events of closing the painting screen, of the finish screens and of the large view of a picture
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
