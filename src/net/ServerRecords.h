#pragma once

#include <string>
#include <vector>

#include "engine/DateTime.h"
#include "paint/PicData.h"

// What the server's documents hold, as plain records. They live until their reader has taken what it keeps.
namespace vessa {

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
  std::string featureBadgePic;  // the file name of its path
  std::string featureBadgePath;
  std::string featureBadgeMd5;
  int featureType = 0;
  std::string featureStoryDescBrief;
  std::string featureStoryDesc;
  std::string featurePicName;
  std::string picTags;
};

struct TempData_GalleryPicture : TempData_BasePicture {
  DateTime picExpireDate;
  DateTime picVipUnlockDate;  // no document fills it: the smallest date
  std::string picUnlockType;
  std::string picUnlockNumber;
  std::string picJigsawId;
  int picOrder = 0;
  std::string grayScale;
  int picExtraType = 0;
  int picCornerMask = 0;
};
struct TempData_DailyPicture : TempData_BasePicture {};
struct TempData_FeaturePicture : TempData_GalleryPicture {};
struct TempData_FacebookPicture : TempData_BasePicture {};

struct TempData_GalleryPicList {
  bool isEnd = false;
  int picLength = 0;
  std::vector<TempData_GalleryPicture> picList;
};
struct TempData_GalleryFirstList : TempData_GalleryPicList {
  std::string picClass;
  std::string countryCode;
};
struct TempData_DailyPicList {
  bool isEnd = false;
  int picLength = 0;
  std::vector<TempData_DailyPicture> picList;
};
struct TempData_PicList {
  int picLength = 0;
  std::vector<TempData_GalleryPicture> picList;
};

}  // namespace vessa
