#pragma once

#include "framework/events/Hub.h"

namespace vessa {

struct PicSyncInfo;
struct PlayerLoginData;
enum class AchievementRewardType : std::int32_t;
enum class CurrenPetStateChangedReason : std::int32_t;
enum class EasterActivityLevelStatus : std::int32_t;
enum class FeatureRewardStatus : std::int32_t;
enum class LoginResultType : std::int32_t;
enum class PetModuleState_Main : std::int32_t;
enum class PetModuleState_Sub : std::int32_t;
enum class PropChangedReason : std::int32_t;
enum class PropType : std::int32_t;

struct SaveGameDataCheckPointArgs {};
// The old and the new number of one kind of prop, such as hints or tokens.
struct PropCountChangedInfo {
  PropCountChangedInfo(PropType type, int count_old, int count_new)
      : count_old(count_old), count_new(count_new), type(type)
  {
  }

  int count_old;
  int count_new;
  PropType type;
};
// Raised by UserPropDataProxy when the player has gained or used hints, tokens or other props.
struct PropCountChangedArgs {
  std::vector<PropCountChangedInfo> changeList;
  PropChangedReason reason{};
};
struct ShowProxyChangedArgs {};
// Not raised by the game; screens update their counts on onShowProxyChanged instead.
struct SyncShowProxyArgs {
  bool onlyHint = false;
  bool onlyToken = false;
  bool onlyBucket = false;
};
struct CollectedEventPicsArgs {
  std::vector<std::string> picNameIDs;
};
struct PicFavouriteStatusChanged {
  std::string picNameID;
  bool isAdd = false;
};
// Raised when a picture is unlocked for good: by a video, a token, an event or the first painted area.
struct PicUnlockByWatchVideoArgs {
  std::string picNameID;
};
struct BannerDataRefreshedArgs {};
struct PicWatermarkRemovedArgs {
  std::string picNameID;
};
struct JigsawWatermarkRemovedArgs {
  std::string jigsawId;
};
// Raised when a painting was saved, deleted or begun anew, even if it isn't finished.
struct PlayerFinishedPicDataDirtyArgs {
  enum class DirtyType : std::int32_t { FinishPic, DeletePic };

  std::string picNameID;
  bool isFinishedPic = false;
  DirtyType type{};
};
// Raised after a comparison of the finished pictures on this device with those in the account, if either
// lacks some. pics_uploaded are added to the account, pics_downloaded to this device.
struct SyncPicFinishArgs {
  std::vector<PicSyncInfo> pics_uploaded;
  std::vector<PicSyncInfo> pics_downloaded;
};
struct MyPictureSyncFinishArgs {};
struct PicImageDamagedArgs {
  std::string picNameID;
};
// Raised when damaged or outdated thumbnails of a painting have been drawn again.
struct PicDataRecoveredArgs {
  std::string picNameID;
};
// Raised by PlayerDataProxy after it has recorded a finished picture. isRepeat is true if the player had
// already finished the picture before.
struct RecordFinishPicArgs {
  std::string picNameID;
  int totalFinishCount = 0;
  bool isPure = false;
  bool isRepeat = false;
};
// Raised when a login succeeds, fails or is cancelled, and at the start of the game if the player is still
// signed in. loginData is null unless the login has succeeded.
struct PlayerLoginArgs {
  LoginResultType resultType{};
  const PlayerLoginData* loginData = nullptr;
};
// Raised when this device has synced with the player's account. Contains the time of the last change to the
// account by any device.
struct PlayerNetDataSyncDateChangedArgs {
  DateTime dateTime;
};
// Raised when the player blocks pictures, which hides them from the lists, or unblocks them.
struct AddOrRemoveDislikePicArgs {
  bool isAdd = false;
  std::vector<std::string> picList;
};
// Raised when the classes of the gallery may have changed: by the server (isConfigChange) or because the
// player has sorted them.
struct PicClassListChangedArgs {
  bool isConfigChange = false;
};
struct NotificationSysSettingStatusChangeArgs {};
struct InnerVideoReadyDataChangedArgs {
  bool hasVideo = false;
};
// Raised when the player has finished a collection and when he takes the reward for it.
struct FeatureRewardInfoChangedArgs {
  std::string featureId;
  FeatureRewardStatus oldStatus{};
  FeatureRewardStatus newStatus{};
};
struct FeatureConfigChangedArgs {};
// Raised when the player reaches a tier of an achievement and when he takes the reward for it (isGahter).
// isFresh is false if the tier was only found while loading or syncing records; then no notice appears.
struct AchievementRewardInfoChangedArgs {
  AchievementRewardType type{};
  int picClassId = 0;
  bool isGahter = false;
  bool isFresh = false;
};
struct DailyPicRewardStatusChangedArgs {};
struct NeedShowBulletinChangeArgs {};
// Raised by each check whether card events end or begin. preActivityId is the event that has ended,
// curActivityId the event that has begun, and -1 means none.
struct FlipCardActivityStateChangedArgs {
  int preActivityId = 0;
  int curActivityId = 0;
};
// Raised when a task of the card event pays a token and when the player turns a card.
struct FlipCardTokenChangedArgs {
  int activitiyId = 0;
  int oldCouunt = 0;
  int newCouunt = 0;
};
// Raised when a task of the card event is completed, paid or renewed for a new day, and when the player turns
// a card.
struct FlipCardTaskStatusChangedArgs {
  int activityId = 0;
};
struct EasterActivityDataChangedArgs {};
struct EasterActivityGiftChangedArgs {};
// Raised when scenes of the Easter event, each with an egg to decorate, pass from one status to the next.
struct EasterActivityLevelChangedArgs {
  EasterActivityLevelStatus old_Status{};
  EasterActivityLevelStatus new_Status{};
  std::vector<int> ids;

  void AddID(int id) { ids.push_back(id); }
};
// Raised when the state of the pet changes (waiting, available, shown or hidden), and after each sync of the
// paintings.
struct PetSystemStateChangedArgs {
  PetModuleState_Main state_main{};
  PetModuleState_Sub state_sub{};
};
// Raised when the pet puts on clothes, when the lock of clothes changes (changeList contains their IDs), and
// after each sync of the paintings.
struct CurrenPetStateChangedArgs {
  CurrenPetStateChangedReason reason{};
  std::vector<int> changeList;
};
// Raised when the daily presents change: a new round has begun (configChanged), another present is due, or
// the player has taken one.
struct SignDataChangedArgs {
  bool configChanged = false;
};
// Raised when Valentine's week begins or ends, on each of its days, and when the player makes progress in it.
struct ValentineSignDataChangedArgs {
  bool configChanged = false;
};
struct FacebookPicListChangeArgs {};
struct SelectSetConfigChangedArgs {};

namespace GameResponse::Data {

HUB_EVENT Event<SaveGameDataCheckPointArgs> onSaveGameDataCheckPoint;
HUB_EVENT Event<PropCountChangedArgs> onPropCountChanged;
HUB_EVENT Event<ShowProxyChangedArgs> onShowProxyChanged;
HUB_EVENT Event<SyncShowProxyArgs> onSyncShowProxy;
HUB_EVENT Event<CollectedEventPicsArgs> onCollectedEventPics;
HUB_EVENT Event<PicFavouriteStatusChanged> onPicFavouriteStatusChanged;
HUB_EVENT Event<PicUnlockByWatchVideoArgs> onPicUnlockByWatchVideo;
HUB_EVENT Event<BannerDataRefreshedArgs> onBannerDataRefreshed;
HUB_EVENT Event<PicWatermarkRemovedArgs> onPicWatermarkRemoved;
HUB_EVENT Event<JigsawWatermarkRemovedArgs> onJigsawWatermarkRemoved;
HUB_EVENT Event<PlayerFinishedPicDataDirtyArgs> onPlayerFinishedPicDataDirty;
HUB_EVENT Event<SyncPicFinishArgs> onSyncPicFinish;
HUB_EVENT Event<MyPictureSyncFinishArgs> onMyPictureSyncFinish;
// The stored image of a painting by the player is damaged.
HUB_EVENT Event<PicImageDamagedArgs> onPicImageDamaged;
HUB_EVENT Event<PicDataRecoveredArgs> onPicDataRecovered;
HUB_EVENT Event<RecordFinishPicArgs> onRecordFinishPic;
HUB_EVENT Event<PlayerLoginArgs> onPlayerLogin;
HUB_EVENT Event<PlayerNetDataSyncDateChangedArgs> onPlayerNetDataSyncDateChanged;
HUB_EVENT Event<AddOrRemoveDislikePicArgs> onAddOrRemoveDislikePic;
HUB_EVENT Event<PicClassListChangedArgs> onPicClassListChanged;
HUB_EVENT Event<NotificationSysSettingStatusChangeArgs> onNotificationSysSettingStatusChanged;
HUB_EVENT Event<InnerVideoReadyDataChangedArgs> onInnerVideoReadyDataChanged;
HUB_EVENT Event<FeatureRewardInfoChangedArgs> onFeatureRewardInfoChanged;
HUB_EVENT Event<FeatureConfigChangedArgs> onFeatureConfigChanged;
HUB_EVENT Event<> onGalleryRecomHotPicChanged;
HUB_EVENT Event<AchievementRewardInfoChangedArgs> onAchievementRewardInfoChanged;
HUB_EVENT Event<DailyPicRewardStatusChangedArgs> onDailyPicRewardStatusChanged;
HUB_EVENT Event<NeedShowBulletinChangeArgs> onNeedShowBulletinChanged;
HUB_EVENT Event<FlipCardActivityStateChangedArgs> onFlipCardActivityStateChanged;
HUB_EVENT Event<FlipCardTokenChangedArgs> onFlipCardTokenChanged;
HUB_EVENT Event<FlipCardTaskStatusChangedArgs> onFlipCardTaskStatusChanged;
HUB_EVENT Event<> onFlipCardShowMainTagChanged;
HUB_EVENT Event<EasterActivityDataChangedArgs> onEasterActivityDataChanged;
HUB_EVENT Event<EasterActivityGiftChangedArgs> onEasterActivityGiftChanged;
HUB_EVENT Event<EasterActivityLevelChangedArgs> onEasterActivityLevelChanged;
HUB_EVENT Event<PetSystemStateChangedArgs> onPetSystemStateChanged;
HUB_EVENT Event<CurrenPetStateChangedArgs> onCurrenPetStateChanged;
HUB_EVENT Event<> onRequestCheckUnlockState;
HUB_EVENT Event<SignDataChangedArgs> onSignDataChanged;
HUB_EVENT Event<ValentineSignDataChangedArgs> onValentineSignDataChanged;
HUB_EVENT Event<FacebookPicListChangeArgs> onFacebookPicListChanged;
HUB_EVENT Event<SelectSetConfigChangedArgs> onSelectSetConfigChanged;
HUB_EVENT Event<> NetLoad_FinishLoadFAQConfig_;
HUB_EVENT Event<bool> OnChristmasSignSwitchChanged;
HUB_EVENT Event<> OnChristmasSignRecordDataChanged;
HUB_EVENT Event<> OnChristmasAllFinishedRewardGot;
HUB_EVENT Event<> OnChristmasDetermineEnd;
HUB_EVENT Event<> OnChristmasSignCoolDownChanged;
HUB_EVENT Event<> CheckGalleryRedPoint;
HUB_EVENT Event<> OnSeasonStateChange;
HUB_EVENT Event<> OnSeasonResReady;
HUB_EVENT Event<> OnSeasonFlowerDataChange;
HUB_EVENT Event<> OnSeasonFlowerSwitch;
HUB_EVENT Event<> UpdateNpkCount;
HUB_EVENT Event<> OnSeasonEnterTomorrow;
HUB_EVENT Event<> OnSeasonInnerRedDotChange;

}  // namespace GameResponse::Data

}  // namespace vessa
