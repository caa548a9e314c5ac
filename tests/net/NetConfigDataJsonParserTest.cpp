#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "net/NetConfigDataJsonParser.h"

using namespace vessa;
using namespace NetConfigDataJsonParser;

namespace {

JsonValue Read(const std::string& text)
{
  JsonValue json;
  EXPECT_TRUE(FromJson(text, json)) << text;
  return json;
}

}  // namespace

TEST(NetConfigDataJsonParser, ReadsPicturesDespiteInvalidFields)
{
  const Application app;
  const auto parse = [](const std::string& members) {
    return ParseToGalleryPicture(Read(R"({"picName": "bear", )" + members + "}"));
  };
  EXPECT_EQ(parse(R"("picUnlockDate": "20240307T12:00")")->picUnlockDate, DateTime(2024, 3, 7));
  EXPECT_NE(parse(R"("picUnlockDate": "20241307")")->picUnlockDate.Year(), 1)
      << "now, where it can't be read";
  EXPECT_EQ(ParseToFeaturePicture(Read(R"({"picName": "bear", "picUnlockDate": "2024"})"))->picUnlockDate,
            DateTime::Min());
  EXPECT_EQ(parse(R"("picType": "6", "picOrder": 2.0)")->picType, 6);
  EXPECT_EQ(parse(R"("picUnlockNumber": 0.5)")->picUnlockNumber, "0.5");
  EXPECT_EQ(parse(R"("picBadge": [{"value": 2}, {"value": "5"}])")->picCornerMask, 5);
  EXPECT_EQ(parse(R"("picAssets": "none")")->picNpic, AssetInfo());
  EXPECT_EQ(parse(R"("picFeatureInfo": {"featureBadgePath": "a/b.c/badge.png?v=2"})")->featureBadgePic,
            "badge");
  EXPECT_FALSE(ParseToGalleryPicture(Read(R"({"picName": ""})")));
  EXPECT_FALSE(ParseToGalleryPicture(Read(R"({"picName": "../bear"})")));

  EXPECT_FALSE(ParseToGalleryPicList(Read("{}")));
  EXPECT_FALSE(ParseToGalleryPicList(Read(R"({"picList": "none"})")));
  const auto list =
      ParseToGalleryPicList(Read(R"({"isEnd": "True", "picList": [7, {}, {"picName": "bear"}]})"));
  ASSERT_TRUE(list);
  EXPECT_TRUE(list->isEnd);
  EXPECT_EQ(list->picLength, 1);
  EXPECT_FALSE(ParseToGalleryPicList(Read(R"({"isEnd": 1, "picList": []})"))->isEnd);
}

TEST(NetConfigDataJsonParser, ReadsCollectionsWithTheirRewards)
{
  const Application app;
  const auto target = ParseToTargetFeatureConfig(Read(R"({"feature": {
      "featureId": "sea", "featureType": 2, "badgePicPath": "images/shell.png", "offset": 3,
      "pics": [{"picName": "whale"}, "no picture"],
      "rewardList": [{"rewardType": "Picture", "rewardCount": 1},
                     {"rewardType": "Picture", "rewardCount": 1, "extraInfo": {"picName": "shark"}},
                     {"rewardType": "Video", "rewardCount": 0},
                     {"rewardType": "Surprise", "rewardCount": 2}, 5]}})"));
  ASSERT_TRUE(target);
  const TempData_FeatureConfig& feature = target->featureConfig;
  EXPECT_EQ(target->offset, 3);
  EXPECT_EQ(feature.type, FeatureThemeType::Books);
  ASSERT_EQ(feature.pics.size(), 2u);
  EXPECT_EQ(feature.pics[1].picName, "shark");
  EXPECT_EQ(feature.pics[1].featureBadgePic, "shell");
  EXPECT_EQ(feature.rewardPicName, "shark");
  ASSERT_EQ(feature.featureRewards.size(), 2u);
  EXPECT_EQ(feature.featureRewards[1].rewardType, FeatureRewardType::Hint);
  EXPECT_EQ(feature.featureRewards[1].rewardCount, 2);
  EXPECT_FALSE(ParseToTargetFeatureConfig(Read("{}")));
}

TEST(NetConfigDataJsonParser, ReadsSwitchesLinksBulletinsAndOtherRecords)
{
  const Application app;
  const auto config = ParseToGroupConfig(Read(R"({"a": 1, "b": {"c": []}, "d": null, "e": "B"})"));
  EXPECT_EQ(config->globalConfig,
            (std::map<std::string, std::string>{{"a", "1"}, {"b", R"({"c":[]})"}, {"e", "B"}}));
  EXPECT_EQ(ParseToLanaugeConfig(Read(R"({"version": 3, "language": {"a": "", "b": "B"}})"))->dic.size(), 1u);

  EXPECT_TRUE(ParseToEventConfigList(Read("{}")));
  EXPECT_FALSE(ParseToAdStrategyConfig(Read("{}")));
  const auto flips = ParseToFlipCardConfig(
      Read(R"({"flips": [{"id": 1, "pics": []}, {"id": 2, "pics": [], "rewardImgs": []}]})"));
  ASSERT_EQ(flips->flips.size(), 1u);
  EXPECT_EQ(flips->flips[0].id, 2);

  const auto link =
      ParseToFacebookPicConfig(Read(R"({"picList": [{"picId": "bear"}], "rewardInfo": {"rewardList":
      [{"rewardType": "Video", "rewardCount": 3}, {"rewardType": "Picture"}]}})"));
  EXPECT_TRUE(link->picList.empty());
  ASSERT_EQ(link->rewardInfo->rewardList.size(), 2u);
  EXPECT_EQ(link->rewardInfo->rewardList[0].rewardType, RedeemingRewardType::Token);
  EXPECT_EQ(link->rewardInfo->rewardList[1].rewardType, RedeemingRewardType::Unknown);

  const auto bulletins = ParseToBulletinConfig(Read(
      R"({"bulletins": [{"actionType": "x", "asset": "{\"img_bg\": \"{\\\"path\\\": \\\"a.png\\\"}\"}"}]})"));
  ASSERT_EQ(bulletins->length, 1);
  EXPECT_EQ(bulletins->bulletins[0].assetUrl.img_bg.path, "a.png");

  const auto hot =
      ParseToGalleryRecomHotConfig(Read(R"({"config": {"incentive_video_position": "1,3"}, "images": []})"));
  EXPECT_EQ(hot->param->rvPosition, (std::vector{1, 3}));
  EXPECT_EQ(hot->param->resetDaysCount, 4);
  EXPECT_FALSE(
      ParseToGalleryRecomHotConfig(Read(R"({"config": {"incentive_video_position": "1,x"}, "images": []})")));
}
