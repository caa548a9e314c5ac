#include "net/NetDataHelper.h"

#include "net/NetAssetDataProxy.h"
#include "net/NetPictureDataProxy.h"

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

PicDataPtr NetDataHelper::GetGenericPicData(const std::string& picName, bool)
{
  for (const auto find : {&GetGalleryPictureData, &GetDailyPictureData, &GetFeaturePictureData}) {
    if (PicDataPtr found = find(picName))
      return found;
  }
  return nullptr;
}

const NetDataHelper::Names* NetDataHelper::GetDailyPictureDataList()
{
  return nullptr;
}
PicDataPtr NetDataHelper::GetDailyPictureData(const std::string&)
{
  return nullptr;
}
std::shared_ptr<DailyPicture> NetDataHelper::GetDailyPictureByDayTime(DateTime)
{
  return nullptr;
}
std::string NetDataHelper::GetDailyPicNameByDate(DateTime)
{
  return {};
}
DateTimeRangeResult NetDataHelper::GetDailyDateRange()
{
  return {};
}
bool NetDataHelper::CheckDailyDataVisible(DateTime)
{
  return false;
}

std::vector<const NetFeatureConfig*> NetDataHelper::GetNetFeatureConfigList()
{
  return {};
}
std::vector<const NetFeatureConfig*> NetDataHelper::GetAllFeatureConfigs()
{
  return {};
}
const NetFeatureConfig* NetDataHelper::GetNetFeatureConfig(const std::string&)
{
  return nullptr;
}
FeatureThemeType NetDataHelper::GetFeatureType(const std::string&)
{
  return {};
}
bool NetDataHelper::IsFeatureAllFinished(const std::string&, bool)
{
  return false;
}
bool NetDataHelper::IsFeatureAllFinished(const NetFeatureConfig*, bool)
{
  return false;
}
Vec2Int NetDataHelper::GetFeatureFinishProgress(const NetFeatureConfig*, bool)
{
  return {};
}
bool NetDataHelper::IsNetFeatureListEnd()
{
  return false;
}
bool NetDataHelper::IsNetFeatureListLoading()
{
  return false;
}
bool NetDataHelper::IsNetFeatureListNeedRequest()
{
  return false;
}
PicDataPtr NetDataHelper::GetFeaturePictureData(const std::string&)
{
  return nullptr;
}
const FeaturePicInfo* NetDataHelper::GetPicFeaturePicInfo(const std::string&)
{
  return nullptr;
}
PicDataPtr NetDataHelper::GetFreatureStoryRewardPicData(const NetFeatureConfig*)
{
  return nullptr;
}
bool NetDataHelper::IsFeatureStoryRewardPic(const std::string&, const NetFeatureConfig*)
{
  return false;
}
int NetDataHelper::GetFeatureRewardCount(const std::string&, FeatureRewardType)
{
  return 0;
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

const NetDataHelper::Names* NetDataHelper::GetGalleryRecomPicList()
{
  return nullptr;
}
const FlipCardActivityData* NetDataHelper::GetData_FlipCard()
{
  return nullptr;
}
const FlipCardActivityData* NetDataHelper::GetDataWithID_FlipCard(int)
{
  return nullptr;
}
bool NetDataHelper::IsShowComment()
{
  return false;
}

}  // namespace vessa
