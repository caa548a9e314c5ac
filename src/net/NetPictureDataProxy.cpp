#include "net/NetPictureDataProxy.h"

#include <algorithm>

#include "analytics/LaunchEvents.h"
#include "data/ArchiveWriter.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/AppConst.h"
#include "framework/events/Common.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string GetListPath()
{
  return PathDefine::GetNewConfigSavePath("__NetPictureConfigJsonKey");
}

static std::string GetPicturePath()
{
  return PathDefine::GetNetPicConfigSavePath("__GalleryPictureConfigJsonKey");
}

// Day on which the first page of a gallery class was last loaded, in DateTime ticks.
struct CatalogExtraData {
  std::string id;  // id of the class
  std::int64_t loadDataTime = 0;
};
REFLECT(CatalogExtraData, id, loadDataTime)
// Contents of the file GetListPath(): the picture names of each gallery class.
struct NetPictureSaveData {
  std::map<std::string, std::vector<std::string>> classDic;
  std::vector<CatalogExtraData> catalogExtraDatas;
  int version = 3;
};
REFLECT(NetPictureSaveData, classDic, catalogExtraDatas, version)
// Contents of the file GetPicturePath(): the known gallery pictures.
struct PictureConfigSaveData {
  std::vector<std::shared_ptr<NormalPicture>> picList;
  int version = 1;
};
REFLECT(PictureConfigSaveData, picList, version)

void NetPictureDataProxy::Init()
{
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &NetPictureDataProxy::OnEnterTomorrow);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this,
                                                           &NetPictureDataProxy::OnRefreshNetGlobalConfig);
}

// Reads a class id. The oldest archives contain class names instead.
static int ReadClassId(const std::string& text, const GalleryClasses& classes)
{
  const PictureClass* const named = classes.Find(text);
  return named ? named->id : ParseHelper::TryParseInt(text, -1);
}

NetPictureDataProxy::Stored NetPictureDataProxy::Read(bool isOldVersion, const GalleryClasses& classes)
{
  Stored stored;
  auto lists = ReadArchive<NetPictureSaveData>(GetListPath(), isOldVersion, "__NetPictureConfigPrefKey");
  for (auto& [text, names] : lists.classDic) {
    if (const int classId = ReadClassId(text, classes); classId >= 0)
      stored.lists[classId].picList = std::move(names);
  }
  for (const CatalogExtraData& extra : lists.catalogExtraDatas)
    stored.lists[ReadClassId(extra.id, classes)].loadedDay = DateTime(extra.loadDataTime);
  const auto pictures =
      ReadArchive<PictureConfigSaveData>(GetPicturePath(), isOldVersion, "__GalleryPictureConfigPrefKey");
  stored.pictures.PutPictures(pictures.picList);
  return stored;
}

void NetPictureDataProxy::Load()
{
  m_classes.Load();
  LoadBeside([classes = m_classes](bool isOldVersion) { return Read(isOldVersion, classes); },
             [this](Stored stored) {
               m_stored = std::move(stored);
               m_hasNewLists = IsOldVersion();
               for (const auto& picture : m_stored.pictures.GetAll())
                 m_jigsaws.Add(picture);
               CleanPreloaded();
               TakeUpForYou();
             });
  m_dayStart = Clock::RealTime();
  m_groupConfigQuestion.Ask("GroupConfig", 60,
                            [this](auto onAnswer) { RequestGroupConfig(std::move(onAnswer)); });
}

// Uses the "For you" list of an earlier run again, instead of requesting a new one, if it was loaded today
// and some of its pictures are neither finished nor disliked.
void NetPictureDataProxy::TakeUpForYou()
{
  PicClassInfo& info = m_stored.lists[AppConst::kPicClassId_ForYou];
  const auto isLeft = [](const std::string& name) {
    return !DataHelper::IsPictureHasFinished(name) && !DataHelper::IsDisLikePicture(name);
  };
  info.isEnd =
      GameUtil::IsSameDay(info.loadedDay, DataHelper::GetDate()) && std::ranges::any_of(info.picList, isLeft);
  info.isNeedRequestData = !info.isEnd;
}

void NetPictureDataProxy::CleanPreloaded()
{
  const auto outdated = m_classes.CleanPreloaded();
  if (outdated.empty())
    return;
  Log::Info(Format("删除{0}张未填色的预加载npic", outdated.size()));
  FileHelper::DeleteNpicFileAsync(outdated);
}

void NetPictureDataProxy::AddPreloadPicture(const std::vector<TempData_GalleryPicture>& pictures)
{
  if (!IsDone())
    return;
  for (const TempData_GalleryPicture& record : pictures) {
    // A listed picture can be new again tomorrow. Until then it keeps its date, because the date of the last
    // picture decides where the next page of a list begins.
    if (!GetNetPictureData(record.picName))
      m_stored.pictures.Put(record.picName, [&](NormalPicture& known) { known.Copy(record); });
  }
  SaveSoon();
}

void NetPictureDataProxy::WriteToFile()
{
  m_classes.Save();
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  Files::Save(GetPicturePath(),
              ArchiveWriter(PictureConfigSaveData()).With(&PictureConfigSaveData::picList, m_stored.pictures),
              Files::Previous::Spare);
  if (std::exchange(m_hasNewLists, false))
    WriteLists();
}

// Saves the lists of all classes. Once the server's classes are known, lists of other classes are dropped.
void NetPictureDataProxy::WriteLists() const
{
  NetPictureSaveData data;
  const auto& order = m_classes.GetServerOrder();
  for (const auto& [classId, info] : m_stored.lists) {
    if (!order.empty() && std::ranges::find(order, classId, &PictureClass::id) == order.end())
      continue;
    data.classDic[std::to_string(classId)] = info.picList;
    data.catalogExtraDatas.push_back({std::to_string(classId), info.loadedDay.Ticks()});
  }
  SaveArchive(GetListPath(), std::move(data));
}

void NetPictureDataProxy::OnRefreshNetGlobalConfig()
{
  m_classes.OnSwitchesChanged();
}

void NetPictureDataProxy::OnEnterTomorrow()
{
  for (auto& [classId, info] : m_stored.lists) {
    info.isStopLoadAll = false;
    info.isNeedRequestData = true;
  }
  m_dayStart = Clock::RealTime();
}

static void SendLaunch()
{
  using namespace StatisticsHelper;
  if (GlobalData::OfThisRun().isNewUser)
    Send_AppFirstLaunch(Action_AppFirstLaunch::first_open_success);
  if (SDKManager* const sdk = SDKManager::Instance())
    Send_AppLaunch(Action_AppLaunch::launch_success, Get_Source_AppLaunch_ByEnterType(sdk->GetEnterType()));
}

void NetPictureDataProxy::RequestGroupConfig(std::function<void(NetLoadResponseType result)> onAnswer)
{
  constexpr double quickLaunch = 10;
  NetConfigDataLoader::RequestPlayerGroupConfig(this, [this, onAnswer](NetLoadResponseType result) {
    onAnswer(result);
    if (result == NetLoadResponseType::Success && Clock::RealTime() - m_dayStart <= quickLaunch)
      SendLaunch();
  });
}

void NetPictureDataProxy::Refuse(NetLoadResponseType reason, PageAnswer onFinish) const
{
  PostToMain(this, [reason, onFinish = std::move(onFinish)] { onFinish(reason, nullptr); });
}

void NetPictureDataProxy::LoadPictureListByPullDown(int classId, bool isHideFinishPic, PageAnswer onFinish)
{
  PicClassInfo& info = m_stored.lists[classId];
  if (!IsDone()) {
    Refuse(NetLoadResponseType::Failed, std::move(onFinish));
  } else if (info.isStopLoadAll || info.isLoading) {
    Refuse(info.isStopLoadAll ? NetLoadResponseType::DataIsEnd : NetLoadResponseType::Loading,
           std::move(onFinish));
  } else {
    const auto take = [this, classId, wasEnd = std::exchange(info.isEnd, false),
                       onFinish = std::move(onFinish)](NetLoadResponseType result, const auto* page) {
      if (!page)  // after a failure the old list stays
        m_stored.lists[classId].isEnd = wasEnd;
      onFinish(result, page);
    };
    RequestPage({classId, LoadType::RefreshAll, isHideFinishPic, DataHelper::GetDate()}, take);
  }
}

void NetPictureDataProxy::LoadPictureListByScrollUp(int classId, bool isHideFinishPic, PageAnswer onFinish)
{
  const PicClassInfo* const info = FindInfo(classId);
  if (!info || info->revision == 0 || info->picList.empty()) {
    Refuse(NetLoadResponseType::DataIsUnload, std::move(onFinish));
  } else if (info->isLoading || info->isEnd) {
    Refuse(info->isLoading ? NetLoadResponseType::Loading : NetLoadResponseType::DataIsEnd,
           std::move(onFinish));
  } else {
    const DateTime last = m_stored.pictures.Find(info->picList.back())->unlockDate;
    RequestPage({classId, LoadType::Add, isHideFinishPic, last.AddDays(-1)}, std::move(onFinish));
  }
}

void NetPictureDataProxy::RequestPage(const GalleryRequestInfo& request, PageAnswer onFinish)
{
  m_stored.lists[request.picClassId].isLoading = true;
  const auto take = [this, request, onFinish = std::move(onFinish)](
                        NetLoadResponseType result, const FinishLoadNetPictureDataListArgs* page) {
    m_stored.lists[request.picClassId].isLoading = false;
    if (page)
      Log::Guard("Error while adding a page of gallery pictures",
                 [&] { TakePage(*page, request.startDate); });
    onFinish(result, page);
  };
  NetConfigDataLoader::RequestGalleryPictureList(this, request, take);
}

// Adds a page to the list of its class. The first page replaces the list, unless it is empty although more
// follow. A later page without new pictures is treated as the last one, even if the server says that more
// follow; otherwise it would be requested forever.
void NetPictureDataProxy::TakePage(const FinishLoadNetPictureDataListArgs& page, DateTime startDate)
{
  const bool isForYou = page.picClassId == AppConst::kPicClassId_ForYou;
  const bool isFirst = page.loadType == LoadType::RefreshAll;
  PicClassInfo& info = m_stored.lists[page.picClassId];
  if (isFirst) {
    // A page that was requested before midnight lacks the new day's pictures.
    const bool isOfToday = GameUtil::IsSameDay(startDate, DataHelper::GetDate());
    if (page.isEnd || !page.picList.empty())
      info.picList.clear();
    info.loadedDay = startDate;
    ++info.revision;
    info.isStopLoadAll = page.isEnd && isOfToday && !isForYou;
    info.isNeedRequestData = !isOfToday;
  }
  const std::size_t before = info.picList.size();
  for (const TempData_GalleryPicture& record : page.picList) {
    if (isForYou && DataHelper::IsPictureHasFinished(record.picName))
      continue;
    const auto picture =
        m_stored.pictures.Put(record.picName, [&](NormalPicture& known) { known.Copy(record); });
    m_jigsaws.Add(picture);
    if (std::ranges::find(info.picList, record.picName) == info.picList.end())
      info.picList.push_back(record.picName);
  }
  info.isEnd = page.isEnd || (!isFirst && info.picList.size() == before);
  m_hasNewLists = true;
  MarkDirty();
  GameResponse::NetLoad::onFinishLoadNetPictureDataList.Raise(page);
}

auto NetPictureDataProxy::FindInfo(int classId) const -> const PicClassInfo*
{
  const auto found = m_stored.lists.find(classId);
  return found == m_stored.lists.end() ? nullptr : &found->second;
}

const NetPictureDataProxy::Names* NetPictureDataProxy::GetNetPictureList(int classId) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return info && (info->isEnd || !info->picList.empty()) ? &info->picList : nullptr;
}

int NetPictureDataProxy::GetListRevision(int classId) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return info ? info->revision : 0;
}

bool NetPictureDataProxy::IsClassDataLoading(int classId) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return info && info->isLoading;
}

bool NetPictureDataProxy::IsClassDataEnd(int classId) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return info && info->isEnd;
}

bool NetPictureDataProxy::IsNeedRequestData(int classId) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return !info || info->isNeedRequestData;
}

bool NetPictureDataProxy::IsLaodDataInDay(int classId, DateTime day) const
{
  const PicClassInfo* const info = FindInfo(classId);
  return info && GameUtil::IsSameDay(info->loadedDay, day);
}

std::shared_ptr<JigsawPictureGroup> NetPictureDataProxy::GetJigsawGroupByPicName(
    const std::string& picName) const
{
  const auto picture = m_stored.pictures.Find(picName);
  return picture ? m_jigsaws.Find(picture->jigsawId) : nullptr;
}

}  // namespace vessa
