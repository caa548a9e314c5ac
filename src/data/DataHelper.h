#pragma once

#include <string>
#include <vector>

#include "data/MyPictureInfo.h"
#include "data/PicData.h"
#include "data/Props.h"
#include "engine/base/DateTime.h"
#include "framework/Opener.h"

// What screens and logic ask of the player's data, and how they change it, without knowing who owns it.
// Before its owner is ready, each question has its safe answer.
namespace vessa {

namespace DataHelper {

using Names = std::vector<std::string>;

// The list from which a picture was opened, which is where its record is looked for.
enum class PicTypeInUI : std::int32_t { baseType, gallery, daily, feature, bonus, recommend, selectSet };

// Pictures of all catalogues

PicDataPtr GetGenericPicData(const std::string& picName);  // the first catalogue that knows it
PicDataPtr GetPicDataWithType(const std::string& picName, PicTypeInUI type);
PicDataPtr GetBuiltinPicData(const std::string& picName);
bool IsBuiltinPicData(const std::string& picName);
const Names* GetBuiltinPicList();  // in their order
bool IsWallpaperPic(const std::string& picName);
bool IsJigsawPic(const std::string& picName);
std::shared_ptr<JigsawPictureGroup> GetJigsawPictureByJigsawId(const std::string& jigsawId);  // null: unknown
std::shared_ptr<JigsawPictureGroup> GetJigsawPictureByPicName(const std::string& picName);    // likewise
bool IsJigsawGroupAllFinish(const std::string& picName);        // the group that this picture belongs to
bool IsJigsawGroupHasPainted(const JigsawPictureGroup& group);  // at least one of its pictures
std::string GetPicFeatureId(const std::string& picName);
bool PicClassIsLocked(int classId);  // the player can't move its tab
bool IsPictureFileLocalExist(const std::string& picName, PicTextureType type, PicAspectType aspect);

// The player's works

std::vector<const MyPictureInfo*> GetAllMyPic();  // the newest first
int GetAllMyPicCount();
std::vector<const MyPictureInfo*> GetAllFinishPic();
int GetAllFinishPicCount();
const Names* GetRecordFinishedPicture();  // ever finished, also if deleted since
int GetRecordFinishedPicCount();
const MyPictureInfo* GetMyPic(const std::string& picName);
bool IsPictureHasPainted(const std::string& picName);
// Two questions. Among his works stands a finished one of this name now:
bool IsPictureHasFinished(const std::string& picName);
// He has finished it at any time, also if it was deleted or begun anew since:
bool IsPicHaveFinished(const std::string& picName);
float GetPictureProgress(const std::string& picName);
void DeletePicSaveData(const std::string& picName, bool deletePicProgressData);
void DeletePlayerData();
void AddTotalPaintTime(float seconds);
float GetTotalPaintTime();
void RecordPictureEnterCount(const std::string& picName);
int GetPictureEnterCount(const std::string& picName);
int GetAllEnterPicCount();
Names GetRecentPicDatas(RecentPicDataType type, int maxCount = 0, std::int64_t afterTicks = 0);
void RecordRecentPicDatas(RecentPicDataType type, const std::string& picName);
// Another number than before: something has changed since, see Revision.
int GetWorksRevision();  // of works, and of what is blocked or unlocked
int GetFinishedRevision();
int GetDislikeRevision();
bool IsPicShouldRecover(const std::string& picName);  // finished, but a painted thumbnail is gone
bool IsPicShouldRecove_Paint_Low(const std::string& picName, bool onlyFinished);

// Unlocks and watermarks

bool GetPicUnlokData(const std::string& picName, PicTypeInUI type);  // whether it opens without a video
bool GetPicUnlokData(const PicDataPtr& picture);
bool IsPicHasWatchedUnlockVideo(const std::string& picName);
void AddWatchUnlockVideoPic(const std::string& picName);
bool IsPicRemoveWatermark(const std::string& picName);  // what is shared goes without it
bool IsPictureHasRemoveWatermark(const std::string& picName);
bool RemovePictureWatermark(const std::string& picName);
bool IsJigsawHasRemoveWatermark(const std::string& jigsawId);
bool RemoveJigsawWaterMark(const std::string& jigsawId);

// Favourites and dislikes

const Names* GetAllMyFavouritePic();
bool IsPicMyFavourite(const std::string& picName);
void RecordFavouritePic(const std::string& picName);
void RemoveFavouritePic(const std::string& picName);
const Names* GetDislikePicList();
bool IsDisLikePicture(const std::string& picName);
// Of pictures that belong together: all become favourites, and one of them makes the group one.
void AddGroupFavourite(const BasePictureGroup& group);
void RemoveGroupFavourite(const BasePictureGroup& group);
bool IsGroupMyFavourite(const BasePictureGroup& group);
void AddDislikePicture(const Names& picNames);
void RemoveDislikePicture(const Names& picNames);

// Hints, tokens and buckets

int GetPropCount(PropType type);
int GetPropCount_Show(PropType type);  // as counters show it
// False, and nothing changed: there are fewer than are spent.
bool AddPropCount(int count, PropType type, PropChangedReason reason, PropChangeWish wish = {});
inline bool AddPropCount(int count, PropType type, PropChangedReason reason, bool autoOpenRewardWindow,
                         bool saveImmediately = false)
{
  return AddPropCount(count, type, reason, PropChangeWish{autoOpenRewardWindow, saveImmediately});
}
bool AddMultiPropCount(const std::vector<AddPropInfo>& props, PropChangedReason reason,
                       bool autoOpenRewardWindow = false);
void AddPropCount_Show(PropType type, int count);

// What a finished collection brings, once. False: it isn't finished, or the player has it.
FeatureRewardStatus GetFeatureRewardType(const std::string& featureId);
// What it brings is decided, and these are written, in collections/features/FeaturePresent.cpp.
bool GatherFeatureReward(const std::string& featureId);
bool GatherFeatureReward_Story(const std::string& featureId);

// Settings, screens and time

bool IsNeedUpdateApp();
bool IsDarkMode();  // whether player and device want the dark skin now
// Lists and buttons share it, so that two quick touches don't open two things. False: the last click that it
// has allowed is less than so many seconds ago.
bool CheckAndSetClickGolalCD(float seconds = 0.5f);
// Of the game clock.
DateTime GetDate();  // today, in the device's time zone
DateTime GetTime();
std::int64_t GetTimeStamp();  // in seconds since 1970

// What higher folders know; they fill these in.

inline constinit Opener<void(int count, AchievementRewardType type, int picClassId)>
    AddAchievementFinishCount;
inline constinit Opener<void()> DeleteAchievements;
inline constinit Opener<void(const std::string& name)> AddGuideStep;
inline constinit Opener<bool(const std::string& name)> IsFinishedGuideStep;

}  // namespace DataHelper

}  // namespace vessa
