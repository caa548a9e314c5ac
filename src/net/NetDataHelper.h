#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/PicData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "net/NetFeatureConfig.h"

// Gives the screens access to the server's data that is already loaded. To request data from the server, use
// NetConfigDataLoadHelper. Use returned pointers only at once, since the data can change. Null means that
// nothing is loaded, unlike an empty list. Before the data sets exist, the functions return null, false, 0 or
// an empty list.
namespace vessa {

// The days that the list of daily pictures covers.
struct DateTimeRangeResult {
  DateTime beginDt;  // newest day
  DateTime endDt;
  bool haveNetData = false;    // true if the days are from a list loaded in this run
  bool haveLocalData = false;  // true if the days are from a list of an earlier run
};

// Which files of a picture were downloaded before its release day.
struct PreloadPictureInfo {
  std::string picName;
  bool thumbnail = false;  // whether the thumbnail was downloaded
  bool npic = false;       // whether the picture file was downloaded
  DateTime date;
};
REFLECT(PreloadPictureInfo, picName, thumbnail, npic, date)

struct NetBannerConfig;
struct NetEventConfig;
struct NetSelectSetConfig;
struct RecommendData;
struct TempData_DailyPicture;
struct TempData_GalleryPicture;
enum class RecommendDataType : std::int32_t;

namespace NetDataHelper {

using Names = std::vector<std::string>;

// Returns the classes in the order of the gallery's tabs.
const std::vector<PictureClass>* GetAllPicClass();
const PictureClass* GetPicClassById(int classId);
const PictureClass* GetPicClassByName(const std::string& className);
// Stores the player's own order of the tabs. "order" must contain all classes.
void SaveCustomPicClass(const std::vector<PictureClass>& order);
void ClearCustomList();  // forgets the player's own order of the tabs
const Names* GetNetPictureList(int classId);
// Returns a number that changes when the list is replaced, but not when names are appended.
int GetNetPictureListRevision(int classId);
PicDataPtr GetGalleryPictureData(const std::string& picName);
bool IsNetPictureListLoading(int classId);
bool IsNetPictureListEnd(int classId);
bool IsNeedRequestData(int classId);
bool IsLaodDataInDay(int classId, DateTime day);

// Pictures that are downloaded before their release day, see PreloadPictureManager.
const PreloadPictureInfo* GetPreloadPictureInfo(const std::string& picName);
void AddPreloadPictureInfo(const PreloadPictureInfo& info);
void AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures);
void AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures);

// Finds a picture in any catalogue. includeBackup also searches NetBackupPictureDataProxy.
PicDataPtr GetGenericPicData(const std::string& picName, bool includeBackup = true);

const Names* GetDailyPictureDataList();
PicDataPtr GetDailyPictureData(const std::string& picName);
std::shared_ptr<DailyPicture> GetDailyPictureByDayTime(DateTime day);
std::string GetDailyPicNameByDate(DateTime date);
DateTimeRangeResult GetDailyDateRange();
bool CheckDailyDataVisible(DateTime date);
bool IsDailyListEnd();
bool IsDailyListLoading();
bool IsDailyListNeedRequest();

std::vector<const NetFeatureConfig*> GetNetFeatureConfigList();  // in the server's order
std::vector<const NetFeatureConfig*> GetAllFeatureConfigs();
const NetFeatureConfig* GetNetFeatureConfig(const std::string& featureId);
FeatureThemeType GetFeatureType(const std::string& featureId);
// With checkRecord, a picture that was finished once counts even if the player has deleted it since.
bool IsFeatureAllFinished(const std::string& featureId, bool checkRecord);
bool IsFeatureAllFinished(const NetFeatureConfig* config, bool checkRecord);
// x: finished pictures, y: all pictures that the collection will have
Vec2Int GetFeatureFinishProgress(const NetFeatureConfig* config, bool checkRecord);
bool IsNetFeatureListEnd();
bool IsNetFeatureListLoading();
bool IsNetFeatureListNeedRequest();
PicDataPtr GetFeaturePictureData(const std::string& picName);
const FeaturePicInfo* GetPicFeaturePicInfo(const std::string& picName);
PicDataPtr GetFreatureStoryRewardPicData(const NetFeatureConfig* config);
bool IsFeatureStoryRewardPic(const std::string& picName, const NetFeatureConfig* config);
int GetFeatureRewardCount(const std::string& featureId, FeatureRewardType type);
int GetFeatureRewardCount_hint(const std::string& featureId);
int GetFeatureRewardCount_video(const std::string& featureId);
int GetFeatureRewardCount_pic(const std::string& featureId);

std::vector<const NetSelectSetConfig*> GetSelectSetConfigList();  // in the server's order
const NetSelectSetConfig* GetSelectSetConfig(const std::string& id);
PicDataPtr GetSelectSetPictureData(const std::string& picName);
bool IsSelectSetListEnd();
bool IsSelectSetListLoading();
bool IsSelectSetNeedRequest();
Vec2Int GetSelectSetFinishProgress(const NetSelectSetConfig* config, bool checkRecord);

const std::vector<NetEventConfig>* GetNetEventConfigs();
bool IsEventListLoading();
bool IsEventListNeedRequest();
// whether the player has seen this item of the news, so that it is no longer marked as new
bool IsRemovedEventConfigNewTag(int newsId);
void RemovedEventConfigNewTag(int newsId);
const std::vector<NetBannerConfig>* GetNetBannerConfigs();

PicDataPtr GetBackupPicData(const std::string& picName);
const RecommendData* GetRecommendPictureList(const std::string& picName, RecommendDataType type);
// Returns the kind of recommendations for the player's test group, or nothing if the group gets none.
std::optional<RecommendDataType> GetRecommendDataTypeByABTest();
// With checkCount, returns null if there are five pictures or fewer.
const Names* GetPersonalRecommendPictureList(bool checkCount);
const Names* GetGalleryRecomPicList();  // the hot pictures of the day

void AddOrModifyUiImage(const std::string& imageName, const std::string& url);

bool IsShowComment();  // whether the game may ask the player for a rating

}  // namespace NetDataHelper

}  // namespace vessa
