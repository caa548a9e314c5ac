#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/PicData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "net/NetFeatureConfig.h"

// What screens ask of the server's data. Nothing here asks the server, see NetConfigDataLoadHelper. Lists and
// records are handed out for the duration of a call: null means none, which an empty list does not. Before
// the data is there, each question has its safe answer.
namespace vessa {

struct DateTimeRangeResult {
  DateTime beginDt;  // the newest day
  DateTime endDt;
  bool haveNetData = false;    // of this run
  bool haveLocalData = false;  // of earlier ones
};

struct PreloadPictureInfo {
  std::string picName;
  bool thumbnail = false;  // was loaded
  bool npic = false;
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

// Gallery

const std::vector<PictureClass>* GetAllPicClass();  // as the tabs stand
const PictureClass* GetPicClassById(int classId);
const PictureClass* GetPicClassByName(const std::string& className);
void SaveCustomPicClass(const std::vector<PictureClass>& order);  // all of them, as the player wants them
void ClearCustomList();  // forgets the player's own order of the tabs
const Names* GetNetPictureList(int classId);
int GetNetPictureListRevision(int classId);  // another one: more than new names at the end
PicDataPtr GetGalleryPictureData(const std::string& picName);
bool IsNetPictureListLoading(int classId);
bool IsNetPictureListEnd(int classId);
bool IsNeedRequestData(int classId);
bool IsLaodDataInDay(int classId, DateTime day);

// Pictures that are fetched ahead of their day, see PreloadPictureManager.
const PreloadPictureInfo* GetPreloadPictureInfo(const std::string& picName);
void AddPreloadPictureInfo(const PreloadPictureInfo& info);
void AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures);
void AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures);

// The first catalogue that knows the picture.
PicDataPtr GetGenericPicData(const std::string& picName, bool includeBackup = true);

// Daily pictures

const Names* GetDailyPictureDataList();
PicDataPtr GetDailyPictureData(const std::string& picName);
std::shared_ptr<DailyPicture> GetDailyPictureByDayTime(DateTime day);
std::string GetDailyPicNameByDate(DateTime date);
DateTimeRangeResult GetDailyDateRange();
bool CheckDailyDataVisible(DateTime date);
bool IsDailyListEnd();
bool IsDailyListLoading();
bool IsDailyListNeedRequest();

// Features. With checkRecord a picture that was finished once counts, even if the player has deleted it.

std::vector<const NetFeatureConfig*> GetNetFeatureConfigList();  // as the pages have brought them
std::vector<const NetFeatureConfig*> GetAllFeatureConfigs();
const NetFeatureConfig* GetNetFeatureConfig(const std::string& featureId);
FeatureThemeType GetFeatureType(const std::string& featureId);
bool IsFeatureAllFinished(const std::string& featureId, bool checkRecord);
bool IsFeatureAllFinished(const NetFeatureConfig* config, bool checkRecord);
Vec2Int GetFeatureFinishProgress(const NetFeatureConfig* config, bool checkRecord);  // finished, of how many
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

// Curated sets

std::vector<const NetSelectSetConfig*> GetSelectSetConfigList();  // as the pages have brought them
const NetSelectSetConfig* GetSelectSetConfig(const std::string& id);
PicDataPtr GetSelectSetPictureData(const std::string& picName);
bool IsSelectSetListEnd();
bool IsSelectSetListLoading();
bool IsSelectSetNeedRequest();
Vec2Int GetSelectSetFinishProgress(const NetSelectSetConfig* config, bool checkRecord);

// News and banners

const std::vector<NetEventConfig>* GetNetEventConfigs();
bool IsEventListLoading();
bool IsEventListNeedRequest();
bool IsRemovedEventConfigNewTag(int newsId);  // the player has seen the item
void RemovedEventConfigNewTag(int newsId);
const std::vector<NetBannerConfig>* GetNetBannerConfigs();

// Pictures that came by name, and those that the server recommends

PicDataPtr GetBackupPicData(const std::string& picName);
const RecommendData* GetRecommendPictureList(const std::string& picName, RecommendDataType type);
// The kind that the player's test group gets, if any.
std::optional<RecommendDataType> GetRecommendDataTypeByABTest();
// With checkCount only a list of more than five.
const Names* GetPersonalRecommendPictureList(bool checkCount);
const Names* GetGalleryRecomPicList();  // the hot pictures of the day

// Images of the screens, by name

void AddOrModifyUiImage(const std::string& imageName, const std::string& url);

// Questions to the player

bool IsShowComment();  // whether the one for a rating may come at all

}  // namespace NetDataHelper

}  // namespace vessa
