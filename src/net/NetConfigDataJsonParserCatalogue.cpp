/*
 * Reads collections, sets, news, banners, recommendations and hot pictures from JSON into records.
 * The list parsers check the outer structure and hand each element to a helper, which returns
 * nothing for an element that is to be skipped. The pictures inside are read by
 * ParseToGalleryPicture and ParseToFeaturePicture. A collection has to be built in a fixed order,
 * because reading its rewards can add pictures to it and the last step marks all of its pictures.
 */
#include <algorithm>
#include <limits>

#include "framework/tools/ParseHelper.h"
#include "net/NetConfigDataJsonParser.h"

namespace vessa {

namespace {

using namespace NetConfigDataJsonParser;

// Reads a reward for finishing a collection. A picture given as the reward is also added to the collection's
// pictures.
std::optional<FeatureReward> ReadReward(const JsonValue& reward, TempData_FeatureConfig& config)
{
  // Any type other than Video and Picture counts as a Hint, so an unknown type with count 3 gives
  // 3 hints. A count below 1 drops the reward before its picture could reach the collection.
  const std::string type = GetKeyStrValue(reward, "rewardType");
  FeatureReward read{FeatureRewardType::Hint, GetKeyIntValue(reward, "rewardCount"), ""};
  if (read.rewardCount < 1)
    return {};
  if (type == "Video")
    read.rewardType = FeatureRewardType::Video;
  if (type != "Picture")
    return read;
  // The collection is changed only after the picture has been read, so a reward with an unusable
  // picture leaves no trace in it. With several picture rewards, rewardPicName keeps the name of
  // the last one.
  const auto picture = ParseToFeaturePicture(reward["extraInfo"]);
  if (!picture)
    return {};
  config.pics.push_back(*picture);
  config.rewardPicName = read.picName = picture->picName;
  read.rewardType = FeatureRewardType::Pic;
  return read;
}

std::optional<TempData_FeatureConfig> ParseToFeatureConfig(const JsonValue& feature)
{
  if (!feature.IsObject())
    return {};
  TempData_FeatureConfig config;
  ReadMembers(feature, config);
  // Needs featureType from ReadMembers, just as the file names below need the paths. Only 2 means
  // Books; every other number becomes Picture.
  config.type = config.featureType == 2 ? FeatureThemeType::Books : FeatureThemeType::Picture;
  config.unlockDate = GetKeyDateValue(feature, "unlockDate");
  config.expireDate = GetKeyDateValue(feature, "expireDate");
  config.listPic = ParseFileNameFromUrlString(config.listPicPath);
  config.detailPic = ParseFileNameFromUrlString(config.detailPicPath);
  config.authorPic = ParseFileNameFromUrlString(config.authorHeadPicPath);
  config.badgePic = ParseFileNameFromUrlString(config.badgePicPath);
  // Must come before the rewards: ReadReward appends to pics, and this assignment would throw its
  // pictures away.
  config.pics = ReadList(feature["pics"], &ParseToFeaturePicture);
  config.featureRewards = ReadList(feature["rewardList"],
                                   [&config](const JsonValue& reward) { return ReadReward(reward, config); });
  // Runs after the rewards so that reward pictures are marked too. It replaces the id and badge
  // that each picture got from its own picFeatureInfo.
  for (TempData_FeaturePicture& picture : config.pics) {
    picture.featureId = config.featureId;
    picture.featureBadgePic = config.badgePic;
  }
  return config;
}

std::optional<TempData_SelectSetConfig> ParseToSelectSetConfig(const JsonValue& set)
{
  if (!set.IsObject())
    return {};
  TempData_SelectSetConfig config;
  ReadMembers(set, config);
  config.unlockDate = GetKeyDateValue(set, "unlockDate");
  config.newStartDate = GetKeyDateValue(set, "showNewstartDate");
  config.newEndDate = GetKeyDateValue(set, "showNewEndDate");
  config.listPic = ParseFileNameFromUrlString(config.listPicPath);
  config.detailPic = ParseFileNameFromUrlString(config.detailPicPath);
  config.pics = ReadList(set["pics"], &ParseToGalleryPicture);
  return config;
}

// Reads positions separated by commas. Returns false if one of them isn't a number.
bool ReadPlaces(const std::string& text, std::vector<int>& places)
{
  // Marks a position that couldn't be read. Being the smallest int, it leaves 0 and ordinary
  // negative numbers usable: "2,x,5" becomes 2, none, 5 and is refused.
  constexpr int none = std::numeric_limits<int>::min();
  // An empty text means no positions and is accepted, so it must not reach the parser as an
  // unreadable number.
  if (!text.empty())
    places = ParseHelper::ParseNumbers(text, ',', none);
  return std::ranges::find(places, none) == places.end();
}

// Only the positions decide the result; the other values are taken as they come.
bool ReadParam(const JsonValue& config, TempData_GalleryRecomHot_Param& param)
{
  param.g = GetKeyFloatValue(config, "g");
  param.ts1 = GetKeyFloatValue(config, "ts1");
  param.maxCount = GetKeyIntValue(config, "max_cnt");
  param.maxRVCount = GetKeyIntValue(config, "max_incentive_video");
  param.minRVCount = GetKeyIntValue(config, "min_incentive_video");
  param.resetDaysCount = GetKeyIntValue(config, "reset_days_cnt", 4);
  param.conditions =
      ConditionHelper::ParseCondition(GetKeyStrValue(config, "trigger_rules"), ConditionUse::HotChoice);
  return ReadPlaces(GetKeyStrValue(config, "incentive_video_position"), param.rvPosition);
}

std::optional<TempData_GalleryRecomHot_PicInfo> ReadHotPicture(const JsonValue& image)
{
  if (!image.IsObject())
    return {};
  // The values are matched by place, so their order must follow the members of
  // TempData_GalleryRecomHot_PicInfo.
  return TempData_GalleryRecomHot_PicInfo{GetKeyFloatValue(image, "score"), GetKeyStrValue(image, "pic_id"),
                                          GetKeyIntValue(image, "unlock_type"),
                                          GetKeyIntListValue(image, "category_ids")};
}

}  // namespace

auto NetConfigDataJsonParser::ParseToFeatureConfigList(const JsonValue& data)
    -> Parsed<TempData_FeatureConfigList>
{
  if (!data["featureList"].IsList())
    return {};
  TempData_FeatureConfigList list;
  list.featureList = ReadList(data["featureList"], &ParseToFeatureConfig);
  // Counts what was kept, not what was sent: of 10 elements, 2 of which aren't objects, 8 remain.
  list.featureLength = int(list.featureList.size());
  list.isEnd = GetKeyBoolValue(data, "isEnd");
  return list;
}

auto NetConfigDataJsonParser::ParseToTargetFeatureConfig(const JsonValue& data)
    -> Parsed<TempData_TargetFeatureConfig>
{
  const auto config = ParseToFeatureConfig(data["feature"]);
  if (!config)
    return {};
  // The offset stands inside the collection's object, not beside it.
  return TempData_TargetFeatureConfig{*config, GetKeyIntValue(data["feature"], "offset")};
}

auto NetConfigDataJsonParser::ParseToSelectSetConfigList(const JsonValue& data)
    -> Parsed<TempData_SelectSetConfigList>
{
  if (!data["list"].IsList())
    return {};
  return TempData_SelectSetConfigList{GetKeyBoolValue(data, "isEnd"),
                                      ReadList(data["list"], &ParseToSelectSetConfig)};
}

auto NetConfigDataJsonParser::ParseToTargetSelectSetConfig(const JsonValue& data)
    -> Parsed<TempData_TargetSelectSetConfig>
{
  const auto config = ParseToSelectSetConfig(data);
  if (!config)
    return {};
  return TempData_TargetSelectSetConfig{*config};
}

auto NetConfigDataJsonParser::ParseToEventConfigList(const JsonValue& data)
    -> Parsed<TempData_EventConfigList>
{
  // Only null is refused. A document without news still gives a config, so the caller can tell it
  // from a missing answer.
  if (data.IsNull())
    return {};
  return TempData_EventConfigList{ReadList(data["newsList"], &ParseMembers<TempData_EventConfig>)};
}

auto NetConfigDataJsonParser::ParseToBannerConfigList(const JsonValue& data)
    -> Parsed<TempData_BannerConfigList>
{
  if (!data.IsObject())
    return {};
  return TempData_BannerConfigList{ReadList(data["bannerList"], &ParseMembers<TempData_BannerConfig>)};
}

auto NetConfigDataJsonParser::ParseToRecommendConfig(const JsonValue& data)
    -> Parsed<TempData_RecommendConfig>
{
  if (!data.IsObject())
    return {};
  TempData_RecommendConfig config;
  // Neither list is required, and each length is taken after invalid pictures were skipped.
  config.picList = ReadList(data["picList"], &ParseToGalleryPicture);
  config.picLength = int(config.picList.size());
  config.mysteryPicList = ReadList(data["mysteryPicList"], &ParseToGalleryPicture);
  config.mysteryPicLength = int(config.mysteryPicList.size());
  return config;
}

auto NetConfigDataJsonParser::ParseToGalleryRecomHotConfig(const JsonValue& data)
    -> Parsed<TempData_GalleryRecomHotConfig>
{
  if (!data["images"].IsList())
    return {};
  TempData_GalleryRecomHotConfig config;
  config.picList = ReadList(data["images"], &ReadHotPicture);
  // The settings are optional: without them param stays unset and the pictures are still returned.
  // If they are there but hold an unreadable position, the whole answer is refused, pictures
  // included.
  if (data["config"].IsObject()) {
    config.param.emplace();
    if (!ReadParam(data["config"], *config.param))
      return {};
  }
  return config;
}

}  // namespace vessa
