/*
 * Describes the calls to the API server and turns their answers into typed records for the callers
 * and the event hub. A method builds a call with Get or Post, adjusts its flags with small
 * wrappers and passes it to Send, usually with a parser and a listener. Send adds the common
 * parameters and gives the call to NetDataLoader in the name of one shared client. On the way back
 * Then turns the parser's record into a payload, and Tell or Announce check the owner before
 * calling the caller. Payloads are passed by pointer and live only during these callbacks.
 */
#include "net/NetConfigDataLoader.h"

#include "config/Texts.h"
#include "data/GlobalData.h"
#include "engine/Clock.h"
#include "engine/Codec.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "framework/AppConst.h"
#include "framework/ParseHelper.h"
#include "framework/SystemLanguage.h"
#include "framework/ZephTools.h"
#include "framework/events/Data.h"
#include "net/CommonParams.h"
#include "net/NetConfigDataJsonParser.h"
#include "net/NetDataLoader.h"
#include "sdk/SDKManager.h"

namespace vessa {

namespace {

using namespace NetConfigDataJsonParser;
using Owner = Ref<const Tracked>;
using Params = HttpRequest::Fields;
using Answer = NetConfigDataLoader::Answer;
template <class T>
using DataAnswer = NetConfigDataLoader::DataAnswer<T>;

// Requests go on when their callers are gone: what they bring is for everybody.
struct Client : Tracked {
  // The last number that Alone has given out. It is raised before use, so the first call marked
  // this way gets "1".
  int lastId = 0;
};
// Send gives this object to the loader in place of the caller's owner. The caller's owner is only
// looked at when the answer is delivered.
PerRun<Client> client;

// How the methods are called.

NetDataCall Get(const char* method, Params params = {})
{
  // asksTwice starts as true for Get and Post alike. AtOnce clears it, and so do single methods
  // that want the normal priority but not this flag.
  return {.method = method, .params = std::move(params), .asksTwice = true};
}

NetDataCall Post(const char* method, Params params = {})
{
  return {.method = method, .params = std::move(params), .isPost = true, .asksTwice = true};
}

// Those that somebody waits for.
NetDataCall AtOnce(NetDataCall call)
{
  // The wrappers take the call by value, change their own fields and return it, so they can be
  // nested. No two of them write the same field, so their order makes no difference.
  call.priority = LoadPriority::Immediate2;
  call.asksTwice = false;
  return call;
}

// Those that never have nothing to say.
NetDataCall Checked(NetDataCall call)
{
  call.isNeedCheck = true;
  return call;
}

NetDataCall WithoutRetry(NetDataCall call)
{
  // This forbids the retry in every case. The gallery and daily lists set canRetry themselves,
  // because there it depends on the load type.
  call.canRetry = false;
  return call;
}

// Two posts of a frame are two, even if they say the same.
NetDataCall Alone(NetDataCall call)
{
  // Calls with the same method and parameters still differ in verifyId, which is what keeps them
  // apart.
  call.verifyId = std::to_string(++client->lastId);
  return call;
}

std::string ToFlag(bool flag)
{
  return flag ? "1" : "0";
}

// The time of day is dropped. Month and day keep their leading zeros, so the ninth of March ends
// in "0309".
std::string ToDay(DateTime date)
{
  return date.ToString("yyyyMMdd");
}

void Send(NetDataCall call, std::function<void(const NetDataLoadResponse&)> onFinish)
{
  // The common parameters come first and those of the call follow. The list is only appended to,
  // so a name that occurs in both stays in it twice.
  Params params = MakeCommonParams();
  params.insert(params.end(), call.params.begin(), call.params.end());
  call.params = std::move(params);
  // The call is moved away here, so its parameters must be complete before this line.
  NetDataLoader::LoadNetConfigData(&*client, std::move(call), std::move(onFinish));
}

// The parser's record, or null and the reason.
template <class Parser, class Done>
void Send(NetDataCall call, Parser parse, Done done)
{
  Send(std::move(call), [parse, done](const NetDataLoadResponse& response) {
    // A failed load keeps its own result type and never reaches the parser, so listeners can tell
    // it from an answer that could not be read, which becomes GameDataError below.
    if (response.resultType != NetLoadResponseType::Success) {
      done(response.resultType, nullptr);
      return;
    }
    // The record belongs to this callback. The pointer that done receives is valid until done
    // returns, so a listener that needs the data later has to copy it.
    const auto record = parse(response.jsonData);
    done(record ? NetLoadResponseType::Success : NetLoadResponseType::GameDataError,
         record ? &*record : nullptr);
  });
}

// Ties an answer to its owner. The owner is tested when the answer arrives, not when the request
// is sent, so an owner destroyed in between is simply not called. An empty onFinish is accepted
// too.
template <class T>
auto Tell(Owner owner, DataAnswer<T> onFinish)
{
  return
      [owner = std::move(owner), onFinish = std::move(onFinish)](NetLoadResponseType result, const T* data) {
        if (owner && onFinish)
          onFinish(result, data);
      };
}

// An error of a listener must not keep the answer from the caller.
template <class Args>
void Raise(const Event<Args>& event, const Args& args)
{
  Log::Guard("What the server has sent was not taken", [&] { event.Raise(args); });
}

// Fixes the order of a success: first the event, then the caller's answer, then the after event.
// The events are captured by reference and must outlive the request. onFinish is called without a
// test, so it has to be a callable that does its own checks, as the results of Tell and of the
// overload below do.
template <class Args>
auto Announce(const Event<Args>& event, const Event<Args>& afterEvent, DataAnswer<Args> onFinish)
{
  return [&event, &afterEvent, onFinish = std::move(onFinish)](NetLoadResponseType result, const Args* args) {
    // args is null after a failure. Then neither event is raised and only the caller learns of it.
    if (args)
      Raise(event, *args);
    onFinish(result, args);
    if (args)
      Raise(afterEvent, *args);
  };
}

// For callers that want the result but not the record. The owner guards only the inner callback,
// so the events are still raised when it is gone. Args is named explicitly in the call because it
// cannot be deduced from a lambda.
template <class Args>
auto Announce(const Event<Args>& event, const Event<Args>& afterEvent, Owner owner, Answer onFinish)
{
  return Announce<Args>(
      event, afterEvent,
      [owner = std::move(owner), onFinish = std::move(onFinish)](NetLoadResponseType result, const Args*) {
        if (owner && onFinish)
          onFinish(result);
      });
}

// A parser whose record becomes the payload of an event.
template <class Parser, class Make>
auto Then(Parser parse, Make make)
{
  return [parse, make](const JsonValue& data) {
    // The record is not const, since make moves its lists out of it. The decltype below is not
    // evaluated, so an empty record is not read there. make itself runs only for a filled record,
    // and an empty one is passed on as nullopt, which Send reports as GameDataError.
    auto record = parse(data);
    using Args = decltype(make(*record));
    return record ? std::optional<Args>(make(*record)) : std::nullopt;
  };
}

// What maps onto a record by its members alone.
template <class T>
std::optional<T> Map(const JsonValue& data)
{
  // The value is written out as JSON text and read again as T, so a record needs no parser of its
  // own. The counters and the season data use this.
  return ParseHelper::ToObject<T>(ToJson(data));
}

// The whole hours by which the device is ahead of UTC.
std::string GetTimeZone()
{
  // The division drops the part of an hour: 19800 seconds, five and a half hours, are sent as 5.
  return std::to_string(Clock::UtcOffset() / 3600);
}

std::string Join(const std::vector<std::string>& texts)
{
  return ParseHelper::ParseListToString(texts, ",");
}

}  // namespace

void NetConfigDataLoader::RequestGalleryPictureList(Owner owner, const GalleryRequestInfo& info,
                                                    DataAnswer<FinishLoadNetPictureDataListArgs> onFinish)
{
  // One condition decides two things: what the server is told in first_request, and whether the
  // call may be retried. Loading a further page is not retried.
  const bool isFirst = info.loadType == LoadType::RefreshAll;
  NetDataCall call = Post("gallery", {{"pic_type", "unUse"},
                                      {"pic_type_id", std::to_string(info.picClassId)},
                                      {"start_date", ToDay(info.startDate)},
                                      {"hide_finish", ToFlag(info.isHideFinishPic)},
                                      {"ignore_child_logic", ToFlag(GlobalData::IsReturnUser)},
                                      {"first_request", ToFlag(isFirst)}});
  call.canRetry = isFirst;
  // The tag is only asked for when the class is the "For you" one. Without a tag the parameter is
  // left out instead of being sent empty.
  if (const std::string tag = info.picClassId == AppConst::kPicClassId_ForYou ? TakeForuTag() : "";
      !tag.empty())
    call.params.emplace_back("initial_content_prefer", tag);
  // info is captured by value because the answer comes in a later frame, when the caller's object
  // may no longer exist. Load type and class travel back with the pictures, so the listener knows
  // which page it has got.
  Send(call,
       Then(&ParseToGalleryPicList,
            [info](TempData_GalleryPicList& list) {
              return FinishLoadNetPictureDataListArgs{info.loadType, list.isEnd, info.picClassId,
                                                      std::move(list.picList)};
            }),
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestDailyPictureList(Owner owner, DateTime newest, DateTime oldest,
                                                  LoadType loadType,
                                                  DataAnswer<FinishLoadDailyPictureListArgs> onFinish)
{
  // The range runs backwards in time: start_date is the newest day and end_date the oldest.
  NetDataCall call = Get("getDailyList", {{"start_date", ToDay(newest)}, {"end_date", ToDay(oldest)}});
  call.canRetry = loadType == LoadType::RefreshAll;
  Send(call,
       Then(&ParseToDailyPicList,
            [loadType](TempData_DailyPicList& list) {
              return FinishLoadDailyPictureListArgs{list.isEnd, loadType, std::move(list.picList)};
            }),
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestMultiPictureConfig(Owner owner, const std::vector<std::string>& picNames,
                                                    MultiPicFromType fromType,
                                                    DataAnswer<FinishLoadPictureConfigArgs> onFinish)
{
  // Alone keeps two requests for the same names apart. The caller's typed answer is guarded by
  // Tell inside Announce, so the events reach their listeners even if the owner is gone.
  Send(WithoutRetry(Checked(Alone(Post("getTargetPicList", {{"pic_list", Join(picNames)}})))),
       Then(&ParseToPicList,
            [fromType](TempData_PicList& list) {
              return FinishLoadPictureConfigArgs{fromType, std::move(list.picList)};
            }),
       Announce<FinishLoadPictureConfigArgs>(GameResponse::NetLoad::onFinishLoadPictureConfig,
                                             GameResponse::NetLoad::onAfterFinishLoadPictureConfig,
                                             Tell(owner, onFinish)));
}

void NetConfigDataLoader::RequestFeatureConfig(Owner owner, int offset, LoadType loadType, Answer onFinish)
{
  // Only the offset goes to the server. loadType is kept in the callback and handed to the
  // listeners, who need it to tell a refresh from a further page.
  Send(Get("getFeatureConfig", {{"offset", std::to_string(offset)}}),
       Then(&ParseToFeatureConfigList,
            [loadType](TempData_FeatureConfigList& list) {
              return FinishLoadFeatureConfigArgs{list.isEnd, loadType, std::move(list.featureList)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadFeatureConfig,
                GameResponse::NetLoad::onAfterFinishLoadFeatureConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestTargetFeatureConfig(Owner owner, const std::string& featureId,
                                                     Answer onFinish)
{
  Send(Get("getTargetFeatureConfig", {{"feature_id", featureId}}),
       Then(&ParseToTargetFeatureConfig,
            [](TempData_TargetFeatureConfig& target) {
              // The record is moved into a shared pointer, so a listener can keep it after the
              // callbacks by copying the pointer, although the payload around it is gone by then.
              return FinishLoadTargetFeatureConfigArgs{
                  std::make_shared<TempData_FeatureConfig>(std::move(target.featureConfig))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadTargetFeatureConfig,
                GameResponse::NetLoad::onAfterFinishLoadTargetFeatureConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestSelectSetConfig(Owner owner, int offset, LoadType loadType, Answer onFinish)
{
  // Works as RequestFeatureConfig does, but with a post.
  Send(Post("collection", {{"offset", std::to_string(offset)}}),
       Then(&ParseToSelectSetConfigList,
            [loadType](TempData_SelectSetConfigList& list) {
              return FinishLoadSelectSetConfigArgs{list.isEnd, loadType, std::move(list.setList)};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadSelectSetConfig,
                GameResponse::NetLoad::onAfterFinishLoadSelectSetConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestTargetSelectSetConfig(Owner owner, const std::string& id, Answer onFinish)
{
  Send(Post("findCollection", {{"id", id}}),
       Then(&ParseToTargetSelectSetConfig,
            [](TempData_TargetSelectSetConfig& target) {
              return FinishLoadTargetSelectSetConfigArgs{
                  std::make_shared<TempData_SelectSetConfig>(std::move(target.setConfig))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadTargetSelectSetConfig,
                GameResponse::NetLoad::onAfterFinishLoadTargetSelectSetConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestGalleryRecomHotConfig(Owner owner,
                                                       DataAnswer<TempData_GalleryRecomHotConfig> onFinish)
{
  NetDataCall call = Post("recommendHot");
  // Only this flag is cleared. AtOnce would raise the priority as well.
  call.asksTwice = false;
  Send(call, &ParseToGalleryRecomHotConfig, Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestRecommendPictureList(Owner owner, const std::string& picName,
                                                      RecommendDataType dataType,
                                                      DataAnswer<FinishLoadRecommendPictureArgs> onFinish)
{
  // The one picture stands for the whole recent history here: the same name is sent as seen,
  // completed and clicked.
  NetDataCall call = AtOnce(Post("recommend", {{"uid", GetApiUserId()},
                                               {"recent", picName},
                                               {"recent_complete", picName},
                                               {"recent_click", picName}}));
  call.version = "v2";
  if (dataType == RecommendDataType::tag)
    call.params.emplace_back("recomment_type", "tag");
  Send(call,
       Then(&ParseToRecommendConfig,
            [picName, dataType](TempData_RecommendConfig& config) {
              // Name and type of the request are put into the payload, so that a listener with
              // several requests under way can match the answer.
              return FinishLoadRecommendPictureArgs{picName, dataType, std::move(config.picList),
                                                    std::move(config.mysteryPicList)};
            }),
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestCustomRecommendData(Owner owner,
                                                     const std::vector<std::string>& finishedPics,
                                                     DataAnswer<FinishLoadPersonalRecommendDataArgs> onFinish)
{
  // The names are joined by commas, compressed, and then encoded as Base64, because a parameter is
  // text and compressed data is not. An empty list is sent as an empty text, not as a compressed
  // one.
  const std::string packed = finishedPics.empty() ? "" : Base64::Encode(Gzip::Pack(Join(finishedPics)));
  Send(AtOnce(Post("customRecommend", {{"data_type", "2"}, {"finished", packed}})),
       Then(&ParseToPicList,
            [](TempData_PicList& list) {
              return FinishLoadPersonalRecommendDataArgs{.picList = std::move(list.picList)};
            }),
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestGroupId(Owner owner, std::function<void(NetLoadResponseType, int)> onFinish)
{
  NetDataCall call = WithoutRetry(AtOnce(Post("groupId", {{"cKey", Settings::Get("app-code")}})));
  call.timeout = NetLoadTimeoutInfo::FromStartTime(2);
  // A missing key is read as -1 and becomes nullopt. Send then reports GameDataError with a null
  // pointer, and the callback below turns that back into -1. A -1 sent by the server takes the
  // same path, so it cannot be a valid id.
  const auto read = [](const JsonValue& data) {
    const int groupId = GetKeyIntValue(data, "groupId", -1);
    return groupId == -1 ? std::nullopt : std::optional(groupId);
  };
  // Unlike Tell, this calls onFinish without testing it, so the caller must pass one.
  Send(call, read, [owner, onFinish](NetLoadResponseType result, const int* groupId) {
    if (owner)
      onFinish(result, groupId ? *groupId : -1);
  });
}

void NetConfigDataLoader::RequestPlayerGroupConfig(Owner owner, Answer onFinish)
{
  Send(Checked(Get("getGroupConfig",
                   {{"language_key", ZephTools::GetEnumName(DataHelper::GetCurrentLanguage())}})),
       Then(&ParseToGroupConfig,
            [](TempData_GroupConfig& config) {
              // Only globalConfig is taken into the payload.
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
              // The payload names the language that was asked for, not one read from the answer. A
              // listener can so notice that the player has changed the language meanwhile.
              return FinishLoadLanguageConfigArgs{
                  languageKey, std::make_shared<TempData_LanguageConfig>(std::move(config))};
            }),
       Announce(GameResponse::NetLoad::onFinishLoadLanguageConfig,
                GameResponse::NetLoad::onAfterFinishLoadLanguageConfig, owner, onFinish));
}

void NetConfigDataLoader::RequestCommentConfig(Owner owner, DataAnswer<TempData_CommentConfig> onFinish)
{
  // Without an SDK manager both versions are sent as 0 and the request still goes out.
  SDKManager* const sdk = SDKManager::Instance();
  Send(AtOnce(Get("guideComment", {{"sdk_version", std::to_string(sdk ? sdk->GetOSIntVersion() : 0)},
                                   {"version_code", std::to_string(sdk ? sdk->GetAppVersionCode() : 0)}})),
       &ParseToCommentConfig, Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestFAQConfig(
    Owner owner, std::function<void(const std::vector<RequestFAQConfigData>&)> onFinish)
{
  NetDataCall call =
      Post("faq", {{"language_key", ZephTools::GetEnumName(DataHelper::GetCurrentLanguage())}});
  call.asksTwice = false;
  Send(call, [owner, onFinish](const NetDataLoadResponse& response) {
    if (response.resultType != NetLoadResponseType::Success)
      return;
    // The answer is a bare list without an object around it. Anything else is logged, with a text
    // saying that the data could not be converted, and neither the caller nor the event hears of
    // it.
    if (!response.jsonData.IsList()) {
      Log::Error("RequestFAQConfig 转换数据失败 " + ToJson(response.jsonData));
      return;
    }
    // The event below stands outside this condition, so it is raised after the answer even when
    // the owner is gone.
    if (owner)
      onFinish(ReadList(response.jsonData, &ParseMembers<RequestFAQConfigData>));
    GameResponse::Data::NetLoad_FinishLoadFAQConfig_.Raise();
  });
}

void NetConfigDataLoader::RequestEventConfig(Owner owner, LoadType loadType, Answer onFinish)
{
  // The request is the same for every loadType, which is only passed through to the listeners.
  Send(Checked(Get("getNewsConfig")),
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
  // The server gets the device's offset in whole hours with the request.
  Send(AtOnce(Post("alert", {{"time_zone", GetTimeZone()}})),
       Then(&ParseToBulletinConfig,
            [](TempData_BulletinConfig& config) {
              return FinishLoadBulletinConfigArgs{std::move(config.bulletins)};
            }),
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestFacebookPicConfig(Owner owner, const std::string& eventId, Answer onFinish)
{
  Send(AtOnce(Get("getDeeplinkPicConfig", {{"event_id", eventId}})),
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
  // The reward itself is not sent, only the event id. The callback holds the shared pointer until
  // the answer arrives and then puts it into the payload for the listeners.
  const auto read = [eventId, rewardInfo](const JsonValue& data) {
    const auto reward = ParseToConfirmReward(data);
    // Only a flag of 1 counts as confirmed. With any other value, or an unreadable answer, the
    // caller gets GameDataError and no event is raised, so no listener takes the reward for
    // confirmed.
    const bool isNoted = reward && reward->flag == 1;
    return isNoted ? std::optional(FinishConfirmRewardArgs{eventId, rewardInfo}) : std::nullopt;
  };
  Send(AtOnce(Get("recordDeeplinkReward", {{"event_id", eventId}})), read,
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
       Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestSeasonConfig(Owner owner,
                                              std::function<void(const NetCommonConfigTotalData*)> onFinish)
{
  Send(AtOnce(Post("commonConfig", {{"type", "season"}})),
       [owner, onFinish](const NetDataLoadResponse& response) {
         if (response.resultType != NetLoadResponseType::Success || !owner)
           return;
         // The data lives in this callback, so the pointer must not be kept after onFinish. It is
         // null if the answer does not fit the record.
         const auto seasons = Map<NetCommonConfigTotalData>(response.jsonData);
         onFinish(seasons ? &*seasons : nullptr);
       });
}

void NetConfigDataLoader::RequestCommonActivityConfig(Owner owner, const std::string& method,
                                                      std::function<void(bool, const std::string&)> onFinish)
{
  Send(AtOnce(Post(method.c_str())), [owner, onFinish](const NetDataLoadResponse& response) {
    // The caller chooses the method and reads the answer itself, so the JSON goes out as text and
    // no parser is involved. A failure gives false and an empty text.
    const bool success = response.resultType == NetLoadResponseType::Success;
    if (owner)
      onFinish(success, success ? ToJson(response.jsonData) : "");
  });
}

void NetConfigDataLoader::CounterSum(Owner owner, CounterReportType type, const std::string& relatedId,
                                     DataAnswer<TempData_CounterSum> onFinish)
{
  // The type is sent by its name, for example "activity_common", so renaming an enumerator changes
  // what the server receives.
  Send(AtOnce(Post("counterSum", {{"type", ZephTools::GetEnumName(type)}, {"related_id", relatedId}})),
       &Map<TempData_CounterSum>, Tell(owner, onFinish));
}

void NetConfigDataLoader::CounterReport(Owner owner, CounterReportType type, const std::string& relatedId,
                                        int count, DataAnswer<TempData_CounterReport> onFinish)
{
  // Reports add up, so each needs an id of its own: two reports of 1 in the same frame have the
  // same parameters and would otherwise look like one.
  Send(Alone(AtOnce(Post("counterReport", {{"type", ZephTools::GetEnumName(type)},
                                           {"related_id", relatedId},
                                           {"cnt", std::to_string(count)}}))),
       &Map<TempData_CounterReport>, Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestAdStrategyConfig(Owner owner, DataAnswer<TempData_AdStragetyConfig> onFinish)
{
  // The call has no parameters of its own, so only the common ones are sent.
  Send(AtOnce(Post("adStrategy")), &ParseToAdStrategyConfig, Tell(owner, onFinish));
}

void NetConfigDataLoader::RequestUserInstallCampaign(Owner owner,
                                                     DataAnswer<TempData_UserInstallCampaignInfo> onFinish)
{
  Send(AtOnce(Get("userCampaign")), &ParseToUserInstallCampaignInfo, Tell(owner, onFinish));
}

}  // namespace vessa
