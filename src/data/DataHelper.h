#pragma once

#include <string>
#include <vector>

#include "data/MyPictureInfo.h"
#include "data/PicData.h"
#include "data/Props.h"
#include "engine/base/DateTime.h"
#include "framework/Opener.h"

// Functions with which screens and logic read and change the player's data. Before the data is loaded, they
// return safe defaults such as 0, false or null.
namespace vessa {

namespace DataHelper {

using Names = std::vector<std::string>;

// The list from which a picture was opened. It decides which catalogue is searched for the picture.
enum class PicTypeInUI : std::int32_t { baseType, gallery, daily, feature, bonus, recommend, selectSet };

// Returns the picture from the first catalogue that contains it.
PicDataPtr GetGenericPicData(const std::string& picName);
PicDataPtr GetPicDataWithType(const std::string& picName, PicTypeInUI type);
PicDataPtr GetBuiltinPicData(const std::string& picName);
bool IsBuiltinPicData(const std::string& picName);
const Names* GetBuiltinPicList();  // in display order
bool IsWallpaperPic(const std::string& picName);
bool IsJigsawPic(const std::string& picName);
// Returns the jigsaw with this ID, or null if it is unknown.
std::shared_ptr<JigsawPictureGroup> GetJigsawPictureByJigsawId(const std::string& jigsawId);
// Returns the jigsaw that contains this picture, or null if there is none.
std::shared_ptr<JigsawPictureGroup> GetJigsawPictureByPicName(const std::string& picName);
// whether all pictures in the group of this picture are finished
bool IsJigsawGroupAllFinish(const std::string& picName);
// whether at least one picture of the group was started
bool IsJigsawGroupHasPainted(const JigsawPictureGroup& group);
std::string GetPicFeatureId(const std::string& picName);
bool PicClassIsLocked(int classId);  // true if the player can't move the tab of this class
bool IsPictureFileLocalExist(const std::string& picName, PicTextureType type, PicAspectType aspect);

std::vector<const MyPictureInfo*> GetAllMyPic();  // the newest first
int GetAllMyPicCount();
std::vector<const MyPictureInfo*> GetAllFinishPic();
int GetAllFinishPicCount();
// names of all pictures ever finished, including those deleted since
const Names* GetRecordFinishedPicture();
int GetRecordFinishedPicCount();
const MyPictureInfo* GetMyPic(const std::string& picName);
bool IsPictureHasPainted(const std::string& picName);
// Whether the player's painting of this picture is finished. False after the painting was deleted or
// restarted.
bool IsPictureHasFinished(const std::string& picName);
// Whether the player has ever finished this picture, even if the painting was deleted or restarted since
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
// Numbers that change whenever the data changes, see Revision. GetWorksRevision() changes with the player's
// paintings, his disliked pictures and those that he has unlocked.
int GetWorksRevision();
int GetFinishedRevision();
int GetDislikeRevision();
// true if a finished picture lacks one of its painted thumbnails
bool IsPicShouldRecover(const std::string& picName);
bool IsPicShouldRecove_Paint_Low(const std::string& picName, bool onlyFinished);

// whether the picture opens without a token or a video
bool GetPicUnlokData(const std::string& picName, PicTypeInUI type);
bool GetPicUnlokData(const PicDataPtr& picture);
bool IsPicHasWatchedUnlockVideo(const std::string& picName);
void AddWatchUnlockVideoPic(const std::string& picName);
// whether shared images of this picture have no watermark
bool IsPicRemoveWatermark(const std::string& picName);
bool IsPictureHasRemoveWatermark(const std::string& picName);
bool RemovePictureWatermark(const std::string& picName);
bool IsJigsawHasRemoveWatermark(const std::string& jigsawId);
bool RemoveJigsawWaterMark(const std::string& jigsawId);

const Names* GetAllMyFavouritePic();
bool IsPicMyFavourite(const std::string& picName);
void RecordFavouritePic(const std::string& picName);
void RemoveFavouritePic(const std::string& picName);
const Names* GetDislikePicList();
bool IsDisLikePicture(const std::string& picName);
// A group counts as a favourite if at least one of its pictures is one. Adding or removing a group changes
// all its pictures.
void AddGroupFavourite(const BasePictureGroup& group);
void RemoveGroupFavourite(const BasePictureGroup& group);
bool IsGroupMyFavourite(const BasePictureGroup& group);
void AddDislikePicture(const Names& picNames);
void RemoveDislikePicture(const Names& picNames);

int GetPropCount(PropType type);
int GetPropCount_Show(PropType type);  // the number that counters on the screen show
// Adds props, or spends them if count is negative. Returns false and changes nothing if the player has too
// few.
bool AddPropCount(int count, PropType type, PropChangedReason reason, PropChangeWish wish = {});
inline bool AddPropCount(int count, PropType type, PropChangedReason reason, bool autoOpenRewardWindow,
                         bool saveImmediately = false)
{
  return AddPropCount(count, type, reason, PropChangeWish{autoOpenRewardWindow, saveImmediately});
}
bool AddMultiPropCount(const std::vector<AddPropInfo>& props, PropChangedReason reason,
                       bool autoOpenRewardWindow = false);
void AddPropCount_Show(PropType type, int count);

// Returns whether the reward of a collection isn't earned yet, is waiting or was received.
FeatureRewardStatus GetFeatureRewardType(const std::string& featureId);
// Give the reward of a finished collection. Return false if the collection isn't finished or its reward was
// already received. Defined in collections/features/FeaturePresent.cpp.
bool GatherFeatureReward(const std::string& featureId);
bool GatherFeatureReward_Story(const std::string& featureId);

bool IsNeedUpdateApp();
bool IsDarkMode();  // whether the dark skin applies, according to the player's setting and that of the device
// Limits how often the player can open something. Returns false if the last accepted click was less than
// "seconds" ago. Lists and buttons share this limit, so that two quick touches don't open two screens.
bool CheckAndSetClickGolalCD(float seconds = 0.5f);
// These functions return the time of the game clock, which developers can change.
DateTime GetDate();  // current date in the time zone of the device
DateTime GetTime();
std::int64_t GetTimeStamp();  // in seconds since 1970 UTC

// Functions that higher folders provide, see Opener.h

inline constinit Opener<void(int count, AchievementRewardType type, int picClassId)>
    AddAchievementFinishCount;
inline constinit Opener<void()> DeleteAchievements;
inline constinit Opener<void(const std::string& name)> AddGuideStep;
inline constinit Opener<bool(const std::string& name)> IsFinishedGuideStep;

}  // namespace DataHelper

}  // namespace vessa
