#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "framework/Ask.h"
#include "framework/SystemLanguage.h"
#include "framework/events/Data.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/ApiRequest.h"
#include "net/NetConfigDataJsonParser.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace api;
using namespace NetConfigDataJsonParser;

// Reads a record whose members have the same names as the JSON members.
template <class T>
static std::optional<T> Map(const JsonValue& data)
{
  return ParseHelper::ToObject<T>(ToJson(data));
}

// Returns the device's offset from UTC in whole hours.
static std::string GetTimeZone()
{
  return std::to_string(Clock::UtcOffset() / 3600);
}

void NetConfigDataLoader::RequestGroupId(Owner owner, std::function<void(NetLoadResponseType, int)> onFinish)
{
  NetDataCall call = WithoutRetry(AtOnce(Post("groupId", {{"cKey", Settings::Get("app-code")}})));
  call.timeout = NetLoadTimeoutInfo::FromStartTime(2);
  const auto read = [](const JsonValue& data) {
    const int groupId = GetKeyIntValue(data, "groupId", -1);
    return groupId == -1 ? std::nullopt : std::optional(groupId);
  };
  Send(call, read, [owner, onFinish](NetLoadResponseType result, const int* groupId) {
    if (owner)
      onFinish(result, groupId ? *groupId : -1);
  });
}

void NetConfigDataLoader::RequestPlayerGroupConfig(Owner owner, Answer onFinish)
{
  Send(Checked(Get("getGroupConfig", {{"language_key", ZephTools::GetEnumName(GetSystemLanguage())}})),
       Then(&ParseToGroupConfig,
            [](TempData_GroupConfig& config) {
              return FinishLoadGroupConfigArgs{std::move(config.globalConfig)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadGroupConfig,
                GameResponse::NetLoad::onAfterFinishLoadGroupConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestLanguageConfig(Owner owner, SystemLanguage languageKey,
                                                const std::string& version, bool forceDo, Answer onFinish)
{
  Send(Get("getLanguage", {{"language_key", ZephTools::GetEnumName(languageKey)},
                           {"language_version", version},
                           {"forece_get", ToFlag(forceDo)}}),
       Then(&ParseToLanaugeConfig,
            [languageKey](TempData_LanguageConfig& config) {
              return FinishLoadLanguageConfigArgs{
                  languageKey, std::make_shared<TempData_LanguageConfig>(std::move(config))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadLanguageConfig,
                GameResponse::NetLoad::onAfterFinishLoadLanguageConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestCommentConfig(Owner owner, DataAnswer<TempData_CommentConfig> onFinish)
{
  Send(AtOnce(Get("guideComment", {{"sdk_version", std::to_string(Ask(&SDKManager::GetOSIntVersion))},
                                   {"version_code", std::to_string(Ask(&SDKManager::GetAppVersionCode))}})),
       &ParseToCommentConfig, OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestFAQConfig(Owner owner,
                                           DataAnswer<std::vector<RequestFAQConfigData>> onFinish)
{
  using Entries = std::vector<RequestFAQConfigData>;
  NetDataCall call = Awaited(Post("faq", {{"language_key", ZephTools::GetEnumName(GetSystemLanguage())}}));
  call.asksTwice = false;
  const auto read = [](const JsonValue& data) -> std::optional<Entries> {
    if (data.IsList())
      return ReadList(data, &ParseMembers<RequestFAQConfigData>);
    Log::Error("RequestFAQConfig 转换数据失败 " + ToJson(data));
    return std::nullopt;
  };
  Send(call, read, [answer = OwnedBy(owner, onFinish)](NetLoadResponseType result, const Entries* entries) {
    answer(result, entries);
    if (entries)
      GameResponse::Data::NetLoad_FinishLoadFAQConfig_.Raise();
  });
}

void NetConfigDataLoader::RequestEventConfig(Owner owner, LoadType loadType, Answer onFinish)
{
  Send(Awaited(Checked(Get("getNewsConfig"))),
       Then(&ParseToEventConfigList,
            [loadType](TempData_EventConfigList& news) {
              return FinishLoadEventConfigArgs{loadType, std::move(news.list)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadEventConfig,
                GameResponse::NetLoad::onAfterFinishLoadEventConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestBannerConfig(Owner owner, Answer onFinish)
{
  Send(Checked(Get("getBannerConfig")),
       Then(&ParseToBannerConfigList,
            [](TempData_BannerConfigList& banners) {
              return FinishLoadBannerConfigArgs{std::move(banners.list)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadBannerConfig,
                GameResponse::NetLoad::onAfterFinishLoadBannerConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestBulletinConfig(Owner owner,
                                                DataAnswer<FinishLoadBulletinConfigArgs> onFinish)
{
  Send(AtOnce(Post("alert", {{"time_zone", GetTimeZone()}})),
       Then(&ParseToBulletinConfig,
            [](TempData_BulletinConfig& config) {
              return FinishLoadBulletinConfigArgs{std::move(config.bulletins)};
            }),
       OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestFacebookPicConfig(Owner owner, const std::string& eventId, Answer onFinish)
{
  Send(Awaited(AtOnce(Get("getDeeplinkPicConfig", {{"event_id", eventId}}))),
       Then(&ParseToFacebookPicConfig,
            [](TempData_FacebookPicConfig& config) {
              return FinishLoadFacebookPicConfigArgs{
                  std::make_shared<TempData_FacebookPicConfig>(std::move(config))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadFacebookPicConfig,
                GameResponse::NetLoad::onAfterFinishLoadFacebookPicConfig, owner, onFinish));
}

void NetConfigDataLoader::SendRedeemingRewardConfirmMsg(Owner owner, const std::string& eventId,
                                                        std::shared_ptr<TempData_RewardInfoConfig> rewardInfo,
                                                        Answer onFinish)
{
  const auto read = [eventId, rewardInfo](const JsonValue& data) {
    const auto reward = ParseToConfirmReward(data);
    const bool isNoted = reward && reward->flag == 1;
    return isNoted ? std::optional(FinishConfirmRewardArgs{eventId, rewardInfo}) : std::nullopt;
  };
  Send(Awaited(AtOnce(Get("recordDeeplinkReward", {{"event_id", eventId}}))), read,
       Announce(GameResponse::NetLoad::onFinishConfirmReward,
                GameResponse::NetLoad::onAfterFinishConfirmReward, owner, onFinish));
}

void NetConfigDataLoader::RequestFlipCardConfig(Owner owner,
                                                DataAnswer<FinishLoadFlipCardRequestArgs> onFinish)
{
  Send(AtOnce(Post("flip", {{"time_zone", GetTimeZone()}})),
       Then(&ParseToFlipCardConfig,
            [](TempData_FlipCardConfig& config) {
              return FinishLoadFlipCardRequestArgs{std::move(config.flips)};
            }),
       OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestSeasonConfig(Owner owner,
                                              std::function<void(const NetCommonConfigTotalData*)> onFinish)
{
  Send(AtOnce(Post("commonConfig", {{"type", "season"}})),
       [owner, onFinish](const NetDataLoadResponse& response) {
         const auto seasons = response.resultType == NetLoadResponseType::Success
                                  ? Map<NetCommonConfigTotalData>(*response.jsonData)
                                  : std::nullopt;
         if (owner)
           onFinish(seasons ? &*seasons : nullptr);
       });
}

void NetConfigDataLoader::RequestCommonActivityConfig(Owner owner, const std::string& method,
                                                      std::function<void(bool, const std::string&)> onFinish)
{
  Send(AtOnce(Post(method)), [owner, onFinish](const NetDataLoadResponse& response) {
    const bool success = response.resultType == NetLoadResponseType::Success;
    if (owner)
      onFinish(success, success ? ToJson(*response.jsonData) : "");
  });
}

void NetConfigDataLoader::CounterSum(Owner owner, CounterReportType type, const std::string& relatedId,
                                     DataAnswer<TempData_CounterSum> onFinish)
{
  Send(AtOnce(Post("counterSum", {{"type", ZephTools::GetEnumName(type)}, {"related_id", relatedId}})),
       &Map<TempData_CounterSum>, OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::CounterReport(Owner owner, CounterReportType type, const std::string& relatedId,
                                        int count, DataAnswer<TempData_CounterReport> onFinish)
{
  Send(Alone(AtOnce(Post("counterReport", {{"type", ZephTools::GetEnumName(type)},
                                           {"related_id", relatedId},
                                           {"cnt", std::to_string(count)}}))),
       &Map<TempData_CounterReport>, OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestAdStrategyConfig(Owner owner, DataAnswer<TempData_AdStragetyConfig> onFinish)
{
  Send(AtOnce(Post("adStrategy")), &ParseToAdStrategyConfig, OwnedBy(owner, onFinish));
}

void NetConfigDataLoader::RequestUserInstallCampaign(Owner owner,
                                                     DataAnswer<TempData_UserInstallCampaignInfo> onFinish)
{
  Send(AtOnce(Get("userCampaign")), &ParseToUserInstallCampaignInfo, OwnedBy(owner, onFinish));
}

}  // namespace vessa
