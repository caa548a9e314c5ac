#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

// Row types of the shipped tables, which are made from the JSON files in assets/tables. The order of the
// members is that of the binary files. Members ending in _Ref point to rows of other tables and are null if
// the ID is unknown.
namespace vessa::GameConfig {

using std::string;
template <class T>
using List = std::vector<T>;
template <class T>
using Optional = std::shared_ptr<T>;

enum class ExampleEnum : std::int32_t { Man = 1, Woman };
REFLECT_ENUM(ExampleEnum, Man, Woman)

// Row of an example table that only tests use.
struct ExampleLine {
  int Id = 0;
  string Name;
  ExampleEnum Type{};
  int Count = 0;
  string Icon;
  Optional<string> Desc;
  Optional<int> RewardId;
};
REFLECT(ExampleLine, Id, Name, Type, Count, Icon, Desc, RewardId)

// A pet: its templates, its idle animations and the clothes that it wears at first.
struct PetTableData {
  int Id = 0;
  string Name;
  string UIHighRes;
  string UILowRes;
  string SceneRes;
  float IdleTime = 0;
  List<string> IdleAnims;
  List<int> InitClothingList;
};
REFLECT(PetTableData, Id, Name, UIHighRes, UILowRes, SceneRes, IdleTime, IdleAnims, InitClothingList)

enum class PetClothingType : std::int32_t { Hat = 1, Coat, Decorate };
REFLECT_ENUM(PetClothingType, Hat, Coat, Decorate)

// Something that a pet can wear, how it is unlocked, and the picture that must be painted to get it.
struct PetClothingTableData {
  int Id = 0;
  string Name;
  bool IsHoldingItem = false;
  PetClothingType Type{};
  string Skin;
  List<string> UISkeletalRes;
  List<string> SceneSkeletalRes;
  string SkeletalFollowRoot;
  string Icon;
  int Pet = 0;
  int UnlockType = 0;
  List<string> UnlockParams;
  string PictureID;
  string EarlierPictureID;  // Players who have started this picture continue with it instead of PictureID.
  string ShowName;
  string Desc;
  string Tips;
  bool IsShowing = false;
  int SortIndex = 0;

  const PetTableData* Pet_Ref = nullptr;
};
REFLECT(PetClothingTableData, Id, Name, IsHoldingItem, Type, Skin, UISkeletalRes, SceneSkeletalRes,
        SkeletalFollowRoot, Icon, Pet, UnlockType, UnlockParams, PictureID, EarlierPictureID, ShowName, Desc,
        Tips, IsShowing, SortIndex)

// A group of topics for the question what the player likes to paint.
struct ForuTagConfigData {
  string Id;
  List<string> SubTags;
};
REFLECT(ForuTagConfigData, Id, SubTags)

// One day of a check-in round or of the Valentine event, with its reward.
struct SignConfigTempData {
  string Id;
  int DayOrder = 0;
  int RoundOrder = 0;
  int RoundType = 0;
  string RewardProp;
  int PropCount = 0;
  List<string> RewardPics;
};
REFLECT(SignConfigTempData, Id, DayOrder, RoundOrder, RoundType, RewardProp, PropCount, RewardPics)

// A day on which players who aren't signed in are asked to do so. Day 1 is the day of the first start.
struct CheckLoginConfigData {
  string Id;
  int Retention = 0;
};
REFLECT(CheckLoginConfigData, Id, Retention)

// A box of the Christmas event, or the reward for opening all boxes.
struct ChristmasSignConfigData {
  int Id = 0;
  int Type = 0;
  List<string> RewardPictures;
  List<string> StableRewards;
  List<string> NormalRewards;
};
REFLECT(ChristmasSignConfigData, Id, Type, RewardPictures, StableRewards, NormalRewards)

enum class FlowerType : std::int32_t { Normal = 1, Special };
REFLECT_ENUM(FlowerType, Normal, Special)

// A flower of the garden: how it grows, its rewards and its images.
struct TbSeasonFlowerConfig {
  int Id = 0;
  string Name;
  FlowerType Type{};
  int MaxLevel = 0;
  List<int> Exp;
  List<string> ProgressRewards;
  string PictureReward;
  int Order = 0;
  string ResWarehouseIcon;
  string ResWarehouseGrayIcon;
  string ResWarehouseSkeletal;
  string ResPath;
  string SeedIcon;
};
REFLECT(TbSeasonFlowerConfig, Id, Name, Type, MaxLevel, Exp, ProgressRewards, PictureReward, Order,
        ResWarehouseIcon, ResWarehouseGrayIcon, ResWarehouseSkeletal, ResPath, SeedIcon)

// A season of the garden: its times, flowers and rewards.
struct TbSeasonConfig {
  int Id = 0;
  string Title;
  string StartTime;
  string ValidEndTime;
  string EndTipTime;
  string EndTime;
  List<int> ActivityList;
  List<int> Flowers;
  int CupId = 0;
  List<int> FlowerUnlockTime;
  string FlowerUnlockTimeThreshold;
  List<int> FlowerUnlockSecondTime;
  List<string> SeasonRewards;
  List<string> SeasonFixedRewards;
  int InitNpkCount = 0;
  int PaintNpkCount = 0;
  int PaintDailyCount = 0;
  int PurchaseLimit = 0;
  int PurchaseNpkCount = 0;

  List<const TbSeasonFlowerConfig*> Flowers_Ref;  // rows of the IDs in Flowers, in the same order
};
REFLECT(TbSeasonConfig, Id, Title, StartTime, ValidEndTime, EndTipTime, EndTime, ActivityList, Flowers, CupId,
        FlowerUnlockTime, FlowerUnlockTimeThreshold, FlowerUnlockSecondTime, SeasonRewards,
        SeasonFixedRewards, InitNpkCount, PaintNpkCount, PaintDailyCount, PurchaseLimit, PurchaseNpkCount)

// The vase (cup) that a season adds to the player's collection.
struct TbSeasonCupConfig {
  int Id = 0;
  int StageCount = 0;
  int Order = 0;
  string ShadowIconRes;
  string IconRes;
};
REFLECT(TbSeasonCupConfig, Id, StageCount, Order, ShadowIconRes, IconRes)

// A text of the splash screen in all languages.
struct TbEarlyLanguageConfig {
  string Key;
  string ChineseSimplified;
  string ChineseTraditional;
  string English;
  string French;
  string German;
  string Indonesian;
  string Japanese;
  string Korean;
  string Polish;
  string Portuguese;
  string Russian;
  string Spanish;
  string Turkish;
};
REFLECT(TbEarlyLanguageConfig, Key, ChineseSimplified, ChineseTraditional, English, French, German,
        Indonesian, Japanese, Korean, Polish, Portuguese, Russian, Spanish, Turkish)

}  // namespace vessa::GameConfig
