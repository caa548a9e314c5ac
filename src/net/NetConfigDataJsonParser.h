/*
 * Turns the server's JSON documents into typed records, with separate functions for the kinds of
 * document and of picture. A caller hands in a JsonValue and gets back a filled record or an empty
 * optional; nothing is kept between calls. Plain records need ParseMembers alone, while the others
 * add dates, file names and nested lists to it or read their keys one by one.
 */
#pragma once

#include "net/JsonReading.h"
#include "net/ServerRecords.h"

// Parsers for the data that the API server sends. They return nothing if the document has another structure.
// Invalid elements of lists are skipped.
namespace vessa::NetConfigDataJsonParser {

// Empty means that the document was rejected. A list document whose elements were all skipped
// still gives a value, with an empty list in it.
template <class T>
using Parsed = std::optional<T>;

// Being an object is the only requirement. An empty object also gives a record, since nothing here
// checks which members ReadMembers found.
template <class T>
Parsed<T> ParseMembers(const JsonValue& object)
{
  if (!object.IsObject())
    return {};
  T record;
  ReadMembers(object, record);
  return record;
}

// Reads the addresses and checksums of the files that every kind of picture has.
void ReadAssets(const JsonValue& assets, TempData_BasePicture& record);
Parsed<TempData_GalleryPicture> ParseToGalleryPicture(const JsonValue& picture);
Parsed<TempData_DailyPicture> ParseToDailyPicture(const JsonValue& picture);
Parsed<TempData_FeaturePicture> ParseToFeaturePicture(const JsonValue& picture);
Parsed<TempData_GalleryPicList> ParseToGalleryPicList(const JsonValue& data);
Parsed<TempData_DailyPicList> ParseToDailyPicList(const JsonValue& data);
Parsed<TempData_PicList> ParseToPicList(const JsonValue& data);

Parsed<TempData_FeatureConfigList> ParseToFeatureConfigList(const JsonValue& data);
Parsed<TempData_TargetFeatureConfig> ParseToTargetFeatureConfig(const JsonValue& data);
Parsed<TempData_SelectSetConfigList> ParseToSelectSetConfigList(const JsonValue& data);
// The set is the document itself, while ParseToTargetFeatureConfig looks for its collection under
// the key "feature".
Parsed<TempData_TargetSelectSetConfig> ParseToTargetSelectSetConfig(const JsonValue& data);
Parsed<TempData_EventConfigList> ParseToEventConfigList(const JsonValue& data);
Parsed<TempData_BannerConfigList> ParseToBannerConfigList(const JsonValue& data);
Parsed<TempData_RecommendConfig> ParseToRecommendConfig(const JsonValue& data);
Parsed<TempData_GalleryRecomHotConfig> ParseToGalleryRecomHotConfig(const JsonValue& data);

Parsed<TempData_GroupConfig> ParseToGroupConfig(const JsonValue& data);
Parsed<TempData_LanguageConfig> ParseToLanaugeConfig(const JsonValue& data);
Parsed<TempData_FacebookPicConfig> ParseToFacebookPicConfig(const JsonValue& data);
Parsed<TempData_ConfirmReward> ParseToConfirmReward(const JsonValue& data);
Parsed<TempData_BulletinConfig> ParseToBulletinConfig(const JsonValue& data);
Parsed<TempData_FlipCardConfig> ParseToFlipCardConfig(const JsonValue& data);
Parsed<TempData_AdStragetyConfig> ParseToAdStrategyConfig(const JsonValue& data);
Parsed<TempData_UserInstallCampaignInfo> ParseToUserInstallCampaignInfo(const JsonValue& data);
Parsed<TempData_CommentConfig> ParseToCommentConfig(const JsonValue& data);

}  // namespace vessa::NetConfigDataJsonParser
