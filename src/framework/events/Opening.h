#pragma once

#include <array>
#include <optional>

#include "framework/events/Hub.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace vessa {

class IPaintRuntimeData;
class PicPaintStatusComp;
namespace DataHelper {
enum class PicTypeInUI : std::int32_t;
}

// Screen or link from which a picture was opened. It decides which screen is shown after painting.
enum class PicViewType : std::int32_t {
  TopBanner,
  Gallery,
  Daily,
  MyPaint,
  Featured2,
  DeepLink,
  Recommend,
  QuichStart,
  PersonalRecommend,
  StoryDetail,
  FlipActivity,
  Pet,
  Sign,
  PictureSet,
  ChristmasSign,
  Bulletin
};

// Interface of windows that list pictures
class IPictureWindowAgent {
public:
  virtual ~IPictureWindowAgent() = default;
  // Returns the object that shows the picture now, or null.
  virtual SceneObject* GetPictureRectTransform(const std::string& picName) = 0;
  // Returns the tags in the corners of the picture's thumbnail, or null if the picture isn't shown.
  virtual PicPaintStatusComp* GetPicturePPSC(const std::string& picName) = 0;
  virtual PicViewType GetPicViewType() const = 0;
  // Returns the world corners of the visible part of the list, in the order of GetWorldCorners(). Without a
  // value, no picture of this list counts as seen.
  virtual std::optional<std::array<Vec3, 4>> GetListArea() const { return {}; }
  // Scrolls to the picture without animation.
  virtual void MoveToPicItem(const std::string& picName) { (void)picName; }
};

// Whether the player must watch a video or pay a token before he can paint a picture.
struct PictureUnlockData {
  enum class UnlockType : std::int32_t { onlyVideo, notLock };

  UnlockType unlockType = UnlockType::notLock;
};

// Describes where a picture was touched.
struct NormalPicClickExtraData {
  NormalPicClickExtraData() = default;
  NormalPicClickExtraData(PicViewType viewType, DataHelper::PicTypeInUI picTypeInUI)
      : viewType(viewType), picTypeInUI(picTypeInUI)
  {
  }
  NormalPicClickExtraData(Ref<IPictureWindowAgent> agent, DataHelper::PicTypeInUI picTypeInUI,
                          std::string galleryName, int dataIndex)
      : viewType(agent ? agent->GetPicViewType() : PicViewType::Gallery),
        picTypeInUI(picTypeInUI),
        windowAgent(std::move(agent)),
        galleryName(std::move(galleryName)),
        dataIndex(dataIndex)
  {
  }

  PicViewType viewType = PicViewType::Gallery;
  DataHelper::PicTypeInUI picTypeInUI{};
  Ref<IPictureWindowAgent> windowAgent;
  std::string galleryName;
  int dataIndex = -1;  // index of the picture in the list; -1: unknown
  PictureUnlockData unlockData;
  bool isRecommend = false;
};

// Raised when the player touches a picture in a list or follows a link to it. UILogicController then opens
// the picture or offers to unlock it.
struct PictureItemClickArgs {
  std::string picName;
  // All copies of this record share the object, so copy the object before changing it.
  std::shared_ptr<NormalPicClickExtraData> extraData;
  std::function<void()> beforeEnterAction;
  int flipActivityID = -1;

  PicViewType GetViewType() const { return extraData ? extraData->viewType : PicViewType::Gallery; }
  DataHelper::PicTypeInUI GetPicTypeInUI() const
  {
    return extraData ? extraData->picTypeInUI : DataHelper::PicTypeInUI{};
  }
  Ref<IPictureWindowAgent> GetPictureWindow() const
  {
    return extraData ? extraData->windowAgent : Ref<IPictureWindowAgent>();
  }
};
// Asks GameManager to load a picture and to open it for painting. Raised by UILogicController, which has
// already shown the loading window.
struct ClickEnterGameArgs {
  std::string nameId;
  bool isTopBanner = false;
  bool isVideoUnlockPic = false;
  bool isStory = false;
};
// Raised when the video that unlocks a picture begins, so that the picture is loaded while the video plays.
struct ReadyWatchVideoToEnterPicArgs {
  std::string picName;
};
// Raised when the video that unlocks a picture has ended. The picture then opens, or stops loading if the
// player didn't watch the video or chose another picture.
struct FinishWatchVideoToEnterPicArgs {
  std::string picName;
  bool isWatchVideoSuccess = false;
};
// Raised by LoadingController when a picture is ready. UILogicController then shows the painting screen.
struct LoadPaintPictureFinishedArgs {
  std::string picName;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
  bool isDetectedBlackTexture = false;
};
// Raised when the player presses the back button of the loading window. GameManager stops loading the picture
// and calls onResultReply.
struct RequestExitLoadingViewArgs {
  std::string picName;
  std::function<void(bool mayLeave)> onResultReply;
};
// Raised when the loading window closes without opening the picture.
struct LoadingViewExitArgs {
  enum class ExitReason : std::int32_t { ClickBack, LoadingFinish, LoadingFailed };

  ExitReason exitReason = ExitReason::LoadingFinish;
};
// Raised once, when the main window replaces the start screen.
struct EnterGameViewArgs {
  bool isMainView = false;
};
struct EnterDeepLinkPicArgs {
  std::string picName;
};
struct EnterGameByRecoveryArgs {
  std::string picName;
};
// Raised when the player touches a picture of an earlier day in the daily list, just before
// onPictureItemClick.
struct DailyPictureItemClick_PreArgs {
  std::string picName;
};

// Events of touching, loading and opening a picture
namespace UIBridge {

HUB_EVENT Event<PictureItemClickArgs> onPictureItemClick;
HUB_EVENT Event<LoadPaintPictureFinishedArgs> onLoadPaintPictureFinished;
HUB_EVENT Event<RequestExitLoadingViewArgs> onRequestExitLoadingView;
HUB_EVENT Event<LoadingViewExitArgs> onLoadingViewExit;
HUB_EVENT Event<EnterDeepLinkPicArgs> onEnterDeepLinkPicArgs;
HUB_EVENT Event<EnterGameViewArgs> onEnterGameView;
HUB_EVENT Event<ClickEnterGameArgs> onClickEnterGame;
HUB_EVENT Event<EnterGameByRecoveryArgs> onEnterGameByRecovery;
HUB_EVENT Event<ReadyWatchVideoToEnterPicArgs> onReadyWatchVideoToEnterPic;
HUB_EVENT Event<FinishWatchVideoToEnterPicArgs> onFinishWatchVideoToEnterPic;
HUB_EVENT Event<DailyPictureItemClick_PreArgs> onDailyPictureItemClick_Pre;

}  // namespace UIBridge

}  // namespace vessa
