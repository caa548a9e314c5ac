#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class UISkinType : std::int32_t;

struct DataInitStartArgs {};
struct DataInitFinishArgs {};
struct DataReLoadStartArgs {};
struct DataReLoadFinishArgs {};
struct NetDataInitStartArgs {};
struct NetDataInitFinishArgs {};
struct DataLoadInBackgroundSingleFinishArgs {
  bool isSuccess = false;
};
struct FBEventDataLoadFinishArgs {};
struct RefreshNetGlobalConfigArgs {};
struct BackToGameAndNeedShowAdPopViewArgs {
  std::string currentPaintPicNameID;
};
// Raised by PopRewardChecker when the player seems to be stuck. The painting screen then offers hints for a
// video.
struct TriggerPopRewardArgs {
  enum class Status : std::int32_t { Open, Refresh, Close };

  int count = 0;
  float duration = 0;
  Status status{};
  // not used by the game
  std::function<void()> confirmHandler;
};
struct UpdateNetTimeArgs {};
struct PreEnterTomorrowArgs {};
// Raised when a new day begins while the game is running.
struct EnterTomorrowArgs {
  DateTime nowTime;
};
struct ReceiveFacebookLinkEventArgs {};
// Raised when the player shares a picture or its video, even if the sharing then fails.
struct SharePictureArgs {
  std::string picName;
  bool isVideo = false;
};
// Raised when a reward video has ended (success: it counts as watched), and when an interstitial ad was
// requested (success: the phone accepts the request).
struct WatchAdFinishArgs {
  enum class AdType : std::int32_t { rewardVideo, interstitialAD };

  AdType adType{};
  bool suceess = false;
};
// Raised when the game switches between light and dark mode.
struct UISkinChangedArgs {
  UISkinType oldSkinType{};
  UISkinType newSkinType{};
};
struct NetActivityDataChangedArgs {};
// Raised when the list on the current page of the gallery is scrolled.
struct GalleryPictureScrollValueChangedArgs {
  Vec2 lastScrollPos;
  Vec2 curScrollPos;
};

// Kinds of ads. InnerVideoAd is one of the game's own videos, which can replace a video ad of the phone.
enum class UICustomAdType : std::int32_t { none, VideoAd, adInterstitialAd, InnerVideoAd, Banner };

namespace GameResponse::Common {

HUB_EVENT Event<DataInitStartArgs> onDataInitStart;
HUB_EVENT Event<DataInitFinishArgs> onDataInitFinish;
HUB_EVENT Event<DataReLoadStartArgs> onDataReLoadStart;
HUB_EVENT Event<DataReLoadFinishArgs> onDataReLoadFinish;
HUB_EVENT Event<NetDataInitStartArgs> onNetDataInitStart;
HUB_EVENT Event<NetDataInitFinishArgs> onNetDataInitFinish;
HUB_EVENT Event<DataLoadInBackgroundSingleFinishArgs> onDataLoadInBackgroundSingleFinish;
HUB_EVENT Event<FBEventDataLoadFinishArgs> onFBEventDataLoadFinish;
HUB_EVENT Event<RefreshNetGlobalConfigArgs> onRefreshNetGlobalConfig;
HUB_EVENT Event<BackToGameAndNeedShowAdPopViewArgs> onBackToGameAndNeedShowAdPopView;
HUB_EVENT Event<> onSecondTick;
HUB_EVENT Event<TriggerPopRewardArgs> onTriggerPopReward;
HUB_EVENT Event<UpdateNetTimeArgs> onUpdateNetTime;
HUB_EVENT Event<UpdateNetTimeArgs> onAfterUpdateNetTime;
HUB_EVENT Event<PreEnterTomorrowArgs> onPreEnterTomorrow;
HUB_EVENT Event<EnterTomorrowArgs> onEnterTomorrow;
HUB_EVENT Event<EnterTomorrowArgs> onAfterEnterTomorrow;
HUB_EVENT Event<ReceiveFacebookLinkEventArgs> onReceiveFacebookLinkEvent;
HUB_EVENT Event<SharePictureArgs> onSharePicture;
HUB_EVENT Event<WatchAdFinishArgs> onWatchAdFinish;
HUB_EVENT Event<bool, UICustomAdType> onAdReadyChanged;
HUB_EVENT Event<UISkinChangedArgs> onUISkinChanged;
HUB_EVENT Event<NetActivityDataChangedArgs> onNetActivityDataChanged;
HUB_EVENT Event<GalleryPictureScrollValueChangedArgs> onGalleryScrollValueChanged;
HUB_EVENT Event<> onNetAdStrategyChanged;
HUB_EVENT Event<> RequestDetermineTime;

}  // namespace GameResponse::Common

}  // namespace vessa
