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
struct PropCountChangedInfo {
  PropCountChangedInfo(PropType type, int count_old, int count_new)
      : count_old(count_old), count_new(count_new), type(type)
  {
  }

  int count_old;
  int count_new;
  PropType type;
};
struct PropCountChangedArgs {
  std::vector<PropCountChangedInfo> changeList;
  PropChangedReason reason{};
};
struct ShowProxyChangedArgs {};
// Asks screens to update the counts they show. If no flag is set, all counts are updated.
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
struct PlayerFinishedPicDataDirtyArgs {
  enum class DirtyType : std::int32_t { FinishPic, DeletePic };

  std::string picNameID;
  bool isFinishedPic = false;
  DirtyType type{};
};
struct SyncPicFinishArgs {
  std::vector<PicSyncInfo> pics_uploaded;
  std::vector<PicSyncInfo> pics_downloaded;
};
struct MyPictureSyncFinishArgs {};
struct PicImageDamagedArgs {
  std::string picNameID;
};
struct PicDataRecoveredArgs {
  std::string picNameID;
};
struct RecordFinishPicArgs {
  std::string picNameID;
  int totalFinishCount = 0;
  bool isPure = false;
  bool isRepeat = false;
};
struct PlayerLoginArgs {
  LoginResultType resultType{};
  const PlayerLoginData* loginData = nullptr;
};
struct PlayerNetDataSyncDateChangedArgs {
  DateTime dateTime;
};
struct AddOrRemoveDislikePicArgs {
  bool isAdd = false;
  std::vector<std::string> picList;
};
struct PicClassListChangedArgs {
  bool isConfigChange = false;
};
struct NotificationSysSettingStatusChangeArgs {};
struct InnerVideoReadyDataChangedArgs {
  bool hasVideo = false;
};
struct FeatureRewardInfoChangedArgs {
  std::string featureId;
  FeatureRewardStatus oldStatus{};
  FeatureRewardStatus newStatus{};
};
struct FeatureConfigChangedArgs {};
struct AchievementRewardInfoChangedArgs {
  AchievementRewardType type{};
  int picClassId = 0;
  bool isGahter = false;
  bool isFresh = false;
};
struct DailyPicRewardStatusChangedArgs {};
struct NeedShowBulletinChangeArgs {};
struct FlipCardActivityStateChangedArgs {
  int preActivityId = 0;
  int curActivityId = 0;
};
struct FlipCardTokenChangedArgs {
  int activitiyId = 0;
  int oldCouunt = 0;
  int newCouunt = 0;
};
struct FlipCardTaskStatusChangedArgs {
  int activityId = 0;
};
struct EasterActivityDataChangedArgs {};
struct EasterActivityGiftChangedArgs {};
struct EasterActivityLevelChangedArgs {
  EasterActivityLevelStatus old_Status{};
  EasterActivityLevelStatus new_Status{};
  std::vector<int> ids;

  void AddID(int id) { ids.push_back(id); }
};
struct PetSystemStateChangedArgs {
  PetModuleState_Main state_main{};
  PetModuleState_Sub state_sub{};
};
struct CurrenPetStateChangedArgs {
  CurrenPetStateChangedReason reason{};
  std::vector<int> changeList;
};
struct SignDataChangedArgs {
  bool configChanged = false;
};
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
