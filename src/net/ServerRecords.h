#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/ConditionHelper.h"
#include "data/PicData.h"
#include "engine/base/DateTime.h"
#include "net/NetFeatureConfig.h"

// Plain records with the contents of the server's documents. The data sets copy what they keep. Reflected
// members are read from JSON members with the same name; parsers fill the others.
namespace vessa {

// What the records of all pictures have in common.
struct TempData_BasePicture {
  int picType = 0;
  std::string picName;
  std::string picClass;
  DateTime picUnlockDate;
  AssetInfo picColorImg;
  AssetInfo picFrameImg;
  AssetInfo picNpic;
  AssetInfo picThumbnail;
  AssetInfo picColorfulThumbnail;
  AssetInfo picWallpaperThumbnail;
  AssetInfo picColorfulWallpaperThumbnail;
  AssetInfo picFaLine;
  AssetInfo picFaColor;
  AssetInfo picAb;
  std::string featureId;
  std::string featureBadgePic;  // name of the badge image, without folders and extension
  std::string featureBadgePath;
  std::string featureBadgeMd5;
  int featureType = 0;
  std::string featureStoryDescBrief;
  std::string featureStoryDesc;
  std::string featurePicName;
  std::string picTags;
};

// A picture of the gallery, a collection, a set, an event or the recommendations, or one that was requested
// by name.
struct TempData_GalleryPicture : TempData_BasePicture {
  DateTime picExpireDate;
  DateTime picVipUnlockDate;  // for pictures in a collection: first day on which the picture can be painted
  std::string picUnlockType;
  std::string picUnlockNumber;
  std::string picJigsawId;
  int picOrder = 0;
  std::string grayScale;
  int picExtraType = 0;
  int picCornerMask = 0;
};
// The picture of a day.
struct TempData_DailyPicture : TempData_BasePicture {
  // Whether the day can have a daily picture. The first one appeared in 2020. Some servers send the first day
  // of the calendar for "no date".
  static bool CanBeOf(DateTime day) { return day.Year() >= 2020; }
};
struct TempData_FeaturePicture : TempData_GalleryPicture {};
struct TempData_FacebookPicture : TempData_BasePicture {};

// A page of a gallery class.
struct TempData_GalleryPicList {
  bool isEnd = false;
  int picLength = 0;
  std::vector<TempData_GalleryPicture> picList;
};
struct TempData_GalleryFirstList : TempData_GalleryPicList {
  std::string picClass;
  std::string countryCode;
};
// A page of daily pictures.
struct TempData_DailyPicList {
  bool isEnd = false;
  int picLength = 0;
  std::vector<TempData_DailyPicture> picList;
};
// Pictures that the server recommends to this player.
struct TempData_PicList {
  int picLength = 0;
  std::vector<TempData_GalleryPicture> picList;
};

// A collection or story with its pictures and the rewards for painting all of them.
struct TempData_FeatureConfig {
  std::string featureId;
  int featureType = 0;
  int showPicRow = 0;
  FeatureThemeType type{};
  int featureLength = 0;
  std::string titleKey;
  std::string descKey;
  int rowOrder = 0;
  std::string listPicPath;
  std::string listPicMd5;
  float listPicHeight = 0;
  std::string detailPicPath;
  std::string detailPicMd5;
  int isShowProcess = 0;
  std::string outerLink;
  DateTime unlockDate;
  DateTime expireDate;
  std::string authorHeadPicPath;
  std::string authorHeadPicMd5;
  std::string authorName;
  std::string badgePicPath;
  std::string badgePicMd5;
  std::string rewardPicName;  // the last picture among the rewards
  // listPic, detailPic, authorPic and badgePic are the file names in the paths above, without extension.
  std::string listPic;
  std::string detailPic;
  std::string authorPic;
  std::string badgePic;
  std::vector<TempData_FeaturePicture> pics;
  std::string groupInfo;
  std::vector<FeatureReward> featureRewards;
};
REFLECT(TempData_FeatureConfig, featureId, featureType, showPicRow, featureLength, titleKey, descKey,
        rowOrder, listPicPath, listPicMd5, listPicHeight, detailPicPath, detailPicMd5, isShowProcess,
        outerLink, authorHeadPicPath, authorHeadPicMd5, authorName, badgePicPath, badgePicMd5, groupInfo)
// A page of the list of collections and stories.
struct TempData_FeatureConfigList {
  bool isEnd = false;
  int featureLength = 0;
  std::vector<TempData_FeatureConfig> featureList;
};
// A single collection or story, requested by its ID.
struct TempData_TargetFeatureConfig {
  TempData_FeatureConfig featureConfig;
  int offset = 0;
};

// A curated set of pictures.
struct TempData_SelectSetConfig {
  std::string id;
  int isFeature = 0;
  std::string titleKey;
  std::string descKey;
  std::string listPicPath;
  std::string listPicMd5;
  std::string detailPicPath;
  std::string detailPicMd5;
  DateTime unlockDate;
  DateTime newStartDate;
  DateTime newEndDate;
  // listPic and detailPic are the file names in the paths above, without extension.
  std::string listPic;
  std::string detailPic;
  std::vector<TempData_GalleryPicture> pics;
};
REFLECT(TempData_SelectSetConfig, id, isFeature, titleKey, descKey, listPicPath, listPicMd5, detailPicPath,
        detailPicMd5)
// A page of the list of picture sets.
struct TempData_SelectSetConfigList {
  bool isEnd = false;
  std::vector<TempData_SelectSetConfig> setList;
};
// A single picture set, requested by its ID.
struct TempData_TargetSelectSetConfig {
  TempData_SelectSetConfig setConfig;
};

// An item of the news list.
struct TempData_EventConfig {
  int newsId = 0;
  std::string picId;
  std::string filePath;
  std::string fileMd5;
  std::string title;
  std::string desc;
  std::string buttonText;
  std::string deepLink;
};
REFLECT(TempData_EventConfig, newsId, picId, filePath, fileMd5, title, desc, buttonText, deepLink)
struct TempData_EventConfigList {
  std::vector<TempData_EventConfig> list;
};

// A slide of the gallery's banner strip.
struct TempData_BannerConfig {
  int id = 0;
  std::string action;
  std::string bannerType;
  std::string titleKey;
  std::string descKey;
  std::string picId;
  std::string picUrl;
  std::string picMd5;
  std::string buttonKey;
  std::string buttonColor;
};
REFLECT(TempData_BannerConfig, id, action, bannerType, titleKey, descKey, picId, picUrl, picMd5, buttonKey,
        buttonColor)
struct TempData_BannerConfigList {
  std::vector<TempData_BannerConfig> list;
};

// Pictures that the server recommends to somebody who paints a certain picture. No screen shows those in
// mysteryPicList.
struct TempData_RecommendConfig {
  int picLength = 0;
  std::vector<TempData_GalleryPicture> picList;
  int mysteryPicLength = 0;
  std::vector<TempData_GalleryPicture> mysteryPicList;
};

// Rules for choosing the hot pictures of the day, see NetGalleryRecomHotDataProxy.
struct TempData_GalleryRecomHot_Param {
  float g = 0;
  float ts1 = 0;
  int maxCount = 0;
  int maxRVCount = 0;
  int minRVCount = 0;
  std::vector<int> rvPosition;
  int resetDaysCount = 4;
  std::vector<ConditionData> conditions;
};
// A candidate for the hot pictures of the day.
struct TempData_GalleryRecomHot_PicInfo {
  float score = 0;
  std::string picId;
  int unlockType = 0;
  std::vector<int> categoryIds;
};
// The candidates for the hot pictures of the day. Nothing is chosen if the rules (param) are missing.
struct TempData_GalleryRecomHotConfig {
  std::optional<TempData_GalleryRecomHot_Param> param;
  std::vector<TempData_GalleryRecomHot_PicInfo> picList;
};

// The server's switches, by name.
struct TempData_GroupConfig {
  std::map<std::string, std::string> globalConfig;
};
// Texts of one language, by their keys.
struct TempData_LanguageConfig {
  std::string version;
  std::map<std::string, std::string> dic;
};
// Whether the game may ask this player for a rating.
struct TempData_CommentConfig {
  bool flag = false;
};
REFLECT(TempData_CommentConfig, flag)

enum class RedeemingRewardType : std::int32_t { Unknown = 0, Hint = 2, Bucket, Token, Picture, Npk };
// A number of hints, buckets or other props that a link gives.
struct TempData_RewardInfo {
  RedeemingRewardType rewardType{};
  int rewardCount = 0;
};
// The rewards of a link, with keys of the translated texts that describe them.
struct TempData_RewardInfoConfig {
  int isPrivate = 0;
  std::string rewardTitleKey;
  std::string rewardDesKey;
  std::vector<TempData_RewardInfo> rewardList;
};
REFLECT(TempData_RewardInfoConfig, isPrivate, rewardTitleKey, rewardDesKey)
// Answer to a deep link: the pictures and the reward that the player gets for opening it.
struct TempData_FacebookPicConfig {
  std::string eventId;
  std::string eventTypeStr;  // in lower case
  std::string objectId;
  std::string showPicId;
  std::string showPicUrl;
  std::string showPicMd5;
  std::vector<TempData_FacebookPicture> picList;
  std::shared_ptr<TempData_RewardInfoConfig> rewardInfo;
};
REFLECT(TempData_FacebookPicConfig, eventId, objectId, showPicId, showPicUrl, showPicMd5)
struct TempData_ConfirmReward {
  int flag = 0;  // 1 if the server has recorded that the reward was given
};
REFLECT(TempData_ConfirmReward, flag)

// An image file of a bulletin.
struct buletImgAsset {
  std::string md5;
  std::string path;
};
REFLECT(buletImgAsset, md5, path)
// The images that a bulletin shows: its background and its main picture.
struct bulletAsset {
  buletImgAsset img_bg;
  buletImgAsset img_content;
};
// An item of the bulletin board.
struct TempData_BulletinInfo {
  int id = 0;
  std::string type;
  std::string action;
  std::string start;
  std::string end;
  std::string content;
  std::string trigger;
  bulletAsset assetUrl;
};
REFLECT(TempData_BulletinInfo, id, action, start, end, content, trigger)
struct TempData_BulletinConfig {
  int length = 0;
  std::vector<TempData_BulletinInfo> bulletins;
};

// An event with cards that the player turns over, and the pictures that he finds or wins there.
struct TempData_FlipCardInfo {
  int id = 0;
  std::string start;
  std::string end;
  std::string content;
  std::string trigger;
  std::vector<TempData_GalleryPicture> picList;
  std::vector<TempData_GalleryPicture> rewardList;
};
REFLECT(TempData_FlipCardInfo, id, start, end, content, trigger)
struct TempData_FlipCardConfig {
  std::vector<TempData_FlipCardInfo> flips;
};

// An entry of the help page.
struct RequestFAQConfigData {
  int index = 0;
  std::string key;
  std::string value;
  std::string images;
};
REFLECT(RequestFAQConfigData, index, key, value, images)

// Value of a counter to which all players contribute.
struct TempData_CounterSum {
  int cnt = 0;
};
REFLECT(TempData_CounterSum, cnt)
// Answer to a player's contribution to a shared counter.
struct TempData_CounterReport {
  int success = 0;
  int cnt = 0;
};
REFLECT(TempData_CounterReport, success, cnt)

// The number of a garden season and the packages that it needs.
struct NetCommonConfigContentData {
  int season_number = 0;
  std::string season_main_package;
  std::string season_common_package;
};
REFLECT(NetCommonConfigContentData, season_number, season_main_package, season_common_package)
// A season of the garden with its dates and the packages that it needs.
struct NetCommonConfigData {
  std::string start;
  std::string end;
  int id = 0;
  std::string type;
  std::string config_json;
  NetCommonConfigContentData content;
  std::string extra_info;
};
REFLECT(NetCommonConfigData, start, end, id, type, config_json, content, extra_info)
// The garden seasons that the server has announced.
struct NetCommonConfigTotalData {
  int length = 0;
  std::vector<NetCommonConfigData> list;
};
REFLECT(NetCommonConfigTotalData, length, list)

// Rules about ads for a group of players.
struct TempData_AdStragetyInfo {
  int id = 0;
  std::string userSelect;  // userSelect, adControl and extra contain JSON
  std::string adControl;
  std::string extra;
};
struct TempData_AdStragetyConfig {
  std::vector<TempData_AdStragetyInfo> configs;
};
// The ad campaign through which the player installed the game, for the usage reports.
struct TempData_UserInstallCampaignInfo {
  std::string distinctId;
  std::string installSource;
  std::string installCampaign;
  std::string installCreativeId;
  std::string installTimestamp;
};

}  // namespace vessa
