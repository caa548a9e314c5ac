#include "net/NetDataHelper.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "framework/Ask.h"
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
  return Ask<NetPictureDataProxy>([](auto& proxy) { return &proxy.GetClasses().GetAll(); });
}

const PictureClass* NetDataHelper::GetPicClassById(int classId)
{
  return Ask<NetPictureDataProxy>([&](auto& proxy) { return proxy.GetClasses().Find(classId); });
}

const PictureClass* NetDataHelper::GetPicClassByName(const std::string& className)
{
  return Ask<NetPictureDataProxy>([&](auto& proxy) { return proxy.GetClasses().Find(className); });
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
  return Ask(&NetPictureDataProxy::GetNetPictureList, classId);
}

int NetDataHelper::GetNetPictureListRevision(int classId)
{
  return Ask(&NetPictureDataProxy::GetListRevision, classId);
}

PicDataPtr NetDataHelper::GetGalleryPictureData(const std::string& picName)
{
  return Ask(&NetPictureDataProxy::GetNetPictureData, picName);
}

bool NetDataHelper::IsNetPictureListLoading(int classId)
{
  return Ask(&NetPictureDataProxy::IsClassDataLoading, classId);
}

bool NetDataHelper::IsNetPictureListEnd(int classId)
{
  return Ask(&NetPictureDataProxy::IsClassDataEnd, classId);
}

bool NetDataHelper::IsNeedRequestData(int classId)
{
  return Ask(&NetPictureDataProxy::IsNeedRequestData, classId);
}

bool NetDataHelper::IsLaodDataInDay(int classId, DateTime day)
{
  return Ask(&NetPictureDataProxy::IsLaodDataInDay, classId, day);
}

const PreloadPictureInfo* NetDataHelper::GetPreloadPictureInfo(const std::string& picName)
{
  return Ask<NetPictureDataProxy>([&](auto& proxy) { return proxy.GetClasses().FindPreloaded(picName); });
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
  return Ask(&NetDailyDataProxy::GetPictureList);
}

PicDataPtr NetDataHelper::GetDailyPictureData(const std::string& picName)
{
  return Ask(&NetDailyDataProxy::GetPicture, picName);
}

std::shared_ptr<DailyPicture> NetDataHelper::GetDailyPictureByDayTime(DateTime day)
{
  return Ask(&NetDailyDataProxy::GetDailyPictureByDayTime, day);
}

std::string NetDataHelper::GetDailyPicNameByDate(DateTime date)
{
  const auto picture = GetDailyPictureByDayTime(date);
  return picture ? picture->picName : "";
}

DateTimeRangeResult NetDataHelper::GetDailyDateRange()
{
  return Ask(&NetDailyDataProxy::GetDateRange);
}

bool NetDataHelper::CheckDailyDataVisible(DateTime date)
{
  return Ask(&NetDailyDataProxy::CheckDailyDataVisible, date);
}

bool NetDataHelper::IsDailyListEnd()
{
  return Ask(&NetDailyDataProxy::IsEnd);
}

bool NetDataHelper::IsDailyListLoading()
{
  return Ask(&NetDailyDataProxy::IsLoading);
}

bool NetDataHelper::IsDailyListNeedRequest()
{
  return Ask(&NetDailyDataProxy::IsNeedRequestData);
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
  return ToPointers(Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::GetConfigList));
}

std::vector<const NetFeatureConfig*> NetDataHelper::GetAllFeatureConfigs()
{
  return ToPointers(Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::GetAllConfigs));
}

const NetFeatureConfig* NetDataHelper::GetNetFeatureConfig(const std::string& featureId)
{
  return Ask<NetFeatureDataProxy>([&](auto& proxy) { return proxy.GetConfig(featureId).get(); });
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
  return Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::IsEnd);
}

bool NetDataHelper::IsNetFeatureListLoading()
{
  return Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::IsLoading);
}

bool NetDataHelper::IsNetFeatureListNeedRequest()
{
  return Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::IsNeedRequestData);
}

PicDataPtr NetDataHelper::GetFeaturePictureData(const std::string& picName)
{
  return Ask<NetFeatureDataProxy>(&NetFeatureDataProxy::GetPicture, picName);
}

const FeaturePicInfo* NetDataHelper::GetPicFeaturePicInfo(const std::string& picName)
{
  return Ask<NetFeatureDataProxy>(
      [&](auto& proxy) { return proxy.GetFeaturePicInfoByPicName(picName).get(); });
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
  return ToPointers(Ask<NetSelectSetDataProxy>(&NetSelectSetDataProxy::GetConfigList));
}

const NetSelectSetConfig* NetDataHelper::GetSelectSetConfig(const std::string& id)
{
  return Ask<NetSelectSetDataProxy>([&](auto& proxy) { return proxy.GetConfig(id).get(); });
}

PicDataPtr NetDataHelper::GetSelectSetPictureData(const std::string& picName)
{
  return Ask<NetSelectSetDataProxy>(&NetSelectSetDataProxy::GetPicture, picName);
}

bool NetDataHelper::IsSelectSetListEnd()
{
  return Ask<NetSelectSetDataProxy>(&NetSelectSetDataProxy::IsEnd);
}

bool NetDataHelper::IsSelectSetListLoading()
{
  return Ask<NetSelectSetDataProxy>(&NetSelectSetDataProxy::IsLoading);
}

bool NetDataHelper::IsSelectSetNeedRequest()
{
  return Ask<NetSelectSetDataProxy>(&NetSelectSetDataProxy::IsNeedRequestData);
}

Vec2Int NetDataHelper::GetSelectSetFinishProgress(const NetSelectSetConfig* config, bool checkRecord)
{
  return config ? CountFinished(config->picList, checkRecord) : Vec2Int();
}

const std::vector<NetEventConfig>* NetDataHelper::GetNetEventConfigs()
{
  return Ask(&NetEventDataProxy::GetNetEventConfigList);
}

bool NetDataHelper::IsEventListLoading()
{
  return Ask(&NetEventDataProxy::IsLoading);
}

bool NetDataHelper::IsEventListNeedRequest()
{
  return Ask(&NetEventDataProxy::IsNeedRequestData);
}

bool NetDataHelper::IsRemovedEventConfigNewTag(int newsId)
{
  return Ask(&NetEventDataProxy::IsRemovedEventConfigNewTag, newsId);
}

void NetDataHelper::RemovedEventConfigNewTag(int newsId)
{
  if (auto* const proxy = NetEventDataProxy::Get())
    proxy->RemoveEventConfigNewTag(newsId);
}

const std::vector<NetBannerConfig>* NetDataHelper::GetNetBannerConfigs()
{
  return Ask(&NetBannerDataProxy::GetNetBannerConfigList);
}

PicDataPtr NetDataHelper::GetBackupPicData(const std::string& picName)
{
  return Ask(&NetBackupPictureDataProxy::GetPictureData, picName);
}

const RecommendData* NetDataHelper::GetRecommendPictureList(const std::string& picName,
                                                            RecommendDataType type)
{
  return Ask(&NetBackupPictureDataProxy::GetRecommendPictureList, picName, type);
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
  return Ask(&NetRecommendDataProxy::GetPersonalRecommendPictureList, checkCount);
}

const NetDataHelper::Names* NetDataHelper::GetGalleryRecomPicList()
{
  return Ask(&NetGalleryRecomHotDataProxy::GetRecomPicList);
}

bool NetDataHelper::IsShowComment()
{
  return Ask(&NetSpecialConfigDataProxy::IsShowComment);
}

}  // namespace vessa
