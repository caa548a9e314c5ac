/*
 * Reads the server's smaller documents from JSON: settings, translations, linked pictures and
 * rewards, bulletins, flip cards, ad strategies and install data. Most parsers check the outer
 * structure first and let ReadList pass the elements to a helper, which can refuse them one by
 * one. Records with simple members go through ParseMembers, and members with other keys or nested
 * data are filled in afterwards.
 */
#include <algorithm>
#include <cctype>

#include "engine/files/Files.h"
#include "net/NetConfigDataJsonParser.h"

namespace vessa {

namespace {

using namespace NetConfigDataJsonParser;

std::optional<TempData_FacebookPicture> ReadLinkedPicture(const JsonValue& picture)
{
  // This key alone decides whether the element counts as a picture. The files are read from it,
  // and the name comes from picId instead of picName.
  if (!picture.Has("deeplinkPicAsset"))
    return {};
  TempData_FacebookPicture record;
  record.picName = SafeName(GetKeyStrValue(picture, "picId"));
  ReadAssets(picture["deeplinkPicAsset"], record);
  return record;
}

std::optional<TempData_RewardInfo> ReadLinkedReward(const JsonValue& reward)
{
  if (!reward.IsObject())
    return {};
  // The server's names differ from the enum in one case: Video gives a Token.
  constexpr std::pair<std::string_view, RedeemingRewardType> types[] = {
      {"Hint", RedeemingRewardType::Hint},
      {"Bucket", RedeemingRewardType::Bucket},
      {"Video", RedeemingRewardType::Token},
      {"Npk", RedeemingRewardType::Npk}};
  TempData_RewardInfo info{.rewardCount = GetKeyIntValue(reward, "rewardCount")};
  // A name that isn't in the table leaves rewardType at its default, and the reward is kept with
  // its count.
  for (const auto& [name, type] : types) {
    if (GetKeyStrValue(reward, "rewardType") == name)
      info.rewardType = type;
  }
  return info;
}

std::optional<TempData_BulletinInfo> ReadBulletin(const JsonValue& bulletin)
{
  auto info = ParseMembers<TempData_BulletinInfo>(bulletin);
  if (!info)
    return {};
  // The key is called actionType, so the member is set by hand, after ParseMembers has created the
  // record.
  info->type = GetKeyStrValue(bulletin, "actionType");
  // Goes level by level: asset must pass through ParseToJson before its two images can be looked
  // up, and each image passes through it again.
  const JsonValue asset = ParseToJson(bulletin["asset"]);
  ReadMembers(ParseToJson(asset["img_bg"]), info->assetUrl.img_bg);
  ReadMembers(ParseToJson(asset["img_content"]), info->assetUrl.img_content);
  return info;
}

std::optional<TempData_FlipCardInfo> ReadFlipCard(const JsonValue& flip)
{
  if (!flip["pics"].IsList() || !flip["rewardImgs"].IsList())
    return {};
  // Always has a value: flip has members that are lists, so it is an object, which is all that
  // ParseMembers asks for. This is why info is used without a check.
  auto info = ParseMembers<TempData_FlipCardInfo>(flip);
  info->picList = ReadList(flip["pics"], &ParseToGalleryPicture);
  info->rewardList = ReadList(flip["rewardImgs"], &ParseToGalleryPicture);
  return info;
}

std::optional<TempData_AdStragetyInfo> ReadAdStrategy(const JsonValue& strategy)
{
  if (!strategy.IsObject())
    return {};
  // The three texts ending in _json are kept as strings and not parsed here. Their order must
  // match the members of the record.
  return TempData_AdStragetyInfo{GetKeyIntValue(strategy, "id"), GetKeyStrValue(strategy, "user_json"),
                                 GetKeyStrValue(strategy, "ad_json"), GetKeyStrValue(strategy, "extra_json")};
}

}  // namespace

auto NetConfigDataJsonParser::ParseToGroupConfig(const JsonValue& data) -> Parsed<TempData_GroupConfig>
{
  if (!data.IsObject())
    return {};
  TempData_GroupConfig config;
  for (const auto& [name, value] : data.GetMembers()) {
    // Null entries are left out, so a lookup treats them like names that were never sent. All
    // other values are stored as text, numbers too.
    if (!value.IsNull())
      config.globalConfig.emplace(name, value.ToText());
  }
  return config;
}

auto NetConfigDataJsonParser::ParseToLanaugeConfig(const JsonValue& data) -> Parsed<TempData_LanguageConfig>
{
  if (!data.IsObject())
    return {};
  TempData_LanguageConfig config{.version = GetKeyStrValue(data, "version")};
  for (const auto& [key, text] : data["language"].GetMembers()) {
    // Empty translations are left out like null ones, so that a lookup finds the key missing
    // rather than an empty text.
    if (!text.IsNull() && !text.ToText().empty())
      config.dic.emplace(key, text.ToText());
  }
  return config;
}

auto NetConfigDataJsonParser::ParseToFacebookPicConfig(const JsonValue& data)
    -> Parsed<TempData_FacebookPicConfig>
{
  auto config = ParseMembers<TempData_FacebookPicConfig>(data);
  if (!config)
    return {};
  config->eventTypeStr = GetKeyStrValue(data, "eventType");
  // Lower case lets later comparisons ignore how the server writes the type: "Reward" becomes
  // "reward". The letter is taken as unsigned char because std::tolower is undefined for negative
  // values, which a plain char can have.
  std::ranges::transform(config->eventTypeStr, config->eventTypeStr.begin(),
                         [](unsigned char letter) { return char(std::tolower(letter)); });
  config->picList = ReadList(data["picList"], &ReadLinkedPicture);
  // The rewards are optional. If rewardInfo isn't an object, the pointer isn't set here and the
  // pictures are still returned.
  if (auto reward = ParseMembers<TempData_RewardInfoConfig>(data["rewardInfo"])) {
    reward->rewardList = ReadList(data["rewardInfo"]["rewardList"], &ReadLinkedReward);
    // The list must be filled before this line, because the record is moved from here.
    config->rewardInfo = std::make_shared<TempData_RewardInfoConfig>(std::move(*reward));
  }
  return config;
}

auto NetConfigDataJsonParser::ParseToConfirmReward(const JsonValue& data) -> Parsed<TempData_ConfirmReward>
{
  return ParseMembers<TempData_ConfirmReward>(data);
}

auto NetConfigDataJsonParser::ParseToBulletinConfig(const JsonValue& data) -> Parsed<TempData_BulletinConfig>
{
  if (!data["bulletins"].IsList())
    return {};
  TempData_BulletinConfig config;
  config.bulletins = ReadList(data["bulletins"], &ReadBulletin);
  // Counts the bulletins that were kept, not those that were sent.
  config.length = int(config.bulletins.size());
  return config;
}

auto NetConfigDataJsonParser::ParseToFlipCardConfig(const JsonValue& data) -> Parsed<TempData_FlipCardConfig>
{
  if (!data["flips"].IsList())
    return {};
  return TempData_FlipCardConfig{ReadList(data["flips"], &ReadFlipCard)};
}

auto NetConfigDataJsonParser::ParseToAdStrategyConfig(const JsonValue& data)
    -> Parsed<TempData_AdStragetyConfig>
{
  // The document itself is the list, without an object around it.
  if (!data.IsList())
    return {};
  return TempData_AdStragetyConfig{ReadList(data, &ReadAdStrategy)};
}

auto NetConfigDataJsonParser::ParseToUserInstallCampaignInfo(const JsonValue& data)
    -> Parsed<TempData_UserInstallCampaignInfo>
{
  if (!data.IsObject())
    return {};
  // All values are kept as text, install_ts included. They are matched by place, so the order must
  // follow the record's members.
  return TempData_UserInstallCampaignInfo{
      GetKeyStrValue(data, "distinct_id"), GetKeyStrValue(data, "install_source"),
      GetKeyStrValue(data, "install_campaign"), GetKeyStrValue(data, "install_creative_id"),
      GetKeyStrValue(data, "install_ts")};
}

auto NetConfigDataJsonParser::ParseToCommentConfig(const JsonValue& data) -> Parsed<TempData_CommentConfig>
{
  return ParseMembers<TempData_CommentConfig>(data);
}

}  // namespace vessa
