#include "net/NetDataHelper.h"

namespace vessa {

const std::vector<PictureClass>* NetDataHelper::GetAllPicClass()
{
  return nullptr;
}
const PictureClass* NetDataHelper::GetPicClassById(int)
{
  return nullptr;
}
const PictureClass* NetDataHelper::GetPicClassByName(const std::string&)
{
  return nullptr;
}
void NetDataHelper::ClearCustomList() {}
const NetDataHelper::Names* NetDataHelper::GetNetPictureList(int)
{
  return nullptr;
}
PicDataPtr NetDataHelper::GetGalleryPictureData(const std::string&)
{
  return nullptr;
}
bool NetDataHelper::IsNetPictureListLoading(int)
{
  return false;
}
bool NetDataHelper::IsNetPictureListEnd(int)
{
  return false;
}
bool NetDataHelper::IsNeedRequestData(int)
{
  return false;
}
bool NetDataHelper::IsLaodDataInDay(int, DateTime)
{
  return false;
}
PicDataPtr NetDataHelper::GetGenericPicData(const std::string&, bool)
{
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

void NetDataHelper::AddOrModifyUiImage(const std::string&, const std::string&) {}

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
