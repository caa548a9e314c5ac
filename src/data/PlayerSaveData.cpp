/*
 * Converts the save between its file record and a form for quick lookup by name. The constructor
 * sorts and indexes a loaded record, and GetWriter() goes the other way. A painting is one shared
 * object held by both m_pictures and m_picturesByName, so Put(), ChangePic() and RemovePic()
 * update the two together, along with the finished count and the revisions. Changes swap in a new
 * object, which leaves writers created earlier with the state they captured. BeginAnew() parks an
 * entry in m_old, outside the lists but still saved.
 */
#include "data/PlayerSaveData.h"

#include <algorithm>

#include "data/ArchiveWriter.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

bool MyDeletedPictureInfo::Covers(const std::string& timestamp) const
{
  // An equal time counts as covered: after a deletion at 500, paintings from 499 and 500 are
  // covered, one from 501 isn't.
  return ParseHelper::TryParseLong(timestamp, 0) <= ParseHelper::TryParseLong(deleteTimestamp, 0);
}

std::vector<PictureTimeInfo>* RecentPictureData::GetRecentPicData(RecentPicDataType type)
{
  // The pointer leads to the member itself, so callers change the list in place. An unlisted type
  // gives null, which RecordRecentPic() ignores.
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
  m_revision.Advance();
  m_list.push_back(name);
  // Holds only the elements, separated by commas; ToJson() adds the brackets. This way a new name
  // is appended without rebuilding the text.
  m_json += (m_json.empty() ? "" : ",") + engine::ToJson(name);
  return true;
}

bool NameList::Remove(const std::string& name)
{
  if (!m_set.contains(name))
    return false;
  auto names = std::move(m_list);
  // The name is copied because the caller may pass a reference to an element of this very list,
  // which erasing would overwrite during the comparison.
  std::erase(names, std::string(name));
  Set(names);
  return true;
}

// Rebuilds list, set and text through Add(), which drops empty and repeated names. The argument
// must not be this object's own GetList(), since that is cleared first.
void NameList::Set(const std::vector<std::string>& names)
{
  m_list.clear();
  m_set.clear();
  m_json.clear();
  m_revision.Advance();
  for (const std::string& name : names)
    Add(name);
}

static std::int64_t TimeOf(const MyPictureInfo& picture)
{
  return ParseHelper::TryParseLong(picture.timestamp, 0);
}

PlayerSaveData::PlayerSaveData(const PlayerSaveRecord& record)
    : deletedPics(record.myDeletedPics),
      recent(record.recentPictureData),
      appVersion(record.appVersion),
      totalPaintTime(record.totalPaintTime)
{
  // Sorts by time, newest first. Each timestamp is parsed only once. Invalid timestamps come last, and equal
  // ones keep their order.
  std::vector<std::pair<std::int64_t, const MyPictureInfo*>> pictures;
  // Negated times make an ascending sort put the newest first: 300 and 500 become -300 and -500,
  // so 500 leads.
  for (const MyPictureInfo& picture : record.myPictures)
    pictures.emplace_back(-TimeOf(picture), &picture);
  std::ranges::stable_sort(pictures, {}, &std::pair<std::int64_t, const MyPictureInfo*>::first);
  for (const auto& [time, picture] : pictures) {
    const auto copy = std::make_shared<const MyPictureInfo>(*picture);
    // If a name occurs twice, the newest entry wins, because the list is already sorted.
    if (!m_picturesByName.emplace(copy->picNameID, copy).second)
      continue;
    m_pictures.push_back(copy);
    m_finishedCount += copy->isFinished;
  }
  watchUnlockVideoPics.Set(record.myWatchUnlockVideoPictures);
  finishedPics.Set(record.haveFinishedPics);
  favouritePics.Set(record.myFavouritePics);
  dislikePics.Set(record.myDislikePictures);
  jigsawsWithoutWaterMark.Set(record.JigsawRemoveWaterMark);
  picsWithoutWaterMark.Set(record.PicRemoveWaterMark);
  for (const Picture& picture : m_pictures) {
    if (picture->isRemoveWatermark)
      picsWithoutWaterMark.Add(picture->picNameID);
  }
  const auto enterCounts = std::make_shared<EnterCounts>();
  for (const PictureEnterInfo& info : record.picEnterInfoList) {
    // The size before the insertion is the index that the new entry gets. For a repeated name the
    // first count is kept.
    if (m_enterPlaces.emplace(info.picName, enterCounts->size()).second)
      enterCounts->push_back(std::make_shared<const PictureEnterInfo>(info));
  }
  m_enterCounts = enterCounts;
  for (const FeatureRewardInfo& reward : record.featureRewardInfos)
    SetFeatureReward(reward);
}

template <class Record>
static std::string ListToJson(const std::vector<std::shared_ptr<const Record>>& records)
{
  std::string json = "[";
  for (const auto& record : records)
    json += (json.size() > 1 ? "," : "") + ToJson(*record);
  return json + "]";
}

std::function<std::string()> PlayerSaveData::GetWriter() const
{
  using Record = PlayerSaveRecord;
  // Name lists are captured as finished text, because the lists themselves may change before the
  // writer runs.
  const auto asIs = [](std::string json) { return [json = std::move(json)] { return json; }; };
  std::vector<Picture> pictures = m_pictures;
  // The old entry goes to the end regardless of its time; the constructor sorts it in when the
  // file is loaded.
  if (m_old)
    pictures.push_back(m_old);
  return ArchiveWriter(Record{.appVersion = appVersion,
                              .myDeletedPics = deletedPics,
                              .recentPictureData = recent,
                              .featureRewardInfos = m_features,
                              .totalPaintTime = totalPaintTime})
      .With(&Record::myPictures, [pictures = std::move(pictures)] { return ListToJson(pictures); })
      .With(&Record::picEnterInfoList, [counts = m_enterCounts] { return ListToJson(*counts); })
      .With(&Record::myWatchUnlockVideoPictures, asIs(watchUnlockVideoPics.ToJson()))
      .With(&Record::JigsawRemoveWaterMark, asIs(jigsawsWithoutWaterMark.ToJson()))
      .With(&Record::PicRemoveWaterMark, asIs(picsWithoutWaterMark.ToJson()))
      .With(&Record::haveFinishedPics, asIs(finishedPics.ToJson()))
      .With(&Record::myFavouritePics, asIs(favouritePics.ToJson()))
      .With(&Record::myDislikePictures, asIs(dislikePics.ToJson()));
}

const MyPictureInfo* PlayerSaveData::GetPic(const std::string& picName) const
{
  const auto found = m_picturesByName.find(picName);
  return found == m_picturesByName.end() ? nullptr : found->second.get();
}

// The reference must be an element of m_pictures, so that the assignment at the end updates list
// and map together. The change must keep picNameID, which is the key in the map.
void PlayerSaveData::Replace(Picture& inList, const Change& change)
{
  const auto changed = std::make_shared<MyPictureInfo>(*inList);
  change(*changed);
  m_revision.Advance();
  if (changed->isFinished != inList->isFinished)
    m_finishedRevision.Advance();
  // Adds 1, 0 or -1, and must run while inList still refers to the previous state.
  m_finishedCount += changed->isFinished - inList->isFinished;
  inList = m_picturesByName[changed->picNameID] = changed;
}

void PlayerSaveData::ForgetOld(const std::string& picName)
{
  if (GetOldPic(picName))
    m_old = nullptr;
}

void PlayerSaveData::Put(const std::string& picName, const Change& change)
{
  // Without this, the file would contain both the old and the new entry of a restarted picture.
  ForgetOld(picName);
  Picture& known = m_picturesByName[picName];
  if (known) {
    const auto place = std::ranges::find(m_pictures, known);
    // Brings the entry to the front and shifts those before it by one: A, B, C becomes C, A, B for
    // C.
    std::rotate(m_pictures.begin(), place, place + 1);
  } else {
    known = std::make_shared<const MyPictureInfo>(MyPictureInfo{.picNameID = picName});
    m_pictures.insert(m_pictures.begin(), known);
  }
  Replace(m_pictures.front(), change);
  // Moves the entry to the position that its timestamp requires. Most changed paintings are the newest and
  // stay in front, but paintings from other devices can be older.
  const auto begin = m_pictures.begin();
  const auto isNewer = [time = TimeOf(**begin)](const Picture& picture) { return TimeOf(*picture) > time; };
  // The rest must be sorted for this binary search. With 35 in front of 50, 40, 30, the search
  // stops at 30 and the result is 50, 40, 35, 30. Among equal times, the changed entry comes
  // first.
  std::rotate(begin, begin + 1, std::partition_point(begin + 1, m_pictures.end(), isNewer));
}

// The entry keeps its position, so the change must not alter the timestamp; otherwise the order
// that Put() relies on breaks.
bool PlayerSaveData::ChangePic(const std::string& picName, const Change& change)
{
  const auto known = m_picturesByName.find(picName);
  if (known == m_picturesByName.end())
    return false;
  Replace(*std::ranges::find(m_pictures, known->second), change);
  return true;
}

void PlayerSaveData::BeginAnew(const std::string& picName)
{
  const auto known = m_picturesByName.find(picName);
  // Kept before RemovePic() drops it from the lists. There is room for one old entry, so
  // restarting another picture replaces it.
  const Picture old = known == m_picturesByName.end() ? nullptr : known->second;
  RemovePic(picName);
  m_old = old;
}

const MyPictureInfo* PlayerSaveData::GetOldPic(const std::string& picName) const
{
  return m_old && m_old->picNameID == picName ? m_old.get() : nullptr;
}

bool PlayerSaveData::RemovePic(const std::string& picName)
{
  // Also ends a restart, but the result tells only whether the lists had an entry.
  ForgetOld(picName);
  const auto known = m_picturesByName.find(picName);
  if (known == m_picturesByName.end())
    return false;
  m_revision.Advance();
  if (known->second->isFinished)
    m_finishedRevision.Advance();
  m_finishedCount -= known->second->isFinished;
  std::erase(m_pictures, known->second);
  m_picturesByName.erase(known);
  return true;
}

int PlayerSaveData::GetPictureEnterCount(const std::string& picName) const
{
  const auto found = m_enterPlaces.find(picName);
  return found == m_enterPlaces.end() ? 0 : (*m_enterCounts)[found->second]->count;
}

void PlayerSaveData::RecordPictureEnterCount(const std::string& picName, std::int64_t ticks)
{
  if (picName.empty())
    return;
  RecordRecentPic(RecentPicDataType::recentEnter, picName, ticks);
  // Copies the pointers, not the records, because a writer may still be reading the previous list.
  const auto changed = std::make_shared<EnterCounts>(*m_enterCounts);
  const auto [place, isNew] = m_enterPlaces.emplace(picName, changed->size());
  if (isNew)
    changed->emplace_back();
  auto& info = (*changed)[place->second];
  // A new place holds null and starts at 1; a count of 4 becomes 5.
  info = std::make_shared<const PictureEnterInfo>(PictureEnterInfo{picName, info ? info->count + 1 : 1});
  m_enterCounts = changed;
}

void PlayerSaveData::RecordRecentPic(RecentPicDataType type, const std::string& picName, std::int64_t ticks)
{
  auto* const list = recent.GetRecentPicData(type);
  if (!list || picName.empty())
    return;
  // Removing the earlier mention first keeps each picture in the list once, so a repeated click
  // doesn't push out another picture. The eleventh different click drops the oldest, as the limit
  // there is 10.
  std::erase_if(*list, [&](const PictureTimeInfo& info) { return info.pic == picName; });
  list->insert(list->begin(), {picName, ticks});
  if (int(list->size()) > RecentPictureData::GetRecentPicMaxCount(type))
    list->pop_back();
}

FeatureRewardInfo PlayerSaveData::GetFeatureReward(const std::string& featureId) const
{
  const auto found = std::ranges::find(m_features, featureId, &FeatureRewardInfo::featureId);
  // An unknown collection yields a fresh UnFinish record, which isn't stored.
  return found == m_features.end() ? FeatureRewardInfo{featureId} : *found;
}

void PlayerSaveData::SetFeatureReward(const FeatureRewardInfo& reward)
{
  const auto found = std::ranges::find(m_features, reward.featureId, &FeatureRewardInfo::featureId);
  if (found == m_features.end())
    m_features.push_back(reward);
  else
    *found = reward;
}

}  // namespace vessa
