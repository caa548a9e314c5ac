#include "data/PlayerSaveData.h"

#include <algorithm>

#include "framework/ParseHelper.h"

namespace vessa {

std::vector<PictureTimeInfo>* RecentPictureData::GetRecentPicData(RecentPicDataType type)
{
  switch (type) {
    case RecentPicDataType::recentShow:
      return &recentShow;
    case RecentPicDataType::recentClick:
      return &recentClick;
    case RecentPicDataType::recentEnter:
      return &recentEnter;
    case RecentPicDataType::recentFinish:
      return &recentFinish;
  }
  return nullptr;
}

bool NameList::Add(const std::string& name)
{
  if (name.empty() || !m_set.insert(name).second)
    return false;
  m_list.push_back(name);
  return true;
}

bool NameList::Remove(const std::string& name)
{
  if (m_set.erase(name) == 0)
    return false;
  std::erase(m_list, name);
  return true;
}

void NameList::Set(const std::vector<std::string>& names)
{
  m_list.clear();
  m_set.clear();
  for (const std::string& name : names)
    Add(name);
}

PlayerSaveData::PlayerSaveData(const PlayerSaveRecord& record)
    : deletedPics(record.myDeletedPics),
      recent(record.recentPictureData),
      appVersion(record.appVersion),
      totalPaintTime(record.totalPaintTime)
{
  // Times are read once; what is no time comes last, and equal ones keep their order.
  std::vector<std::pair<std::int64_t, const MyPictureInfo*>> pictures;
  for (const MyPictureInfo& picture : record.myPictures)
    pictures.emplace_back(-ParseHelper::TryParseLong(picture.timestamp, 0), &picture);
  std::ranges::stable_sort(pictures, {}, &std::pair<std::int64_t, const MyPictureInfo*>::first);
  for (const auto& [time, picture] : pictures) {
    const auto copy = std::make_shared<MyPictureInfo>(*picture);
    if (m_picturesByName.emplace(copy->picNameID, copy).second)
      m_pictures.push_back(copy);
  }
  watchUnlockVideoPics.Set(record.myWatchUnlockVideoPictures);
  finishedPics.Set(record.haveFinishedPics);
  favouritePics.Set(record.myFavouritePics);
  dislikePics.Set(record.myDislikePictures);
  jigsawsWithoutWaterMark.Set(record.JigsawRemoveWaterMark);
  for (const PictureEnterInfo& info : record.picEnterInfoList) {
    if (m_enterPlaces.emplace(info.picName, m_enterCounts.size()).second)
      m_enterCounts.push_back(info);
  }
  for (const FeatureRewardInfo& info : record.featureRewardInfos)
    SetFeatureRewardStatus(info.featureId, info.status);
}

PlayerSaveRecord PlayerSaveData::ToRecord() const
{
  PlayerSaveRecord record;
  record.appVersion = appVersion;
  record.myPictures.reserve(m_pictures.size());
  for (const Picture& picture : m_pictures)
    record.myPictures.push_back(*picture);
  record.myWatchUnlockVideoPictures = watchUnlockVideoPics.GetList();
  record.myDeletedPics = deletedPics;
  record.picEnterInfoList = m_enterCounts;
  record.JigsawRemoveWaterMark = jigsawsWithoutWaterMark.GetList();
  record.haveFinishedPics = finishedPics.GetList();
  record.myFavouritePics = favouritePics.GetList();
  record.recentPictureData = recent;
  record.myDislikePictures = dislikePics.GetList();
  record.featureRewardInfos = m_features;
  record.totalPaintTime = totalPaintTime;
  return record;
}

MyPictureInfo* PlayerSaveData::GetPic(const std::string& picName) const
{
  const auto found = m_picturesByName.find(picName);
  return found == m_picturesByName.end() ? nullptr : found->second.get();
}

MyPictureInfo& PlayerSaveData::GetOrAddPic(const std::string& picName)
{
  Picture& picture = m_picturesByName[picName];
  if (!picture) {
    picture = std::make_shared<MyPictureInfo>();
    picture->picNameID = picName;
    m_pictures.insert(m_pictures.begin(), picture);
  }
  return *picture;
}

bool PlayerSaveData::RemovePic(const std::string& picName)
{
  if (m_picturesByName.erase(picName) == 0)
    return false;
  std::erase_if(m_pictures, [&](const Picture& picture) { return picture->picNameID == picName; });
  return true;
}

void PlayerSaveData::MoveToFront(const std::string& picName)
{
  const auto place =
      std::ranges::find_if(m_pictures, [&](const Picture& picture) { return picture->picNameID == picName; });
  if (place != m_pictures.end())
    std::rotate(m_pictures.begin(), place, place + 1);
}

int PlayerSaveData::GetPictureEnterCount(const std::string& picName) const
{
  const auto found = m_enterPlaces.find(picName);
  return found == m_enterPlaces.end() ? 0 : m_enterCounts[found->second].count;
}

void PlayerSaveData::RecordPictureEnterCount(const std::string& picName, std::int64_t ticks)
{
  if (picName.empty())
    return;
  RecordRecentPic(RecentPicDataType::recentEnter, picName, ticks);
  const auto [place, isNew] = m_enterPlaces.emplace(picName, m_enterCounts.size());
  if (isNew)
    m_enterCounts.push_back({picName, 0});
  ++m_enterCounts[place->second].count;
}

void PlayerSaveData::RecordRecentPic(RecentPicDataType type, const std::string& picName, std::int64_t ticks)
{
  auto* const list = recent.GetRecentPicData(type);
  if (!list || picName.empty())
    return;
  std::erase_if(*list, [&](const PictureTimeInfo& info) { return info.pic == picName; });
  list->insert(list->begin(), {picName, ticks});
  if (int(list->size()) > RecentPictureData::GetRecentPicMaxCount(type))
    list->pop_back();
}

FeatureRewardStatus PlayerSaveData::GetFeatureRewardStatus(const std::string& featureId) const
{
  const auto found = std::ranges::find(m_features, featureId, &FeatureRewardInfo::featureId);
  return found == m_features.end() ? FeatureRewardStatus::UnFinish : found->status;
}

void PlayerSaveData::SetFeatureRewardStatus(const std::string& featureId, FeatureRewardStatus status)
{
  const auto found = std::ranges::find(m_features, featureId, &FeatureRewardInfo::featureId);
  if (found == m_features.end())
    m_features.push_back({featureId, status});
  else
    found->status = status;
}

}  // namespace vessa
