#pragma once

#include <array>
#include <optional>

#include "framework/events/Hub.h"

namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

namespace vessa {

class IPaintRuntimeData;
class Panel_FinishView;
class PicPaintStatusComp;
enum class PictureGroupType : std::int32_t;
namespace DataHelper {
enum class PicTypeInUI : std::int32_t;
}
namespace StatisticsHelper {
enum class Sences_FeatureFunner : std::int32_t;
enum class Sences_SelectSetFunner : std::int32_t;
}  // namespace StatisticsHelper

// Where a picture was touched; it decides the way back.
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

// The tabs of the main window.
enum class GameMainPanelType : std::int32_t { Gallery, Daily, News, Mine };
enum class BottomMainMenuType : std::int32_t { Gallery, Daily, News, Mine };

enum class RedPointType : std::int32_t { feature, event_, selectSet };
enum class FrameType : std::int32_t { none, normal, yellow, blue };
enum class FlipTagType : std::int32_t { Flip, Task, Reward };

// A window that lists pictures.
class IPictureWindowAgent {
public:
  virtual ~IPictureWindowAgent() = default;
  // Where that picture is shown now, and how far its thumbnail is; null when it isn't.
  virtual SceneObject* GetPictureRectTransform(const std::string& picName) = 0;
  virtual PicPaintStatusComp* GetPicturePPSC(const std::string& picName) = 0;
  virtual PicViewType GetPicViewType() const = 0;
  // The corners of the part of its list that nothing covers, as GetWorldCorners gives them. Nothing: no
  // picture of it counts as seen.
  virtual std::optional<std::array<Vec3, 4>> GetListArea() const { return {}; }
};

struct PictureUnlockData {
  enum class UnlockType : std::int32_t { onlyVideo, notLock };

  UnlockType unlockType = UnlockType::notLock;
};

// What a touched picture tells of the place where it was touched.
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
  int dataIndex = -1;  // in its list; -1 when unknown
  PictureUnlockData unlockData;
  bool isRecommend = false;
};

// Opening a picture

struct PictureItemClickArgs {
  std::string picName;
  // Rows share theirs: copy it before writing into it.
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
struct ClickEnterGameArgs {
  std::string nameId;
  bool isTopBanner = false;
  bool isVideoUnlockPic = false;
  bool isStory = false;
};
struct ReadyWatchVideoToEnterPicArgs {
  std::string picName;
};
struct FinishWatchVideoToEnterPicArgs {
  std::string picName;
  bool isWatchVideoSuccess = false;
};
struct LoadPaintPictureFinishedArgs {
  std::string picName;
  std::shared_ptr<IPaintRuntimeData> runtimeData;
  bool isDetectedBlackTexture = false;
};
struct RequestExitLoadingViewArgs {
  std::string picName;
  std::function<void(bool mayLeave)> onResultReply;
};
struct LoadingViewExitArgs {
  enum class ExitReason : std::int32_t { ClickBack, LoadingFinish, LoadingFailed };

  ExitReason exitReason = ExitReason::LoadingFinish;
};
struct EnterGameViewArgs {
  bool isMainView = false;
};
struct EnterDeepLinkPicArgs {
  std::string picName;
};
struct EnterGameByRecoveryArgs {
  std::string picName;
};
struct DailyPictureItemClick_PreArgs {
  std::string picName;
};

// Painting, finish and large view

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

// Inside the painting window

struct ClickColorBlockArgs {
  enum class TriggerType : std::int32_t { Manual, FirstAutoSelected, AutoSelected };

  bool isRepeat = false;
  int groupId = 0;
  TriggerType triggerType{};
};
struct ClickHelpGameArgs {
  struct HintFinishArgs {
    bool success = false;
  };

  int groupId = 0;
  std::function<void(const HintFinishArgs&)> onHintFinish;
  bool isPaidByVideo = false;
};
struct UseBucketArgs {
  int groupId = 0;
  bool isPaidByVideo = false;
};
struct UseQuickPainterArgs {
  int groupId = 0;
  std::function<void(bool success)> onResult;
};
struct ClickResetEventArgs {};
struct PaintAreaRectangleChanegedArgs {
  Rect screenRect;
  Rect screenRect_withoutTopUI;
};
struct PaintHighlightTextureIndexSelectArgs {
  int index = 0;
};
struct PaintHighlightTextureSelectArgs {
  std::string paintHighlightTextureName;
  Color paintHighlightTextureColor;
};
struct FinishNewUserGuideArgs {};
struct CallPaintViewRefreshPropCountArgs {};
struct CallRefreshPaintStoreBtnArgs {};

// Main window, collections and other screens

struct ChangePanelStartArgs {
  GameMainPanelType lastMenuType{};
  GameMainPanelType curMenuType{};
  int lastShowingIndex = 0;
  int curShowingIndex = 0;
};
struct ChangePanelEndArgs {
  GameMainPanelType lastMenuType{};
  GameMainPanelType curMenuType{};
  int lastShowingIndex = 0;
  int curShowingIndex = 0;
};
struct ClickBottomMenueArgs {
  int munueIndex = 0;
  BottomMainMenuType bottomMainMenue{};
};
struct RequestPageChangeArgs {
  GameMainPanelType type{};
};
struct ApplicationQuiteBtnClickArgs {};
struct FeatureAndEventRedPointStatusChangedArgs {
  RedPointType type{};
  bool showRedPoint = false;
};
struct FeatureThemeDetailViewAfterShowArgs {};
struct FeatureThemeDetailViewHandHideArgs {
  std::string featureId;
  StatisticsHelper::Sences_FeatureFunner openSource{};
};
struct PictureSetDetailViewAfterShowArgs {};
struct PictureSetDetailViewHandHideArgs {
  std::string id;
  StatisticsHelper::Sences_SelectSetFunner openSource{};
};
struct ClickMenueArgs {
  int classId = 0;
};
struct ChangePaintedTagArgs {};
struct SettingValueChangedArgs {
  enum class SettingType : std::int32_t {
    removeWatermark,
    hideColored,
    switchColor,
    shake,
    thumbnail,
    fillAnimation,
    soundSwitch,
    musicSwitch,
    darkMode,
    darkFollowSys
  };

  SettingType settingType{};
  bool switchStatus = false;
};
struct ClearCacheArgs {};
struct FinishedQuestionnaireArgs {};
struct LongPressGuidePicChangedArgs {};
struct AccountLogoutFinishArgs {
  bool success = false;
};
struct AccountExitArgs {};
struct CalendarCallWindowRequestScrollUpArgs {};
struct RequestDailyScrollToDtArgs {
  explicit RequestDailyScrollToDtArgs(DateTime dt) : dt(dt) {}

  DateTime dt;
};
struct RequestScrollToEventViewArgs {};
struct RewardAniWindowCloseArgs {};
struct AcitivityFlipBgmStatusChangedArgs {
  bool status = false;
};
struct UserClaimedReward_FlipCardArgs {
  int activityId = 0;
};
struct FlipTagItemClickArgs {
  FlipTagType type{};
};
struct DailyHintsGetArgs {
  int before = 0;
  int after = 0;
};
struct PopRewardCloseArgs {
  bool isClickClose = false;
};
struct CallCloseRewardTopMaskWindowCloseArgs {};

namespace UIBridge {

HUB_EVENT Event<ChangePanelStartArgs> onChangePanelStart;
HUB_EVENT Event<ChangePanelEndArgs> onChangePanelEnd;
HUB_EVENT Event<PaintViewAfterShowArgs> onPaintViewAfterShow;
HUB_EVENT Event<FinishTransViewReadyExitArgs> onFinishTransViewReadyExit;
HUB_EVENT Event<PaintViewExitArgs> onBeforePaintViewExit;
HUB_EVENT Event<PaintViewExitArgs> onAfterPaintViewExit;
HUB_EVENT Event<PaintFinishViewShowArgs> onPaintFinishViewAfterShow;
HUB_EVENT Event<PaintFinishViewExitArgs> onBeforePaintFinishViewExit;
HUB_EVENT Event<PaintFinishViewExitArgs> onAfterPaintFinishViewExit;
HUB_EVENT Event<JigsawFinishViewExitArgs> onAfterJigsawFinishViewExit;
HUB_EVENT Event<SettingValueChangedArgs> onSettingValueChanged;
HUB_EVENT Event<> onPetSettingValueChanged;
HUB_EVENT Event<PictureItemClickArgs> onPictureItemClick;
HUB_EVENT Event<LoadPaintPictureFinishedArgs> onLoadPaintPictureFinished;
HUB_EVENT Event<RequestExitLoadingViewArgs> onRequestExitLoadingView;
HUB_EVENT Event<LoadingViewExitArgs> onLoadingViewExit;
HUB_EVENT Event<DetailViewBtnClickArgs> onDetailViewBtnClick;
HUB_EVENT Event<DeletePictureArgs> onAfterDeletePicture;
HUB_EVENT Event<FeatureThemeDetailViewHandHideArgs> onFeatureThemeDetailViewHandHide;
HUB_EVENT Event<FeatureThemeDetailViewAfterShowArgs> onFeatureThemeDetailViewAfterShow;
HUB_EVENT Event<PictureSetDetailViewHandHideArgs> onPictureSetDetailViewHandHide;
HUB_EVENT Event<PictureSetDetailViewAfterShowArgs> onPictureSetDetailViewAfterShow;
HUB_EVENT Event<DailyHintsGetArgs> onDailyHintsGet;
HUB_EVENT Event<EnterDeepLinkPicArgs> onEnterDeepLinkPicArgs;
HUB_EVENT Event<PopRewardCloseArgs> onPopRewardClose;
HUB_EVENT Event<UseBucketArgs> onUseBucket;
HUB_EVENT Event<UseQuickPainterArgs> onUseQuickPainter;
HUB_EVENT Event<PaintHighlightTextureIndexSelectArgs> onPaintHighlightTextureIndexSelect;
HUB_EVENT Event<ClearCacheArgs> onClearCache;
HUB_EVENT Event<EnterGameViewArgs> onEnterGameView;
HUB_EVENT Event<ClickColorBlockArgs> onClickColorBlock;
HUB_EVENT Event<PaintHighlightTextureSelectArgs> onPaintHighlightTextureSelect;
HUB_EVENT Event<ClickHelpGameArgs> onClickHelpGame;
HUB_EVENT Event<ClickResetEventArgs> onClickResetEvent;
HUB_EVENT Event<ClickEnterGameArgs> onClickEnterGame;
HUB_EVENT Event<EnterGameByRecoveryArgs> onEnterGameByRecovery;
HUB_EVENT Event<ApplicationQuiteBtnClickArgs> onApplicationQuitBtnClick;
HUB_EVENT Event<ShareRecordPlayBackArgs> onShareRecordPlayBack;
HUB_EVENT Event<ClickRePaintArgs> onClickRePaint;
HUB_EVENT Event<ClickDeleteMyPaintArgs> onClickDeleteMyPaint;
HUB_EVENT Event<CallCloseRewardTopMaskWindowCloseArgs> onCallCloseRewardTopMaskWindowClose;
HUB_EVENT Event<ReadyWatchVideoToEnterPicArgs> onReadyWatchVideoToEnterPic;
HUB_EVENT Event<FinishWatchVideoToEnterPicArgs> onFinishWatchVideoToEnterPic;
HUB_EVENT Event<FinishedQuestionnaireArgs> onFinishedQuestionnaire;
HUB_EVENT Event<CallPaintViewRefreshPropCountArgs> onCallPaintViewRefreshPropCount;
HUB_EVENT Event<ClickBottomMenueArgs> onClickBottomMenue;
HUB_EVENT Event<ClickMenueArgs> onClickMenue;
HUB_EVENT Event<ChangePaintedTagArgs> onChangePaintedTag;
HUB_EVENT Event<CallRefreshPaintStoreBtnArgs> onCallRefreshPaintStoreBtn;
HUB_EVENT Event<LongPressGuidePicChangedArgs> onLongPressGuidePicChanged;
HUB_EVENT Event<DeletePictureGroupArgs> onAfterDeletePictureGroup;
HUB_EVENT Event<FinishNewUserGuideArgs> onFinishNewUserGuide;
HUB_EVENT Event<PaintAreaRectangleChanegedArgs> onPaintAreaRectangleChanged;
HUB_EVENT Event<AccountLogoutFinishArgs> onAccountLogoutFinish;
HUB_EVENT Event<AccountExitArgs> onAccountExit;
HUB_EVENT Event<FrameSelectedArgs> onFrameSelected;
HUB_EVENT Event<CalendarCallWindowRequestScrollUpArgs> onCalendarCallWindowRequestScrollUp;
HUB_EVENT Event<RequestDailyScrollToDtArgs> onRequestDailyScrollToDt;
HUB_EVENT Event<DailyPictureItemClick_PreArgs> onDailyPictureItemClick_Pre;
HUB_EVENT Event<RewardAniWindowCloseArgs> onRewardAniWindowClose;
HUB_EVENT Event<AcitivityFlipBgmStatusChangedArgs> onAcitivityFlipBgmStatusChanged;
HUB_EVENT Event<UserClaimedReward_FlipCardArgs> onUserClaimedReward_FlipCard;
HUB_EVENT Event<FlipTagItemClickArgs> onFlipTagItemClick;
HUB_EVENT Event<FeatureAndEventRedPointStatusChangedArgs> onFeatureAndEventRedPointStatusChanged;
HUB_EVENT Event<RequestPageChangeArgs> onRequestPageChange;
HUB_EVENT Event<RequestScrollToEventViewArgs> onRequestScrollToEventView;
HUB_EVENT Event<> onPaintSettingChange_ClickPaint;
HUB_EVENT Event<int> onClickPaintRemainCountChange;
HUB_EVENT Event<int> onClickPaintCollectEnergyChange;
HUB_EVENT Event<> onTopWindowChanged;
HUB_EVENT Event<bool> onGalleryShown;      // the gallery is in front, or no longer
HUB_EVENT Event<bool> onQuickStartShown;   // the card of the picture that was left stands in the gallery
HUB_EVENT Event<> onFeaturePlacesChanged;  // entrances, cards and banners are asked anew
HUB_EVENT Event<bool> onShareAndSaveViewOpenOrClose;
HUB_EVENT Event<Panel_FinishView*> OnFinishViewExit;
HUB_EVENT Event<> OnBucketGuideBeforeShow;
HUB_EVENT Event<bool> OnBucketGuide;
HUB_EVENT Event<> OnPaintViewHide;
HUB_EVENT Event<> ChristmasSignDataChange;

}  // namespace UIBridge

}  // namespace vessa
