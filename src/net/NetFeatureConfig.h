#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

enum class FeatureThemeType : std::int32_t { Picture, Books };
enum class FeatureRewardType : std::int32_t { Hint, Video, Pic };

// A reward for finishing a collection.
struct FeatureReward {
  FeatureRewardType rewardType{};
  int rewardCount = 0;
  std::string picName;  // name of the picture if the reward is a picture; otherwise empty
};
REFLECT(FeatureReward, rewardType, rewardCount, picName)

// A chapter of a story.
struct FeatureGroupInfo {
  int id = 0;
  int order = 0;
  std::string desc_key;
  std::vector<std::string> images;
};
REFLECT(FeatureGroupInfo, id, order, desc_key, images)

// A themed collection of pictures, also called a feature.
struct NetFeatureConfig {
  std::string featureId;
  int showPicRow = 0;
  int order = 0;
  float listPicHeight = 0;
  bool isShowProcess = false;
  FeatureThemeType type{};
  DateTime unlockDate;
  DateTime expireDate;
  std::string title;  // title and describe are keys of translated texts
  std::string describe;
  std::string listPic;  // listPic, detailPic, authorPic and badgePic are names of images
  std::string detailPic;
  std::string outerLink;
  std::string authorPic;
  std::string authorName;
  std::string badgePic;
  int featureLength = 0;             // number of pictures that the collection will have
  std::vector<std::string> picList;  // names of the pictures, without the reward picture
  std::vector<FeatureReward> rewardList;
  std::vector<FeatureGroupInfo> groupInfos;
};
REFLECT(NetFeatureConfig, featureId, showPicRow, order, listPicHeight, isShowProcess, type, unlockDate,
        expireDate, title, describe, listPic, detailPic, outerLink, authorPic, authorName, badgePic,
        featureLength, picList, rewardList, groupInfos)

// The collection that a picture belongs to.
struct FeaturePicInfo {
  std::string picName;
  std::string featureId;
  FeatureThemeType type{};
  std::string featureBadgePic;
  // featureStoryDescBrief and featureStoryDesc are keys of translated texts
  std::string featureStoryDescBrief;
  std::string featureStoryDesc;
  std::string featurePicTile;
};
REFLECT(FeaturePicInfo, picName, featureId, type, featureBadgePic, featureStoryDescBrief, featureStoryDesc,
        featurePicTile)

}  // namespace vessa
