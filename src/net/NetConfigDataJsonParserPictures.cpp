/*
 * Reads single pictures and lists of pictures from JSON. ReadBase takes what every picture has,
 * and ReadListed adds what gallery and collection pictures share; the public parsers then add
 * their own dates and settings. Whether a picture is kept depends on its name and, for daily
 * pictures, also on its date. The files of a picture are read through tables that pair a JSON key
 * with a member of the record.
 */
#include "engine/files/Files.h"
#include "net/NetConfigDataJsonParser.h"

namespace vessa {

namespace {

using namespace NetConfigDataJsonParser;

// A file of a picture: its key in the server's JSON and the member of the record that describes it.
struct Asset {
  std::string_view key;
  // A pointer to a member lets one loop fill different members. To read another file, add a row to
  // one of the tables.
  AssetInfo TempData_BasePicture::*member;
};
// Read for every kind of picture, including the linked ones that have their files under another
// key.
constexpr Asset squareAssets[] = {
    {"picColorImg", &TempData_BasePicture::picColorImg},
    {"picFrameImg", &TempData_BasePicture::picFrameImg},
    {"picNpic", &TempData_BasePicture::picNpic},
    {"picThumbnail", &TempData_BasePicture::picThumbnail},
    {"picColorfulThumbnail", &TempData_BasePicture::picColorfulThumbnail},
};
// Read only through ReadListed, so daily and linked pictures keep the defaults of these members.
constexpr Asset otherAssets[] = {
    {"picWallpaperThumbnail", &TempData_BasePicture::picWallpaperThumbnail},
    {"picColorfulWallpaperThumbnail", &TempData_BasePicture::picColorfulWallpaperThumbnail},
    {"picFaLine", &TempData_BasePicture::picFaLine},
    {"picFaColor", &TempData_BasePicture::picFaColor},
    {"picAb", &TempData_BasePicture::picAb},
};

AssetInfo ReadAsset(const JsonValue& asset)
{
  // The order matters: both values are strings, so swapping them would still compile.
  return {GetKeyStrValue(asset, "md5"), GetKeyStrValue(asset, "url")};
}

// Reads what all pictures have. Returns false if the name is missing or can't be used as a file name.
bool ReadBase(const JsonValue& picture, TempData_BasePicture& record)
{
  // SafeName leaves the name empty if it can't be used, and the return value rests on that alone.
  // The other members are filled even then, so callers must drop the record on false.
  record.picName = SafeName(GetKeyStrValue(picture, "picName"));
  record.picClass = GetKeyStrValue(picture, "picClass");
  record.picType = GetKeyIntValue(picture, "picType");
  record.picTags = GetKeyStrValue(picture, "picTags");
  ReadAssets(picture["picAssets"], record);
  return !record.picName.empty();
}

void ReadOtherAssets(const JsonValue& picture, TempData_BasePicture& record)
{
  for (const Asset& asset : otherAssets)
    record.*asset.member = ReadAsset(picture["picAssets"][asset.key]);
}

void ReadFeature(const JsonValue& feature, TempData_BasePicture& record)
{
  record.featureId = GetKeyStrValue(feature, "featureId");
  record.featureType = GetKeyIntValue(feature, "featureType");
  record.featureBadgePath = GetKeyStrValue(feature, "featureBadgePath");
  record.featureBadgeMd5 = GetKeyStrValue(feature, "featureBadgeMd5");
  // Derived from the path, which therefore has to be read first. For pictures of a collection,
  // ParseToFeatureConfig later replaces this name with that of the collection's badge.
  record.featureBadgePic = ParseFileNameFromUrlString(record.featureBadgePath);
  record.featureStoryDescBrief = GetKeyStrValue(feature, "featureStoryDescBrief");
  record.featureStoryDesc = GetKeyStrValue(feature, "featureStoryDesc");
  record.featurePicName = GetKeyStrValue(feature, "featurePicName");
}

// Reads what gallery pictures and pictures of collections have in common.
bool ReadListed(const JsonValue& picture, TempData_GalleryPicture& record)
{
  record.picExpireDate = GetKeyDateValue(picture, "picExpireDate");
  // Without the key, the record keeps its default date instead of the result of reading a missing
  // one.
  if (picture.Has("picVipUnlockDate"))
    record.picVipUnlockDate = GetKeyDateValue(picture, "picVipUnlockDate");
  record.picUnlockType = GetKeyStrValue(picture, "picUnlockType");
  record.picUnlockNumber = GetKeyStrValue(picture, "picUnlockNumber");
  record.picJigsawId = GetKeyStrValue(picture, "picJigsawId");
  ReadOtherAssets(picture, record);
  ReadFeature(picture["picFeatureInfo"], record);
  return ReadBase(picture, record);
}

// List needs the members picList and picLength. The length counts kept pictures: if 20 are sent
// and 3 have no usable name, it is 17.
template <class List, class Parser>
std::optional<List> ParsePictures(const JsonValue& data, Parser parse)
{
  if (!data["picList"].IsList())
    return {};
  List list;
  list.picList = ReadList(data["picList"], parse);
  list.picLength = int(list.picList.size());
  return list;
}

}  // namespace

// Takes the object that holds the files rather than the picture, because its key differs:
// picAssets here, deeplinkPicAsset for linked pictures.
void NetConfigDataJsonParser::ReadAssets(const JsonValue& assets, TempData_BasePicture& record)
{
  for (const Asset& asset : squareAssets)
    record.*asset.member = ReadAsset(assets[asset.key]);
}

auto NetConfigDataJsonParser::ParseToGalleryPicture(const JsonValue& picture)
    -> Parsed<TempData_GalleryPicture>
{
  TempData_GalleryPicture record;
  if (!ReadListed(picture, record))
    return {};
  record.picUnlockDate = GetKeyDateValue(picture, "picUnlockDate");
  record.picExtraType = GetKeyIntValue(picture, "picExtraType");
  record.picOrder = GetKeyIntValue(picture, "picOrder");
  record.grayScale = GetKeyStrValue(picture["picSettings"], "grayScale");
  // Each badge replaces the one before, so the values 1 and 4 leave 4. Without badges the default
  // stays.
  for (const JsonValue& badge : picture["picBadge"].GetElements())
    record.picCornerMask = GetKeyIntValue(badge, "value");
  return record;
}

auto NetConfigDataJsonParser::ParseToDailyPicture(const JsonValue& picture) -> Parsed<TempData_DailyPicture>
{
  TempData_DailyPicture record;
  // Read before the check below, which needs the date. ReadListed isn't used, so expiry, unlocking
  // and collection data keep their defaults.
  record.picUnlockDate = GetKeyDateValue(picture, "picUnlockDate");
  if (!ReadBase(picture, record) || !TempData_DailyPicture::CanBeOf(record.picUnlockDate))
    return {};
  return record;
}

auto NetConfigDataJsonParser::ParseToFeaturePicture(const JsonValue& picture)
    -> Parsed<TempData_FeaturePicture>
{
  TempData_FeaturePicture record;
  if (!ReadListed(picture, record))
    return {};
  // A picture without a date is available at once.
  if (!ParseStrToDateTime(GetKeyStrValue(picture, "picUnlockDate"), record.picUnlockDate))
    record.picUnlockDate = DateTime::Min();
  return record;
}

auto NetConfigDataJsonParser::ParseToGalleryPicList(const JsonValue& data) -> Parsed<TempData_GalleryPicList>
{
  auto list = ParsePictures<TempData_GalleryPicList>(data, &ParseToGalleryPicture);
  // The flag has a place only if the document had a list; otherwise the empty optional is passed
  // on.
  if (list)
    list->isEnd = GetKeyBoolValue(data, "isEnd");
  return list;
}

auto NetConfigDataJsonParser::ParseToDailyPicList(const JsonValue& data) -> Parsed<TempData_DailyPicList>
{
  auto list = ParsePictures<TempData_DailyPicList>(data, &ParseToDailyPicture);
  if (list)
    list->isEnd = GetKeyBoolValue(data, "isEnd");
  return list;
}

auto NetConfigDataJsonParser::ParseToPicList(const JsonValue& data) -> Parsed<TempData_PicList>
{
  // No end flag is read, since this list isn't handled as one page of a longer one.
  return ParsePictures<TempData_PicList>(data, &ParseToGalleryPicture);
}

}  // namespace vessa
