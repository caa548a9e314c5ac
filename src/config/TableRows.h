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

struct ForuTagConfigData {
  string Id;
  List<string> SubTags;
};
REFLECT(ForuTagConfigData, Id, SubTags)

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

struct CheckLoginConfigData {
  string Id;
  int Retention = 0;
};
REFLECT(CheckLoginConfigData, Id, Retention)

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

struct TbSeasonCupConfig {
  int Id = 0;
  int StageCount = 0;
  int Order = 0;
  string ShadowIconRes;
  string IconRes;
};
REFLECT(TbSeasonCupConfig, Id, StageCount, Order, ShadowIconRes, IconRes)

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
