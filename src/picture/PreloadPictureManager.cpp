#include "picture/PreloadPictureManager.h"

#include "analytics/PictureEvents.h"
#include "data/DataHelper.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Finish.h"
#include "framework/events/Opening.h"
#include "framework/tools/GameUtil.h"
#include "loading/DataManager.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"

namespace vessa {

// Limits for the free disk space, in MiB. Below leastDisk nothing is downloaded; from muchDisk on the free
// space isn't measured again.
static constexpr std::int64_t leastDisk = 100, muchDisk = 200;

static DateTime GetTomorrow()
{
  return DataHelper::GetDate().AddDays(1);
}

void PreloadPictureManager::OnInit()
{
  Subscribe(UIBridge::onLoadPaintPictureFinished, &PreloadPictureManager::OnLoadPaintPictureFinished);
  Subscribe(UIBridge::onAfterPaintViewExit, &PreloadPictureManager::OnAfterPaintViewExit);
}

// Measures the free disk space, unless there was plenty at the last check.
void PreloadPictureManager::CheckDisk()
{
  SDKManager* const phone = SDKManager::Instance();
  if (m_disk < muchDisk && phone)
    m_disk = std::max<std::int64_t>(phone->GetFreeStorageSpace(), 0) >> 20;
}

bool PreloadPictureManager::HasLists() const
{
  return m_day == GetTomorrow() && m_hasDaily && (m_hasGallery || !ServerConfigHelper::GetPreloadABTest());
}

void PreloadPictureManager::OnLoadPaintPictureFinished()
{
  CheckDisk();
  if (HasLists() && IsAllLoaded())
    Log::Info("所有预加载图片都下载完了, 不需要开启预加载");
  else if (m_disk < leastDisk)
    Log::Info("硬盘空间不够,不开启预加载");
  else if (m_routine.IsDone())
    m_routine = Run(Preload(this));
}

Routine PreloadPictureManager::Preload(PreloadPictureManager* self)
{
  Log::Info("10秒后开始预加载");
  co_yield Seconds{10};
  self->RequestLists();
  for (;;) {
    co_yield Seconds{2};
    if (self->m_day != GetTomorrow())
      self->RequestLists();
    if (!self->HasLists())
      continue;
    if (self->IsAllLoaded()) {
      Log::Info("预加载第二日图片全部完成");
      co_return;
    }
    if (self->m_disk < leastDisk) {
      Log::Info("预加载第二日图片, 硬盘空间不够");
      co_return;
    }
    if (!self->m_isBusy && GameUtil::IsWifi())
      self->LoadNext();
  }
}

// Requests the picture lists that weren't received yet. After midnight, starts again with the lists of the
// next day.
void PreloadPictureManager::RequestLists()
{
  if (const DateTime day = GetTomorrow(); m_day != day) {
    m_day = day;
    m_hasGallery = m_hasDaily = false;
    m_waiting.clear();
  }
  if (!m_hasGallery && ServerConfigHelper::GetPreloadABTest()) {
    Log::Info("请求第二天的Gallery图片");
    NetConfigDataLoader::RequestGalleryPictureList(
        this, {.loadType = LoadType::RefreshAll, .startDate = m_day},
        [this, day = m_day](NetLoadResponseType, const FinishLoadNetPictureDataListArgs* answer) {
          if (answer && day == m_day && !m_hasGallery)
            TakeGallery(*answer);
        });
  }
  if (!m_hasDaily) {
    Log::Info("请求第二,三天的Daily图片");
    NetConfigDataLoader::RequestDailyPictureList(
        this, m_day, m_day.AddDays(-1), LoadType::RefreshAll,
        [this, day = m_day](NetLoadResponseType, const FinishLoadDailyPictureListArgs* answer) {
          if (answer && day == m_day && !m_hasDaily)
            TakeDaily(*answer);
        });
  }
}

void PreloadPictureManager::TakeGallery(FinishLoadNetPictureDataListArgs answer)
{
  m_hasGallery = true;
  NetDataHelper::AddPreloadPicture(answer.picList);
  for (const TempData_GalleryPicture& picture : answer.picList) {
    if (picture.picUnlockDate == m_day)
      Add({.picName = picture.picName, .date = picture.picUnlockDate, .hasNpic = true});
  }
  // -1 is no gallery category, so that no gallery list takes these pictures for its own
  answer.picClassId = -1;
  GameResponse::NetLoad::onFinishLoadNetPictureDataList.Raise(answer);
}

void PreloadPictureManager::TakeDaily(const FinishLoadDailyPictureListArgs& answer)
{
  m_hasDaily = true;
  NetDataHelper::AddPreloadPicture(answer.picList);
  for (const TempData_DailyPicture& picture : answer.picList)
    Add({.picName = picture.picName, .date = picture.picUnlockDate, .isDaily = true});
  GameResponse::NetLoad::onFinishLoadDailyPictureList.Raise(answer);
}

// Adds a picture to the queue, unless its files were downloaded before.
void PreloadPictureManager::Add(LoadInfo picture)
{
  if (const PreloadPictureInfo* const known = NetDataHelper::GetPreloadPictureInfo(picture.picName)) {
    picture.hasThumbnail = known->thumbnail;
    picture.hasNpic |= known->npic;
  }
  if (!picture.hasThumbnail || !picture.hasNpic)
    m_waiting.push_back(std::move(picture));
}

void PreloadPictureManager::LoadNext()
{
  using namespace StatisticsHelper;
  if (!m_loading) {
    m_loading = std::move(m_waiting.front());
    m_waiting.pop_front();
  }
  m_isBusy = true;
  const std::string& picName = m_loading->picName;
  if (m_loading->hasThumbnail) {
    Log::Info(Format("开始下载{0} npic", picName));
    DataManager::LoadImageDataFromNetInBackground(
        this, picName, [this](bool success) { OnLoaded(&LoadInfo::hasNpic, success); });
    return;
  }
  Log::Info(Format("开始下载{0}缩略图", picName));
  m_startTime = Clock::RealTime();
  Send_Preload(picName, Action_Preload::pre_load_start,
               m_loading->isDaily ? Source_Preload::daily : Source_Preload::gallery, 0);
  DataManager::LoadImageIconFromNetInBackground(
      this, picName, [this](bool success) { OnLoaded(&LoadInfo::hasThumbnail, success); });
}

void PreloadPictureManager::OnLoaded(bool LoadInfo::*part, bool success)
{
  using namespace StatisticsHelper;
  m_isBusy = false;
  LoadInfo& picture = *m_loading;
  const bool isThumbnail = part == &LoadInfo::hasThumbnail;
  if (!success) {
    Log::Error(Format(isThumbnail ? "{0}缩略图预下载失败" : "{0} npic 预下载失败", picture.picName));
    m_loading.reset();
    return;
  }
  picture.*part = true;
  if (isThumbnail) {
    const int milliseconds = int((Clock::RealTime() - m_startTime) * 1000);
    Send_Preload(picture.picName, Action_Preload::pre_load_success,
                 picture.isDaily ? Source_Preload::daily : Source_Preload::gallery, milliseconds);
    Log::Info(Format("{0}缩略图下载完成, 耗时:{1}", picture.picName, milliseconds));
  }
  NetDataHelper::AddPreloadPictureInfo(
      {picture.picName, picture.hasThumbnail, picture.isDaily && picture.hasNpic, picture.date});
  CheckDisk();
  if (picture.hasThumbnail && picture.hasNpic)
    m_loading.reset();
}

}  // namespace vessa
