#include "net/NetGalleryRecomHotDataProxy.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "analytics/PictureEvents.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"
#include "net/AskUntilAnswered.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

using Pictures = std::vector<GalleryRecomHotPicData>;
using Names = std::vector<std::string>;

std::string GetGalleryRecomHotPath()
{
  return PathDefine::GetNetPicConfigSavePath("__GalleryRecomHotDataProxy");
}

int GetAge(std::int64_t timestamp)  // days since the timestamp
{
  const DateTime day = DateTime::FromUnixSeconds(timestamp + Clock::UtcOffset()).Date();
  return (DataHelper::GetDate() - day).Days();
}

void Log(const char* format, auto... values)
{
  Log::Info(Format(std::string("NetGalleryRecomHotDataProxy.") + format, values...));
}

// Adds the best candidates whose categories aren't used yet. isVideo selects pictures that a video unlocks,
// or the others. "most" limits all chosen pictures, "mostOfKind" those of the selected kind.
void Fill(Pictures& chosen, const Pictures& candidates, bool isVideo, int most, int mostOfKind)
{
  std::set<int> categories;
  for (const GalleryRecomHotPicData& picture : chosen)
    categories.insert(picture.categoryIds.begin(), picture.categoryIds.end());
  int ofKind = int(std::ranges::count(chosen, isVideo, &GalleryRecomHotPicData::IsVideo));
  for (const GalleryRecomHotPicData& candidate : candidates) {
    if (int(chosen.size()) >= most || ofKind >= mostOfKind)
      return;
    const auto isUsed = [&](int category) { return categories.contains(category); };
    if (candidate.IsVideo() != isVideo || std::ranges::any_of(candidate.categoryIds, isUsed))
      continue;
    categories.insert(candidate.categoryIds.begin(), candidate.categoryIds.end());
    chosen.push_back(candidate);
    ++ofKind;
  }
}

// Returns the names in display order. "places" are the positions, counted from 1, for pictures that a video
// unlocks. The other pictures fill the gaps. Without any positions, the order stays. With too few positions,
// the remaining video pictures are left out.
Names Arrange(const Pictures& chosen, std::vector<int> places)
{
  std::erase_if(places, [&](int place) { return place < 1 || place > int(chosen.size()); });
  Names names(chosen.size());
  std::size_t videos = 0;
  for (const GalleryRecomHotPicData& picture : chosen) {
    if (picture.IsVideo() && videos < places.size())
      names[places[videos++] - 1] = picture.picId;
  }
  for (const GalleryRecomHotPicData& picture : chosen) {
    if (places.empty() || !picture.IsVideo())
      *std::ranges::find(names, "") = picture.picId;
  }
  std::erase(names, "");
  return names;
}

}  // namespace

void NetGalleryRecomHotDataProxy::Init()
{
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &NetGalleryRecomHotDataProxy::RequestConfig);
}

void NetGalleryRecomHotDataProxy::Load()
{
  LoadArchive(GetGalleryRecomHotPath(), m_data);
  SetDone();
  if (ServerConfigHelper::IsReceivedConfig())
    RequestConfig();
}

void NetGalleryRecomHotDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetGalleryRecomHotPath(), m_data);
}

const Names* NetGalleryRecomHotDataProxy::GetRecomPicList() const
{
  return m_data.shownList.empty() || GetAge(m_data.shownTs) != 0 ? nullptr : &m_data.shownList;
}

void NetGalleryRecomHotDataProxy::RequestConfig()
{
  if (!IsDone() || !m_asking.IsDone() || !ServerConfigHelper::GetGalleryRecommendPicSwitch())
    return;
  Log("RequestConfig");
  m_asking =
      AskUntilAnswered("recommendHot", 60, [this](auto onAnswer) {
        NetConfigDataLoader::RequestGalleryRecomHotConfig(
            this, [this, onAnswer](NetLoadResponseType result, const TempData_GalleryRecomHotConfig* config) {
              if (config)
                Take(*config);
              onAnswer(result);
            });
      }).Start(this);
}

void NetGalleryRecomHotDataProxy::Take(const TempData_GalleryRecomHotConfig& config)
{
  Pictures candidates;
  for (const TempData_GalleryRecomHot_PicInfo& picture : config.picList) {
    if (!DataHelper::IsPictureHasPainted(picture.picId) && !DataHelper::IsDisLikePicture(picture.picId))
      candidates.push_back({picture.picId, picture.score, picture.unlockType, picture.categoryIds});
  }
  StatisticsHelper::RecomImageFunnel::Send_GetRecommendHotPic(int(candidates.size()));
  if (config.param && ConditionHelper::CheckConditions(config.param->conditions, ConditionUse::HotChoice))
    Choose(*config.param, std::move(candidates));
}

// Chooses today's pictures. Those that were chosen earlier today stay.
void NetGalleryRecomHotDataProxy::Choose(const TempData_GalleryRecomHot_Param& param, Pictures candidates)
{
  ForgetOld(param.resetDaysCount);
  Pictures chosen = GetPicturesOfToday();
  const int missing = param.maxCount - int(chosen.size());
  Log("SelectRecommendPics todayRecomPicCount: {0}, needSelectCount: {1}", chosen.size(), missing);
  if (missing > 0) {
    Decay(param, candidates);
    std::ranges::stable_sort(candidates, std::greater(), &GalleryRecomHotPicData::score);
    Fill(chosen, candidates, true, param.maxCount, param.maxRVCount);
    Fill(chosen, candidates, false, param.maxCount, param.maxCount);
  }
  m_data.shownList.clear();
  MarkDirty();
  if (chosen.size() < 2)
    return Log("SelectRecommendPics count < 2");
  std::ranges::stable_sort(chosen, std::greater(), &GalleryRecomHotPicData::score);
  m_data.shownList = Arrange(chosen, param.rvPosition);
  Log("SelectRecommendPics recomPicList: {0}", ParseHelper::ParseListToString(m_data.shownList, ","));
  Keep(chosen);
  LoadRecords();
  StatisticsHelper::RecomImageFunnel::Send_InsertRecommendPic(m_data.shownList);
}

void NetGalleryRecomHotDataProxy::ForgetOld(int resetDaysCount)
{
  std::erase_if(m_data.picList, [&](const GalleryRecomHotPicData& picture) {
    const int age = GetAge(picture.ts);
    // The age is negative if the clock was wrong when the picture was shown.
    if (age >= 0 && age <= resetDaysCount)
      return false;
    Log("CheckExpire RemovePic:{0} showDay:{1}", picture.picId, age);
    m_data.picActionRecordDict.erase(picture.picId);
    MarkDirty();
    return true;
  });
}

Pictures NetGalleryRecomHotDataProxy::GetPicturesOfToday() const
{
  Pictures pictures;
  std::ranges::copy_if(m_data.picList, std::back_inserter(pictures), [](const auto& picture) {
    return GetAge(picture.ts) == 0 && !DataHelper::IsDisLikePicture(picture.picId);
  });
  return pictures;
}

GalleryRecomHotPicData* NetGalleryRecomHotDataProxy::FindShown(const std::string& picId)
{
  const auto found = std::ranges::find(m_data.picList, picId, &GalleryRecomHotPicData::picId);
  return found == m_data.picList.end() ? nullptr : &*found;
}

// Lowers the score of pictures shown on earlier days, and removes those first shown today from the
// candidates.
void NetGalleryRecomHotDataProxy::Decay(const TempData_GalleryRecomHot_Param& param, Pictures& candidates)
{
  const float base = param.g > 0 ? param.g : 1;
  std::erase_if(candidates, [&](GalleryRecomHotPicData& candidate) {
    GalleryRecomHotPicData* const shown = FindShown(candidate.picId);
    if (!shown)
      return false;
    const int age = GetAge(shown->ts);
    shown->score = candidate.score /= std::pow(base, param.ts1 * float(age));
    MarkDirty();
    return age == 0;
  });
}

// Remembers the day on which each picture was first shown.
void NetGalleryRecomHotDataProxy::Keep(const Pictures& chosen)
{
  m_data.shownTs = DataHelper::GetTimeStamp();
  for (const GalleryRecomHotPicData& picture : chosen) {
    if (!FindShown(picture.picId))
      m_data.picList.emplace_back(picture).ts = m_data.shownTs;
  }
  SaveSoon();
}

// Requests missing picture records, without which the gallery can't show the pictures.
void NetGalleryRecomHotDataProxy::LoadRecords()
{
  Names missing;
  const auto* const files = NetAssetDataProxy::Get();
  std::ranges::copy_if(m_data.shownList, std::back_inserter(missing), [&](const std::string& name) {
    return !DataHelper::GetGenericPicData(name) || !files || !files->GetPicAssetConfig(name);
  });
  Log("GetRecomPicConfig needGetConfigList.Count: {0}", missing.size());
  if (missing.empty())
    return GameResponse::Data::onGalleryRecomHotPicChanged.Raise();
  NetConfigDataLoadHelper::LoadMultiPicture(
      this, missing, MultiPicFromType::RecomHot,
      [total = missing.size()](NetLoadResponseType result, const FinishLoadPictureConfigArgs* pictures) {
        if (pictures)
          Log("GetRecomPicConfig Done total:{0} get:{1}", total, pictures->picList.size());
        else
          Log("GetRecomPicConfig Failed {0} total:{1}", ZephTools::GetEnumName(result), total);
        GameResponse::Data::onGalleryRecomHotPicChanged.Raise();
      });
}

bool NetGalleryRecomHotDataProxy::IsPicActionHasTriggeredToday(const std::string& picId, int action) const
{
  const auto records = m_data.picActionRecordDict.find(picId);
  return records != m_data.picActionRecordDict.end() &&
         std::ranges::any_of(records->second, [action](const GalleryRecomPicActionRecord& record) {
           return record.action == action && GetAge(record.ts) == 0;
         });
}

void NetGalleryRecomHotDataProxy::RecordPicAction(const std::string& picId, int action)
{
  auto& records = m_data.picActionRecordDict[picId];
  const auto known = std::ranges::find(records, action, &GalleryRecomPicActionRecord::action);
  if (known == records.end())
    records.push_back({action, DataHelper::GetTimeStamp()});
  else
    known->ts = DataHelper::GetTimeStamp();
  MarkDirty();
}

}  // namespace vessa
