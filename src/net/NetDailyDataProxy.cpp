#include "net/NetDailyDataProxy.h"

#include <algorithm>
#include <ranges>

#include "data/ArchiveWriter.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/events/Common.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

constexpr int daysOfPage = 31;

std::string GetDailyListPath()
{
  return PathDefine::GetNewConfigSavePath("__NetDailyPictureListConfigJsonKey");
}

std::string GetDailyPicturePath()
{
  return PathDefine::GetNetPicConfigSavePath("__DailyPictureConfigJsonKey");
}

// Contents of the file GetDailyListPath(): the list of daily pictures and the days that it covers.
struct DailyDataInfo {
  DateTime startDate;
  DateTime endDate;
  std::vector<std::string> picList;
  int version = 1;
};
REFLECT(DailyDataInfo, startDate, endDate, picList, version)
// Contents of the file GetDailyPicturePath(): the known daily pictures, and the months whose reward the
// player has received.
struct DailyPictureConfigSaveData {
  std::vector<std::shared_ptr<DailyPicture>> picList;
  std::vector<std::int64_t> gotProgressRewardList;
  int version = 1;
};
REFLECT(DailyPictureConfigSaveData, picList, gotProgressRewardList, version)

PerRun<std::set<std::int64_t>> monthsToReward;

}  // namespace

NetDailyDataProxy::Stored NetDailyDataProxy::Read(bool isOldVersion)
{
  auto info =
      ReadArchive<DailyDataInfo>(GetDailyListPath(), isOldVersion, "__NetDailyPictureListConfigPrefKey");
  const auto data = ReadArchive<DailyPictureConfigSaveData>(GetDailyPicturePath(), isOldVersion,
                                                            "__DailyPictureConfigPrefKey");
  Stored stored{.list = {info.startDate, info.endDate, std::move(info.picList)},
                .gotRewards = {data.gotProgressRewardList.begin(), data.gotProgressRewardList.end()}};
  stored.pictures.PutPictures(data.picList);
  return stored;
}

// Requests the daily pictures only after the game has started, since the start doesn't need them.
void NetDailyDataProxy::OnDataInitFinish()
{
  m_question.Ask("Daily", 10, [this](auto onAnswer) {
    if (IsNeedRequestData())
      LoadPictureListByPullDown(std::move(onAnswer));
    else
      onAnswer(NetLoadResponseType::Success);
  });
}

void NetDailyDataProxy::Load()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this, &NetDailyDataProxy::OnDataInitFinish);
  LoadBeside(&Read, [this](Stored stored) {
    m_stored = std::move(stored);
    // The server can have replaced a day's picture. The one in the list counts, or the one that came last.
    for (const auto& picture : m_stored.pictures.GetAll())
      m_byDay[picture->unlockDate.Date()] = picture;
    for (const std::string& name : m_stored.list.picList | std::views::reverse) {
      if (const auto picture = GetPicture(name))
        m_byDay[picture->unlockDate.Date()] = picture;
    }
  });
}

void NetDailyDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  const DailyList& list = m_stored.list;
  SaveArchive(GetDailyListPath(), DailyDataInfo{list.startDate, list.endDate, list.picList});
  using Pictures = DailyPictureConfigSaveData;
  Files::Save(GetDailyPicturePath(),
              ArchiveWriter(
                  Pictures{.gotProgressRewardList = {m_stored.gotRewards.begin(), m_stored.gotRewards.end()}})
                  .With(&Pictures::picList, m_stored.pictures),
              Files::Previous::Keep);
}

void NetDailyDataProxy::LoadPictureListByPullDown(Answer onFinish)
{
  if (!IsDone() || m_isLoading)
    return AnswerSoon(std::move(onFinish),
                      m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::Failed);
  m_requestedDay = DataHelper::GetDate().Date();
  RequestPage(m_requestedDay, m_requestedDay.AddDays(-daysOfPage), LoadType::RefreshAll, std::move(onFinish));
}

void NetDailyDataProxy::LoadPictureListByScrollUp(Answer onFinish)
{
  if (m_loadedDay == DateTime())
    return AnswerSoon(std::move(onFinish), NetLoadResponseType::DataIsUnload);
  if (m_isLoading || m_isEnd)
    return AnswerSoon(std::move(onFinish),
                      m_isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd);
  const DateTime oldest = m_stored.list.endDate;
  RequestPage(oldest.AddDays(-1), oldest.AddDays(-daysOfPage), LoadType::Add, std::move(onFinish));
}

void NetDailyDataProxy::RequestPage(DateTime newest, DateTime oldest, LoadType loadType, Answer onFinish)
{
  m_isLoading = true;
  const auto take = [this, loadType, onFinish = std::move(onFinish)](
                        NetLoadResponseType result, const FinishLoadDailyPictureListArgs* page) {
    m_isLoading = false;
    // the events are raised even after a failure
    const FinishLoadDailyPictureListArgs none{.loadType = loadType};
    const FinishLoadDailyPictureListArgs& args = page ? *page : none;
    Log::Guard("Error while adding the server's daily pictures", [&] {
      if (page)
        TakePage(*page);
      GameResponse::NetLoad::onFinishLoadDailyPictureList.Raise(args);
    });
    onFinish(result);
    GameResponse::NetLoad::onAfterFinishLoadDailyPictureList.Raise(args);
  };
  NetConfigDataLoader::RequestDailyPictureList(this, newest, oldest, loadType, take);
}

void NetDailyDataProxy::Put(const std::vector<TempData_DailyPicture>& pictures)
{
  for (const TempData_DailyPicture& record : pictures)
    m_stored.pictures.Put(record.picName, [&](DailyPicture& known) { known.Copy(record); });
  for (const TempData_DailyPicture& record : pictures | std::views::reverse)
    m_byDay[record.picUnlockDate.Date()] = GetPicture(record.picName);
}

void NetDailyDataProxy::AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures)
{
  if (!IsDone())
    return;
  Put(pictures);
  SaveSoon();
}

bool NetDailyDataProxy::IsNeedRequestData() const
{
  return m_loadedDay != DataHelper::GetDate().Date();
}

// Adds a page to the list. The newest page replaces the list. An older page without new pictures is treated
// as the last one, even if the server says that more follow; otherwise it would be requested forever.
void NetDailyDataProxy::TakePage(const FinishLoadDailyPictureListArgs& page)
{
  const bool isNewest = page.loadType == LoadType::RefreshAll;
  if (page.picList.empty()) {
    m_isEnd |= !isNewest;
    return;
  }
  DailyList& list = m_stored.list;
  Names& names = list.picList;
  if (isNewest) {
    names.clear();
    m_loadedDay = m_requestedDay;
  }
  Put(page.picList);
  const std::size_t before = names.size();
  for (const TempData_DailyPicture& record : page.picList) {
    if (std::ranges::find(names, record.picName) == names.end())
      names.push_back(record.picName);
  }
  m_isEnd = page.isEnd || names.size() == before;
  list.startDate = GetPicture(names.front())->unlockDate;
  list.endDate = GetPicture(names.back())->unlockDate;
  MarkDirty();
}

const NetDailyDataProxy::Names* NetDailyDataProxy::GetPictureList() const
{
  const Names& names = m_stored.list.picList;
  return names.empty() ? nullptr : &names;
}

std::shared_ptr<DailyPicture> NetDailyDataProxy::GetPicture(const std::string& picName) const
{
  return m_stored.pictures.Find(picName);
}

std::shared_ptr<DailyPicture> NetDailyDataProxy::GetDailyPictureByDayTime(DateTime day) const
{
  const auto found = m_byDay.find(day.Date());
  const bool isStillThere = found != m_byDay.end() && found->second->unlockDate.Date() == day.Date();
  return isStillThere ? found->second : nullptr;  // null if the picture has moved to another day
}

DateTimeRangeResult NetDailyDataProxy::GetDateRange() const
{
  const DailyList& list = m_stored.list;
  if (list.picList.empty())
    return {};
  const bool isOfThisRun = m_loadedDay != DateTime();
  return {list.startDate, list.endDate, isOfThisRun, !isOfThisRun};
}

bool NetDailyDataProxy::CheckDailyDataVisible(DateTime date) const
{
  const DailyList& list = m_stored.list;
  return !list.picList.empty() && list.startDate >= date.Date() && date.Date() >= list.endDate;
}

bool NetDailyDataProxy::CanShowProgress(DateTime month)
{
  return month >= DateTime(2025, 4, 1);
}

bool NetDailyDataProxy::HaveGotMonthlyProgressReward(std::int64_t month) const
{
  constexpr std::int64_t furthest = 26 * 3600;
  const auto nearest = m_stored.gotRewards.lower_bound(month - furthest);
  return nearest != m_stored.gotRewards.end() && *nearest <= month + furthest;
}

bool NetDailyDataProxy::GetMonthlyProgressReward(std::int64_t month)
{
  if (!IsDone() || HaveGotMonthlyProgressReward(month))
    return false;
  const Files::Together withItsMark;
  m_stored.gotRewards.insert(month);
  TryRemoveCanGetDailyMonthReward(month);
  MarkDirty();
  WriteToFile();
  DataHelper::AddPropCount(bucketsOfMonth, PropType::Bucket, PropChangedReason::DailyMonthProgress,
                           {.savesAtOnce = true});
  return true;
}

bool NetDailyDataProxy::CanGetDailyMonthReward()
{
  return !monthsToReward->empty();
}

void NetDailyDataProxy::TryAddCanGetDailyMonthReward(std::int64_t month)
{
  monthsToReward->insert(month);
}

void NetDailyDataProxy::TryRemoveCanGetDailyMonthReward(std::int64_t month)
{
  monthsToReward->erase(month);
}

}  // namespace vessa
