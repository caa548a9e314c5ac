#pragma once

#include <map>

#include "framework/events/Hub.h"

namespace vessa {

struct TemData_ActivityInfo;
struct TempData_BannerConfig;
struct TempData_BulletinInfo;
struct TempData_DailyPicture;
struct TempData_EventConfig;
struct TempData_FacebookPicConfig;
struct TempData_FeatureConfig;
struct TempData_FlipCardInfo;
struct TempData_GalleryFirstList;
struct TempData_GalleryPicture;
struct TempData_LanguageConfig;
struct TempData_RewardInfoConfig;
struct TempData_SelectSetConfig;
enum class SystemLanguage : std::int32_t;

enum class LoadType : std::int32_t { Add, RefreshAll };
enum class MultiPicFromType : std::int32_t {
  Editor = 1,
  SyncPic,
  Pet,
  GotoPic,
  Sign,
  ChristmasSign,
  RecomHot
};
enum class RecommendDataType : std::int32_t { ai, tag };

// The server's texts for one language.
struct FinishLoadLanguageConfigArgs {
  SystemLanguage languageKey{};
  std::shared_ptr<TempData_LanguageConfig> config;
};
// The server's banners, which are shown above the gallery's pictures.
struct FinishLoadBannerConfigArgs {
  std::vector<TempData_BannerConfig> tempBannerList;
};
// The card events with all their pictures. Raised by FlipCardActivityProxy before it stores them.
struct FinishLoadFlipCardRequestArgs {
  std::vector<TempData_FlipCardInfo> flipCardConfigList;
};
// The server's list of news.
struct FinishLoadEventConfigArgs {
  LoadType loadType{};
  std::vector<TempData_EventConfig> tempEventList;
};
// The pictures and rewards of a link that the player has opened.
struct FinishLoadFacebookPicConfigArgs {
  std::shared_ptr<TempData_FacebookPicConfig> config;
};
// The server's switches for this player, by name.
struct FinishLoadGroupConfigArgs {
  std::map<std::string, std::string> globalConfig;
};
// A page of a gallery class's list of pictures. picClassId is -1 for tomorrow's pictures, which
// PreloadPictureManager requests.
struct FinishLoadNetPictureDataListArgs {
  LoadType loadType{};
  bool isEnd = false;
  int picClassId = 0;
  std::vector<TempData_GalleryPicture> picList;
};
// A page of daily pictures. The events are raised even after a failure, then without pictures.
struct FinishLoadDailyPictureListArgs {
  bool isEnd = false;
  LoadType loadType{};
  std::vector<TempData_DailyPicture> picList;
};
// Pictures that were requested by name. A long answer raises onFinishLoadPictureConfig once for each part,
// and then onAfterFinishLoadPictureConfig with all pictures.
struct FinishLoadPictureConfigArgs {
  MultiPicFromType fromType{};
  std::vector<TempData_GalleryPicture> picList;
};
// A page of the list of collections and stories.
struct FinishLoadFeatureConfigArgs {
  bool isEnd = false;
  LoadType loadType{};
  std::vector<TempData_FeatureConfig> featureList;
};
// A single collection or story, requested by its ID.
struct FinishLoadTargetFeatureConfigArgs {
  std::shared_ptr<TempData_FeatureConfig> featureConfig;
};
// The reward of a link, after the server has recorded that the player takes it. FacebookEventDataProxy then
// pays it.
struct FinishConfirmRewardArgs {
  std::string eventId;
  std::shared_ptr<TempData_RewardInfoConfig> rewardInfoConfig;
};
struct FinishLoadGalleryFirstListArgs {
  std::string allClassIds;
  std::string allClassMap;
  std::vector<TempData_GalleryFirstList> allClassPicInfo;
};
// Pictures that the server recommends to somebody who paints the picture "picName".
struct FinishLoadRecommendPictureArgs {
  std::string picName;
  RecommendDataType recommendDataType{};
  std::vector<TempData_GalleryPicture> picList;
  std::vector<TempData_GalleryPicture> mysteryPicList;
};
// Pictures that the server recommends to this player. valid_picList contains up to 18 that he hasn't painted
// yet.
struct FinishLoadPersonalRecommendDataArgs {
  std::vector<TempData_GalleryPicture> picList;
  std::vector<TempData_GalleryPicture> valid_picList;
};
// A page of the list of picture sets.
struct FinishLoadSelectSetConfigArgs {
  bool isEnd = false;
  LoadType loadType{};
  std::vector<TempData_SelectSetConfig> setList;
};
// A single picture set, requested by its ID.
struct FinishLoadTargetSelectSetConfigArgs {
  std::shared_ptr<TempData_SelectSetConfig> setConfig;
};

// Not used by the game.
struct FinishLoadActivityConfigArgs {
  std::vector<TemData_ActivityInfo> activityList;
};
// The server's bulletins. Passed to the callback of the request; there is no event.
struct FinishLoadBulletinConfigArgs {
  std::vector<TempData_BulletinInfo> bulletinList;
};

namespace GameResponse::NetLoad {

HUB_EVENT Event<FinishLoadLanguageConfigArgs> onFinishLoadLanguageConfig;
HUB_EVENT Event<FinishLoadLanguageConfigArgs> onAfterFinishLoadLanguageConfig;
HUB_EVENT Event<FinishLoadBannerConfigArgs> onFinishLoadBannerConfig;
HUB_EVENT Event<FinishLoadFlipCardRequestArgs> onFinishLoadFlipCardRequest;
HUB_EVENT Event<FinishLoadBannerConfigArgs> onAfterFinishLoadBannerConfig;
HUB_EVENT Event<FinishLoadEventConfigArgs> onFinishLoadEventConfig;
HUB_EVENT Event<FinishLoadEventConfigArgs> onAfterFinishLoadEventConfig;
HUB_EVENT Event<FinishLoadFacebookPicConfigArgs> onFinishLoadFacebookPicConfig;
HUB_EVENT Event<FinishLoadFacebookPicConfigArgs> onAfterFinishLoadFacebookPicConfig;
HUB_EVENT Event<FinishLoadGroupConfigArgs> onFinishLoadGroupConfig;
HUB_EVENT Event<FinishLoadGroupConfigArgs> onAfterFinishLoadGroupConfig;
HUB_EVENT Event<FinishLoadNetPictureDataListArgs> onFinishLoadNetPictureDataList;
HUB_EVENT Event<FinishLoadNetPictureDataListArgs> onAfterFinishLoadNetPictureDataList;
HUB_EVENT Event<FinishLoadDailyPictureListArgs> onFinishLoadDailyPictureList;
HUB_EVENT Event<FinishLoadDailyPictureListArgs> onAfterFinishLoadDailyPictureList;
HUB_EVENT Event<FinishLoadPictureConfigArgs> onFinishLoadPictureConfig;
HUB_EVENT Event<FinishLoadPictureConfigArgs> onAfterFinishLoadPictureConfig;
HUB_EVENT Event<FinishLoadFeatureConfigArgs> onFinishLoadFeatureConfig;
HUB_EVENT Event<FinishLoadFeatureConfigArgs> onAfterFinishLoadFeatureConfig;
HUB_EVENT Event<FinishLoadTargetFeatureConfigArgs> onFinishLoadTargetFeatureConfig;
HUB_EVENT Event<FinishLoadTargetFeatureConfigArgs> onAfterFinishLoadTargetFeatureConfig;
HUB_EVENT Event<FinishConfirmRewardArgs> onFinishConfirmReward;
HUB_EVENT Event<FinishConfirmRewardArgs> onAfterFinishConfirmReward;
HUB_EVENT Event<FinishLoadGalleryFirstListArgs> onFinishLoadGalleryFirstList;
HUB_EVENT Event<FinishLoadGalleryFirstListArgs> onAfterFinishLoadGalleryFirstList;
HUB_EVENT Event<FinishLoadRecommendPictureArgs> onFinishLoadRecommendPicture;
HUB_EVENT Event<FinishLoadRecommendPictureArgs> onAfterFinishLoadRecommendPicture;
HUB_EVENT Event<FinishLoadPersonalRecommendDataArgs> onFinishLoadPersonalRecommendData;
HUB_EVENT Event<FinishLoadPersonalRecommendDataArgs> onAfterFinishLoadPersonalRecommendData;
HUB_EVENT Event<FinishLoadSelectSetConfigArgs> onFinishLoadSelectSetConfig;
HUB_EVENT Event<FinishLoadSelectSetConfigArgs> onAfterFinishLoadSelectSetConfig;
HUB_EVENT Event<FinishLoadTargetSelectSetConfigArgs> onFinishLoadTargetSelectSetConfig;
HUB_EVENT Event<FinishLoadTargetSelectSetConfigArgs> onAfterFinishLoadTargetSelectSetConfig;

}  // namespace GameResponse::NetLoad

}  // namespace vessa
