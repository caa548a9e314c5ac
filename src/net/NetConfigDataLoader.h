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

// Describes a request for one page of a gallery class.
struct GalleryRequestInfo {
  int picClassId = 0;
  LoadType loadType{};
  bool isHideFinishPic = false;
  DateTime startDate;  // newest day of the page
};

enum class CounterReportType : std::int32_t { activity_common };
REFLECT_ENUM(CounterReportType, activity_common)

// Calls the methods of the API server. Each request is answered once, in a later frame, unless its owner is
// null or destroyed. After a success, some methods also raise events on the hub GameResponse::NetLoad, one
// before and one after the answer, even if the owner is gone.
namespace NetConfigDataLoader {

using Answer = std::function<void(NetLoadResponseType result)>;
template <class T>
// data is null after a failure
using DataAnswer = std::function<void(NetLoadResponseType result, const T* data)>;
using Owner = Ref<const Tracked>;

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

void RequestGalleryRecomHotConfig(Owner owner, DataAnswer<TempData_GalleryRecomHotConfig> onFinish);
void RequestRecommendPictureList(Owner owner, const std::string& picName, RecommendDataType dataType,
                                 DataAnswer<FinishLoadRecommendPictureArgs> onFinish);
void RequestCustomRecommendData(Owner owner, const std::vector<std::string>& finishedPics,
                                DataAnswer<FinishLoadPersonalRecommendDataArgs> onFinish);

// Requests the id of the player's test group. It is -1 after a failure. The timeout is 2 seconds.
void RequestGroupId(Owner owner, std::function<void(NetLoadResponseType result, int groupId)> onFinish);
// Requests the server's switches for this player.
void RequestPlayerGroupConfig(Owner owner, Answer onFinish);
// Requests the game's texts. The server only sends them if its version differs from "version" or forceDo is
// true. "-1" means that the game has no texts of the server yet.
void RequestLanguageConfig(Owner owner, SystemLanguage languageKey, const std::string& version, bool forceDo,
                           Answer onFinish);
void RequestCommentConfig(Owner owner, DataAnswer<TempData_CommentConfig> onFinish);
void RequestFAQConfig(Owner owner, DataAnswer<std::vector<RequestFAQConfigData>> onFinish);

void RequestEventConfig(Owner owner, LoadType loadType, Answer onFinish);
void RequestBannerConfig(Owner owner, Answer onFinish);
void RequestBulletinConfig(Owner owner, DataAnswer<FinishLoadBulletinConfigArgs> onFinish);
void RequestFacebookPicConfig(Owner owner, const std::string& eventId, Answer onFinish);
void SendRedeemingRewardConfirmMsg(Owner owner, const std::string& eventId,
                                   std::shared_ptr<TempData_RewardInfoConfig> rewardInfo, Answer onFinish);
void RequestFlipCardConfig(Owner owner, DataAnswer<FinishLoadFlipCardRequestArgs> onFinish);
// onFinish gets null if there was no valid answer.
void RequestSeasonConfig(Owner owner, std::function<void(const NetCommonConfigTotalData*)> onFinish);
void RequestCommonActivityConfig(Owner owner, const std::string& method,
                                 std::function<void(bool success, const std::string& json)> onFinish);
void CounterSum(Owner owner, CounterReportType type, const std::string& relatedId,
                DataAnswer<TempData_CounterSum> onFinish);
void CounterReport(Owner owner, CounterReportType type, const std::string& relatedId, int count,
                   DataAnswer<TempData_CounterReport> onFinish);
void RequestAdStrategyConfig(Owner owner, DataAnswer<TempData_AdStragetyConfig> onFinish);
void RequestUserInstallCampaign(Owner owner, DataAnswer<TempData_UserInstallCampaignInfo> onFinish);

// Returns parameters about the ad campaign that brought the player. The analytics module provides this
// function.
inline constinit Opener<HttpRequest::Fields()> GetAttribution;

}  // namespace NetConfigDataLoader

}  // namespace vessa
