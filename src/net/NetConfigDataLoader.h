#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/net/HttpRequest.h"
#include "framework/Opener.h"
#include "framework/events/NetLoad.h"
#include "net/NetLoadTypes.h"

namespace vessa {

struct NetCommonConfigTotalData;
struct RequestFAQConfigData;
struct TempData_AdStragetyConfig;
struct TempData_CommentConfig;
struct TempData_CounterReport;
struct TempData_CounterSum;
struct TempData_GalleryRecomHotConfig;
struct TempData_UserInstallCampaignInfo;

// A page of a gallery class.
struct GalleryRequestInfo {
  int picClassId = 0;
  LoadType loadType{};
  bool isHideFinishPic = false;
  DateTime startDate;  // the newest day of the page
};

enum class CounterReportType : std::int32_t { activity_common };
REFLECT_ENUM(CounterReportType, activity_common)

// The methods of the API server. Each request is answered once, in a later frame, unless its owner is gone by
// then. Where a method has events on the hub GameResponse::NetLoad, they are raised around the answer, also
// without the owner.
namespace NetConfigDataLoader {

using Answer = std::function<void(NetLoadResponseType result)>;
template <class T>
using DataAnswer = std::function<void(NetLoadResponseType result, const T* data)>;  // null: it failed
using Owner = Ref<const Tracked>;

// Pictures and collections

void RequestGalleryPictureList(Owner owner, const GalleryRequestInfo& info,
                               DataAnswer<FinishLoadNetPictureDataListArgs> onFinish);
void RequestDailyPictureList(Owner owner, DateTime newest, DateTime oldest, LoadType loadType,
                             DataAnswer<FinishLoadDailyPictureListArgs> onFinish);
void RequestMultiPictureConfig(Owner owner, const std::vector<std::string>& picNames,
                               MultiPicFromType fromType, DataAnswer<FinishLoadPictureConfigArgs> onFinish);
void RequestFeatureConfig(Owner owner, int offset, LoadType loadType, Answer onFinish);
void RequestTargetFeatureConfig(Owner owner, const std::string& featureId, Answer onFinish);
void RequestSelectSetConfig(Owner owner, int offset, LoadType loadType, Answer onFinish);
void RequestTargetSelectSetConfig(Owner owner, const std::string& id, Answer onFinish);

// Recommendations

void RequestGalleryRecomHotConfig(Owner owner, DataAnswer<TempData_GalleryRecomHotConfig> onFinish);
void RequestRecommendPictureList(Owner owner, const std::string& picName, RecommendDataType dataType,
                                 DataAnswer<FinishLoadRecommendPictureArgs> onFinish);
void RequestCustomRecommendData(Owner owner, const std::vector<std::string>& finishedPics,
                                DataAnswer<FinishLoadPersonalRecommendDataArgs> onFinish);

// Settings and texts

// The player's test group; -1 after a failure, which takes two seconds at most.
void RequestGroupId(Owner owner, std::function<void(NetLoadResponseType result, int groupId)> onFinish);
void RequestPlayerGroupConfig(Owner owner, Answer onFinish);  // the remote switches
// Texts that are newer than the version given; "-1" or forceDo: all.
void RequestLanguageConfig(Owner owner, SystemLanguage languageKey, const std::string& version, bool forceDo,
                           Answer onFinish);
void RequestCommentConfig(Owner owner, DataAnswer<TempData_CommentConfig> onFinish);
void RequestFAQConfig(Owner owner, DataAnswer<std::vector<RequestFAQConfigData>> onFinish);

// News, banners, links, activities, ads

void RequestEventConfig(Owner owner, LoadType loadType, Answer onFinish);
void RequestBannerConfig(Owner owner, Answer onFinish);
void RequestBulletinConfig(Owner owner, DataAnswer<FinishLoadBulletinConfigArgs> onFinish);
void RequestFacebookPicConfig(Owner owner, const std::string& eventId, Answer onFinish);
void SendRedeemingRewardConfirmMsg(Owner owner, const std::string& eventId,
                                   std::shared_ptr<TempData_RewardInfoConfig> rewardInfo, Answer onFinish);
void RequestFlipCardConfig(Owner owner, DataAnswer<FinishLoadFlipCardRequestArgs> onFinish);
// Null: there was no answer, or none that can be read.
void RequestSeasonConfig(Owner owner, std::function<void(const NetCommonConfigTotalData*)> onFinish);
void RequestCommonActivityConfig(Owner owner, const std::string& method,
                                 std::function<void(bool success, const std::string& json)> onFinish);
void CounterSum(Owner owner, CounterReportType type, const std::string& relatedId,
                DataAnswer<TempData_CounterSum> onFinish);
void CounterReport(Owner owner, CounterReportType type, const std::string& relatedId, int count,
                   DataAnswer<TempData_CounterReport> onFinish);
void RequestAdStrategyConfig(Owner owner, DataAnswer<TempData_AdStragetyConfig> onFinish);
void RequestUserInstallCampaign(Owner owner, DataAnswer<TempData_UserInstallCampaignInfo> onFinish);

// What higher folders add to the parameters.

inline constinit Opener<HttpRequest::Fields()> GetAttribution;  // the campaign that brought the player

}  // namespace NetConfigDataLoader

}  // namespace vessa
