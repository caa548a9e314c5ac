#include "tests/net/ApiCalls.h"

#include "engine/base/Clock.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

namespace Api = NetConfigDataLoader;
using LoadResult = NetLoadResponseType;
using Owner = const Tracked*;
using Done = ApiCall::Done;

// Makes the callback for methods that pass their record to the caller. `isGood` checks the record.
template <class T, class Look>
auto Tell(Done done, Look isGood)
{
  return [done, isGood](LoadResult result, const T* data) {
    done(result == LoadResult::Success && data && isGood(*data));
  };
}

// Makes the callback for methods that publish their record with an event.
Api::Answer Tell(Done done)
{
  return [done](LoadResult result) { done(result == LoadResult::Success); };
}

DateTime Today()
{
  return DateTime::FromUnixSeconds(Clock::DeviceTime()).Date();
}

}  // namespace

const std::vector<ApiCall> apiCalls{
    {"gallery",
     [](Owner owner, Done done) {
       Api::RequestGalleryPictureList(owner, {.loadType = LoadType::RefreshAll, .startDate = Today()},
                                      Tell<FinishLoadNetPictureDataListArgs>(done, [](const auto& page) {
                                        return page.picList.size() >= 24 &&
                                               page.picList[0].picUnlockDate == Today() &&
                                               !page.picList[0].picNpic.md5.empty();
                                      }));
     }},
    {"getDailyList",
     [](Owner owner, Done done) {
       Api::RequestDailyPictureList(owner, Today(), Today().AddDays(-31), LoadType::RefreshAll,
                                    Tell<FinishLoadDailyPictureListArgs>(
                                        done, [](const auto& page) { return page.picList.size() == 32; }));
     }},
    {"getTargetPicList",
     [](Owner owner, Done done) {
       Api::RequestMultiPictureConfig(owner, {"panda", "nobody", "koi"}, MultiPicFromType::GotoPic,
                                      Tell<FinishLoadPictureConfigArgs>(
                                          done, [](const auto& list) { return list.picList.size() == 2; }));
     }},
    {"getFeatureConfig",
     [](Owner owner, Done done) { Api::RequestFeatureConfig(owner, 0, LoadType::RefreshAll, Tell(done)); }},
    {"getTargetFeatureConfig",
     [](Owner owner, Done done) { Api::RequestTargetFeatureConfig(owner, "deep-sea", Tell(done)); }},
    {"collection",
     [](Owner owner, Done done) { Api::RequestSelectSetConfig(owner, 0, LoadType::RefreshAll, Tell(done)); }},
    {"findCollection",
     [](Owner owner, Done done) { Api::RequestTargetSelectSetConfig(owner, "glass", Tell(done)); }},
    {"recommendHot",
     [](Owner owner, Done done) {
       Api::RequestGalleryRecomHotConfig(
           owner, Tell<TempData_GalleryRecomHotConfig>(done, [](const auto& hot) {
             return hot.param->rvPosition.size() == 2 && hot.param->conditions.size() == 1 &&
                    hot.picList.size() > 200;
           }));
     }},
    {"recommend",
     [](Owner owner, Done done) {
       Api::RequestRecommendPictureList(owner, "panda", RecommendDataType::tag,
                                        Tell<FinishLoadRecommendPictureArgs>(
                                            done, [](const auto& list) { return list.picList.size() > 5; }));
     }},
    {"customRecommend",
     [](Owner owner, Done done) {
       Api::RequestCustomRecommendData(owner, {"panda"},
                                       Tell<FinishLoadPersonalRecommendDataArgs>(
                                           done, [](const auto& list) { return list.picList.size() > 5; }));
     }},
    {"groupId",
     [](Owner owner, Done done) {
       Api::RequestGroupId(owner, [done](LoadResult, int groupId) { done(groupId >= 0 && groupId < 100); });
     }},
    {"getGroupConfig", [](Owner owner, Done done) { Api::RequestPlayerGroupConfig(owner, Tell(done)); }},
    {"getLanguage",
     [](Owner owner, Done done) {
       Api::RequestLanguageConfig(owner, SystemLanguage{}, "-1", false, Tell(done));
     }},
    {"guideComment",
     [](Owner owner, Done done) {
       Api::RequestCommentConfig(
           owner, Tell<TempData_CommentConfig>(done, [](const auto& config) { return config.flag; }));
     }},
    {"faq",
     [](Owner owner, Done done) {
       Api::RequestFAQConfig(owner, Tell<std::vector<RequestFAQConfigData>>(
                                        done, [](const auto& entries) { return entries.size() == 45; }));
     }},
    {"getNewsConfig",
     [](Owner owner, Done done) { Api::RequestEventConfig(owner, LoadType::RefreshAll, Tell(done)); }},
    {"getBannerConfig", [](Owner owner, Done done) { Api::RequestBannerConfig(owner, Tell(done)); }},
    {"alert",
     [](Owner owner, Done done) {
       Api::RequestBulletinConfig(owner, Tell<FinishLoadBulletinConfigArgs>(done, [](const auto& list) {
                                    return list.bulletinList.size() == 10 &&
                                           !list.bulletinList[0].assetUrl.img_bg.md5.empty();
                                  }));
     }},
    {"getDeeplinkPicConfig",
     [](Owner owner, Done done) { Api::RequestFacebookPicConfig(owner, "welcome", Tell(done)); }},
    {"recordDeeplinkReward",
     [](Owner owner, Done done) {
       Api::SendRedeemingRewardConfirmMsg(owner, "welcome", nullptr, Tell(done));
     }},
    {"flip",
     [](Owner owner, Done done) {
       Api::RequestFlipCardConfig(owner, Tell<FinishLoadFlipCardRequestArgs>(done, [](const auto& list) {
                                    return list.flipCardConfigList.size() == 2 &&
                                           list.flipCardConfigList[0].picList.size() == 8;
                                  }));
     }},
    {"commonConfig",
     [](Owner owner, Done done) {
       Api::RequestSeasonConfig(owner, [done](const NetCommonConfigTotalData* seasons) {
         done(seasons && seasons->list.empty());  // new players have no garden yet, so the list is empty
       });
     }},
    {"activityCommon",
     [](Owner owner, Done done) {
       Api::RequestCommonActivityConfig(
           owner, "activityCommon",
           [done](bool success, const std::string& json) { done(success && json.starts_with("{")); });
     }},
    {"counterSum",
     [](Owner owner, Done done) {
       Api::CounterSum(owner, CounterReportType::activity_common, "egg",
                       Tell<TempData_CounterSum>(done, [](const auto& sum) { return sum.cnt == 0; }));
     }},
    {"counterReport",
     [](Owner owner, Done done) {
       Api::CounterReport(owner, CounterReportType::activity_common, "other egg", 3,
                          Tell<TempData_CounterReport>(done, [](const auto& sum) { return sum.cnt >= 3; }));
     }},
    {"adStrategy",
     [](Owner owner, Done done) {
       Api::RequestAdStrategyConfig(owner, Tell<TempData_AdStragetyConfig>(done, [](const auto& list) {
                                      return list.configs.size() == 2;
                                    }));
     }},
    {"userCampaign",
     [](Owner owner, Done done) {
       Api::RequestUserInstallCampaign(
           owner, Tell<TempData_UserInstallCampaignInfo>(
                      done, [](const auto& info) { return info.installSource == "organic"; }));
     }},
};

}  // namespace vessa
