#include "net/NetDataHelper.h"

#include <algorithm>

#include "config/ServerConfigHelper.h"
#include "data/DataHelper.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetBackupPictureDataProxy.h"
#include "net/NetBannerDataProxy.h"
#include "net/NetDailyDataProxy.h"
#include "net/NetEventDataProxy.h"
#include "net/NetFeatureDataProxy.h"
#include "net/NetGalleryRecomHotDataProxy.h"
#include "net/NetPictureDataProxy.h"
#include "net/NetRecommendDataProxy.h"
#include "net/NetSelectSetDataProxy.h"
#include "net/NetSpecialConfigDataProxy.h"

namespace vessa {

const std::vector<PictureClass>* NetDataHelper::GetAllPicClass()
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? &proxy->GetClasses().GetAll() : nullptr;
}

const PictureClass* NetDataHelper::GetPicClassById(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetClasses().Find(classId) : nullptr;
}

const PictureClass* NetDataHelper::GetPicClassByName(const std::string& className)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetClasses().Find(className) : nullptr;
}

void NetDataHelper::SaveCustomPicClass(const std::vector<PictureClass>& order)
{
  if (auto* const proxy = NetPictureDataProxy::Get())
    proxy->GetClasses().SaveCustomClassList(order);
}

void NetDataHelper::ClearCustomList()
{
  if (auto* const proxy = NetPictureDataProxy::Get())
    proxy->GetClasses().ClearCustomList();
}

const NetDataHelper::Names* NetDataHelper::GetNetPictureList(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetNetPictureList(classId) : nullptr;
}

int NetDataHelper::GetNetPictureListRevision(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetListRevision(classId) : 0;
}

PicDataPtr NetDataHelper::GetGalleryPictureData(const std::string& picName)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetNetPictureData(picName) : nullptr;
}

bool NetDataHelper::IsNetPictureListLoading(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy && proxy->IsClassDataLoading(classId);
}

bool NetDataHelper::IsNetPictureListEnd(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy && proxy->IsClassDataEnd(classId);
}

bool NetDataHelper::IsNeedRequestData(int classId)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy && proxy->IsNeedRequestData(classId);
}

bool NetDataHelper::IsLaodDataInDay(int classId, DateTime day)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy && proxy->IsLaodDataInDay(classId, day);
}

const PreloadPictureInfo* NetDataHelper::GetPreloadPictureInfo(const std::string& picName)
{
  const auto* const proxy = NetPictureDataProxy::Get();
  return proxy ? proxy->GetClasses().FindPreloaded(picName) : nullptr;
}

void NetDataHelper::AddPreloadPictureInfo(const PreloadPictureInfo& info)
{
  if (auto* const proxy = NetPictureDataProxy::Get())
    proxy->GetClasses().NotePreloaded(info);
}

void NetDataHelper::AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures)
{
  if (auto* const proxy = NetPictureDataProxy::Get())
    proxy->AddPreloadPicture(pictures);
}

void NetDataHelper::AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures)
{
  if (auto* const proxy = NetDailyDataProxy::Get())
    proxy->AddPreloadPicture(pictures);
}

PicDataPtr NetDataHelper::GetGenericPicData(const std::string& picName, bool includeBackup)
{
  for (const auto find :
       {&GetGalleryPictureData, &GetDailyPictureData, &GetFeaturePictureData, &GetSelectSetPictureData}) {
    if (PicDataPtr found = find(picName))
      return found;
  }
  return includeBackup ? GetBackupPicData(picName) : nullptr;
}

const NetDataHelper::Names* NetDataHelper::GetDailyPictureDataList()
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy ? proxy->GetPictureList() : nullptr;
}

PicDataPtr NetDataHelper::GetDailyPictureData(const std::string& picName)
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy ? proxy->GetPicture(picName) : nullptr;
}

std::shared_ptr<DailyPicture> NetDataHelper::GetDailyPictureByDayTime(DateTime day)
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy ? proxy->GetDailyPictureByDayTime(day) : nullptr;
}

std::string NetDataHelper::GetDailyPicNameByDate(DateTime date)
{
  const auto picture = GetDailyPictureByDayTime(date);
  return picture ? picture->picName : "";
}

DateTimeRangeResult NetDataHelper::GetDailyDateRange()
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy ? proxy->GetDateRange() : DateTimeRangeResult();
}

bool NetDataHelper::CheckDailyDataVisible(DateTime date)
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy && proxy->CheckDailyDataVisible(date);
}

bool NetDataHelper::IsDailyListEnd()
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy && proxy->IsEnd();
}

bool NetDataHelper::IsDailyListLoading()
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy && proxy->IsLoading();
}

bool NetDataHelper::IsDailyListNeedRequest()
{
  const auto* const proxy = NetDailyDataProxy::Get();
  return proxy && proxy->IsNeedRequestData();
}

template <class Config>
static std::vector<const Config*> ToPointers(const std::vector<std::shared_ptr<Config>>& configs)
{
  std::vector<const Config*> pointers;
  for (const auto& config : configs)
    pointers.push_back(config.get());
  return pointers;
}

std::vector<const NetFeatureConfig*> NetDataHelper::GetNetFeatureConfigList()
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return ToPointers(proxy ? proxy->GetConfigList() : NetFeatureDataProxy::Configs());
}

std::vector<const NetFeatureConfig*> NetDataHelper::GetAllFeatureConfigs()
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return ToPointers(proxy ? proxy->GetAllConfigs() : NetFeatureDataProxy::Configs());
}

const NetFeatureConfig* NetDataHelper::GetNetFeatureConfig(const std::string& featureId)
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy ? proxy->GetConfig(featureId).get() : nullptr;
}

FeatureThemeType NetDataHelper::GetFeatureType(const std::string& featureId)
{
  const NetFeatureConfig* const config = GetNetFeatureConfig(featureId);
  return config ? config->type : FeatureThemeType::Picture;
}

bool NetDataHelper::IsFeatureAllFinished(const std::string& featureId, bool checkRecord)
{
  return IsFeatureAllFinished(GetNetFeatureConfig(featureId), checkRecord);
}

bool NetDataHelper::IsFeatureAllFinished(const NetFeatureConfig* config, bool checkRecord)
{
  const Vec2Int progress = GetFeatureFinishProgress(config, checkRecord);
  return config && progress.x == progress.y;
}

static Vec2Int CountFinished(const NetDataHelper::Names& picNames, bool checkRecord)
{
  const auto isFinished = checkRecord ? &DataHelper::IsPicHaveFinished : &DataHelper::IsPictureHasFinished;
  return {int(std::ranges::count_if(picNames, isFinished)), int(picNames.size())};
}

Vec2Int NetDataHelper::GetFeatureFinishProgress(const NetFeatureConfig* config, bool checkRecord)
{
  if (!config)
    return {};
  const Vec2Int counted = CountFinished(config->picList, checkRecord);
  return {counted.x, std::max(config->featureLength, counted.y)};
}

bool NetDataHelper::IsNetFeatureListEnd()
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy && proxy->IsEnd();
}

bool NetDataHelper::IsNetFeatureListLoading()
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy && proxy->IsLoading();
}

bool NetDataHelper::IsNetFeatureListNeedRequest()
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy && proxy->IsNeedRequestData();
}

PicDataPtr NetDataHelper::GetFeaturePictureData(const std::string& picName)
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy ? proxy->GetPicture(picName) : nullptr;
}

const FeaturePicInfo* NetDataHelper::GetPicFeaturePicInfo(const std::string& picName)
{
  const auto* const proxy = NetFeatureDataProxy::Get();
  return proxy ? proxy->GetFeaturePicInfoByPicName(picName).get() : nullptr;
}

static const FeatureReward* FindReward(const NetFeatureConfig* config, FeatureRewardType type)
{
  if (!config)
    return nullptr;
  const auto found = std::ranges::find(config->rewardList, type, &FeatureReward::rewardType);
  return found == config->rewardList.end() ? nullptr : &*found;
}

PicDataPtr NetDataHelper::GetFreatureStoryRewardPicData(const NetFeatureConfig* config)
{
  const FeatureReward* const reward = FindReward(config, FeatureRewardType::Pic);
  return reward ? DataHelper::GetPicDataWithType(reward->picName, DataHelper::PicTypeInUI::feature) : nullptr;
}

bool NetDataHelper::IsFeatureStoryRewardPic(const std::string& picName, const NetFeatureConfig* config)
{
  return config && !picName.empty() &&
         std::ranges::any_of(config->rewardList, [&](const FeatureReward& reward) {
           return reward.rewardType == FeatureRewardType::Pic && reward.picName == picName;
         });
}

int NetDataHelper::GetFeatureRewardCount(const std::string& featureId, FeatureRewardType type)
{
  const FeatureReward* const reward = FindReward(GetNetFeatureConfig(featureId), type);
  return reward ? reward->rewardCount : 0;
}

int NetDataHelper::GetFeatureRewardCount_hint(const std::string& featureId)
{
  return GetFeatureRewardCount(featureId, FeatureRewardType::Hint);
}
int NetDataHelper::GetFeatureRewardCount_video(const std::string& featureId)
{
  return GetFeatureRewardCount(featureId, FeatureRewardType::Video);
}
int NetDataHelper::GetFeatureRewardCount_pic(const std::string& featureId)
{
  return GetFeatureRewardCount(featureId, FeatureRewardType::Pic);
}

void NetDataHelper::AddOrModifyUiImage(const std::string& imageName, const std::string& url)
{
  if (auto* const proxy = NetAssetDataProxy::Get())
    proxy->AddOrModifyUiImage(imageName, url);
}

std::vector<const NetSelectSetConfig*> NetDataHelper::GetSelectSetConfigList()
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return ToPointers(proxy ? proxy->GetConfigList() : NetSelectSetDataProxy::Configs());
}

const NetSelectSetConfig* NetDataHelper::GetSelectSetConfig(const std::string& id)
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return proxy ? proxy->GetConfig(id).get() : nullptr;
}

PicDataPtr NetDataHelper::GetSelectSetPictureData(const std::string& picName)
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return proxy ? proxy->GetPicture(picName) : nullptr;
}

bool NetDataHelper::IsSelectSetListEnd()
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return proxy && proxy->IsEnd();
}

bool NetDataHelper::IsSelectSetListLoading()
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return proxy && proxy->IsLoading();
}

bool NetDataHelper::IsSelectSetNeedRequest()
{
  const auto* const proxy = NetSelectSetDataProxy::Get();
  return proxy && proxy->IsNeedRequestData();
}

Vec2Int NetDataHelper::GetSelectSetFinishProgress(const NetSelectSetConfig* config, bool checkRecord)
{
  return config ? CountFinished(config->picList, checkRecord) : Vec2Int();
}

const std::vector<NetEventConfig>* NetDataHelper::GetNetEventConfigs()
{
  const auto* const proxy = NetEventDataProxy::Get();
  return proxy ? proxy->GetNetEventConfigList() : nullptr;
}

bool NetDataHelper::IsEventListLoading()
{
  const auto* const proxy = NetEventDataProxy::Get();
  return proxy && proxy->IsLoading();
}

bool NetDataHelper::IsEventListNeedRequest()
{
  const auto* const proxy = NetEventDataProxy::Get();
  return proxy && proxy->IsNeedRequestData();
}

bool NetDataHelper::IsRemovedEventConfigNewTag(int newsId)
{
  const auto* const proxy = NetEventDataProxy::Get();
  return proxy && proxy->IsRemovedEventConfigNewTag(newsId);
}

void NetDataHelper::RemovedEventConfigNewTag(int newsId)
{
  if (auto* const proxy = NetEventDataProxy::Get())
    proxy->RemoveEventConfigNewTag(newsId);
}

const std::vector<NetBannerConfig>* NetDataHelper::GetNetBannerConfigs()
{
  const auto* const proxy = NetBannerDataProxy::Get();
  return proxy ? proxy->GetNetBannerConfigList() : nullptr;
}

PicDataPtr NetDataHelper::GetBackupPicData(const std::string& picName)
{
  const auto* const proxy = NetBackupPictureDataProxy::Get();
  return proxy ? proxy->GetPictureData(picName) : nullptr;
}

const RecommendData* NetDataHelper::GetRecommendPictureList(const std::string& picName,
                                                            RecommendDataType type)
{
  const auto* const proxy = NetBackupPictureDataProxy::Get();
  return proxy ? proxy->GetRecommendPictureList(picName, type) : nullptr;
}

std::optional<RecommendDataType> NetDataHelper::GetRecommendDataTypeByABTest()
{
  switch (ServerConfigHelper::GetRecommendABTest()) {
    case ServerConfigHelper::RecommendABTestType::B:
      return RecommendDataType::ai;
    case ServerConfigHelper::RecommendABTestType::C:
      return RecommendDataType::tag;
    default:
      return {};
  }
}

const NetDataHelper::Names* NetDataHelper::GetPersonalRecommendPictureList(bool checkCount)
{
  const auto* const proxy = NetRecommendDataProxy::Get();
  return proxy ? proxy->GetPersonalRecommendPictureList(checkCount) : nullptr;
}

const NetDataHelper::Names* NetDataHelper::GetGalleryRecomPicList()
{
  const auto* const proxy = NetGalleryRecomHotDataProxy::Get();
  return proxy ? proxy->GetRecomPicList() : nullptr;
}

bool NetDataHelper::IsShowComment()
{
  const auto* const proxy = NetSpecialConfigDataProxy::Get();
  return proxy && proxy->IsShowComment();
}

}  // namespace vessa
