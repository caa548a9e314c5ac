#include "support/NetBulletinDataProxy.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/GameEvents.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Paint.h"
#include "framework/tools/ParseHelper.h"
#include "loading/DataManager.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "net/BonusPicConfigCheckLoader.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataHelper.h"
#include "net/ServerRecords.h"

namespace vessa {

static constexpr char fileKey[] = "__NetBulletinDataProxy";

bool BulletinRecord::NeedShow(int maxCount, int dayInterval, DateTime now) const
{
  return int(showRecord.size()) < maxCount && std::ranges::all_of(showRecord, [&](DateTime shown) {
           const int days = (now.Date() - shown.Date()).Days();
           // A negative number of days comes from a wrong clock. Such a date doesn't delay the next showing.
           return days < 0 || days >= dayInterval;
         });
}

void BulletinRecord::AddShowRecord(DateTime now)
{
  const auto isToday = [now](DateTime shown) { return shown.Date() == now.Date(); };
  if (std::ranges::none_of(showRecord, isToday))
    showRecord.push_back(now);
}

const BulletinRecord* BulletinSaveData::FindBulletinRecord(int id) const
{
  const auto record = std::ranges::find(configRecordData, id, &BulletinRecord::id);
  return record == configRecordData.end() ? nullptr : &*record;
}

BulletinRecord& BulletinSaveData::GetBulletinRecord(int id)
{
  const BulletinRecord* const record = FindBulletinRecord(id);
  return record ? const_cast<BulletinRecord&>(*record)
                : configRecordData.emplace_back(BulletinRecord{id, {}});
}

// Reads a date such as "2025-02-10-09-00-00". Any other text gives the start of today, so a bulletin without
// a valid end has already ended.
static DateTime ReadDate(const std::string& text)
{
  return ParseHelper::ParseStringToLongDateTime(text, DataHelper::GetDate());
}

static void ReadContent(const std::string& text, BulletinConfig& config)
{
  JsonValue content;
  std::string reason;
  if (text.empty())
    return;
  if (!FromJson(text, content, &reason))
    return Log::Error("Parse bulletin content failed, msg = " + reason);
  config.titleKey = content["title_key"].ToText();
  config.descKey = content["desc_key"].ToText();
  config.btnKey = content["btn_key"].ToText();
  config.btnColor = content["btn_color"].ToText();
  config.alertDays = ParseHelper::TryParseInt(content["alert_days"].ToText(), config.alertDays);
  config.alertPerDays = ParseHelper::TryParseInt(content["alert_per_days"].ToText(), config.alertPerDays);
}

// Reads an image's path. The file's name without its extension becomes the name of the image. Ignores paths
// that could lead outside their folder.
static void ReadImage(const std::string& path, std::string& name, std::string& url)
{
  const std::string file = path.substr(0, path.find('?', 1));
  const auto parts = ParseHelper::Split(std::string_view(file).substr(file.starts_with('/')), '/');
  if (std::ranges::any_of(parts, [](std::string_view part) { return SafeName(part).empty(); }))
    return;
  url = path;
  name = parts.back().substr(0, parts.back().rfind('.'));
  NetDataHelper::AddOrModifyUiImage(name, url);
}

static bool IsKnownType(int number)
{
  return std::ranges::any_of(EnumeratorsOf(std::type_identity<BulletinType>()),
                             [number](const auto& entry) { return int(entry.value) == number; });
}

std::vector<BulletinConfig> NetBulletinDataProxy::MakeBulletins(
    const std::vector<TempData_BulletinInfo>& infos)
{
  std::vector<BulletinConfig> configs;
  for (const TempData_BulletinInfo& info : infos) {
    const int type = ParseHelper::TryParseInt(info.type, 0);
    if (!IsKnownType(type))
      continue;
    BulletinConfig& config = configs.emplace_back();
    config.id = info.id;
    config.type = BulletinType(type);
    config.action = info.action;
    config.start = ReadDate(info.start);
    config.end = ReadDate(info.end);
    ReadContent(info.content, config);
    config.conditions = ConditionHelper::ParseCondition(info.trigger, ConditionUse::Bulletin);
    ReadImage(info.assetUrl.img_bg.path, config.bgPicName, config.bgPicNameUrl);
    ReadImage(info.assetUrl.img_content.path, config.mainPicName, config.mainPicNameUrl);
  }
  return configs;
}

NetBulletinDataProxy* NetBulletinDataProxy::Get()
{
  return DataSets<ServerData>::Get<NetBulletinDataProxy>(ServerData::Bulletin);
}

void NetBulletinDataProxy::Init()
{
  using This = NetBulletinDataProxy;
  GameResponse::Common::onDataInitFinish.Subscribe(this, &This::Check);
  GameResponse::Common::onAfterEnterTomorrow.Subscribe(this, &This::Check);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &This::Check);
  GameResponse::Common::onSecondTick.Subscribe(this, &This::OnSecondTick);
  GameResponse::Paint::onFinishAllPaint.Subscribe(this, &This::Check);
  GameResponse::Data::onSyncPicFinish.Subscribe(this, &This::Check);
  GameResponse::Data::onMyPictureSyncFinish.Subscribe(this, &This::Check);
  GameResponse::Data::onAddOrRemoveDislikePic.Subscribe(this, &This::Check);
  GameResponse::Data::onFlipCardActivityStateChanged.Subscribe(this, &This::Check);
  GameResponse::Data::onEasterActivityDataChanged.Subscribe(this, &This::Check);
  GameResponse::Data::OnSeasonStateChange.Subscribe(this, &This::Check);
  GameResponse::NetLoad::onFinishLoadPictureConfig.Subscribe(this, &This::OnPictureConfigLoaded);
  eventOf<ActivityEventType::Data_CommonActivitySwitchChanged_>.Subscribe(this, &This::Check);
  GameAssetBackgroundLoader::Instance()->act_onUIImageLoadSuccess.Subscribe(this, &This::OnImageLoaded);
}

void NetBulletinDataProxy::Load()
{
  if (!LoadArchive(PathDefine::GetNewConfigSavePath(fileKey), m_saveData))
    MarkDirty();
  CheckVersion();
  for (const int id : std::exchange(m_saveData.haveShowBulletinIdList, {})) {
    if (BulletinRecord& record = m_saveData.GetBulletinRecord(id); record.showRecord.empty())
      record.AddShowRecord(DataHelper::GetTime());
  }
  for (const BulletinConfig& config : m_saveData.configs) {
    for (const auto& [name, url] : {std::pair(config.bgPicName, config.bgPicNameUrl),
                                    std::pair(config.mainPicName, config.mainPicNameUrl)}) {
      if (!name.empty())
        NetDataHelper::AddOrModifyUiImage(name, url);
    }
  }
  Check();
  m_question.Ask("Bulletin", 60, [this](auto onAnswer) {
    NetConfigDataLoader::RequestBulletinConfig(
        this, [this, onAnswer](NetLoadResponseType result, const auto* answer) {
          if (answer)
            SetBulletins(MakeBulletins(answer->bulletinList));
          onAnswer(result);
        });
  });
  SetDone();
}

void NetBulletinDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  SaveArchive(PathDefine::GetNewConfigSavePath(fileKey), m_saveData);
  ClearDirty();
}

static std::vector<int> ListShown(const std::vector<BulletinConfig>& configs)
{
  std::vector<int> ids;
  for (const BulletinConfig& config : configs) {
    if (config.CanShow())
      ids.push_back(config.id);
  }
  return ids;
}

void NetBulletinDataProxy::SetBulletins(std::vector<BulletinConfig> configs)
{
  haveRequestDownPicRecord.clear();
  const auto before = std::exchange(m_saveData.configs, std::move(configs));
  MarkDirty();
  CheckAgainst(before);
}

void NetBulletinDataProxy::CheckAgainst(const std::vector<BulletinConfig>& before)
{
  const std::vector<int> shown = ListShown(before);
  RefreshFlags(DataHelper::GetTime());
  FetchPictures();
  if (ListShown(m_saveData.configs) != shown)
    GameResponse::Data::onNeedShowBulletinChanged.Raise({});
}

void NetBulletinDataProxy::RefreshFlags(DateTime now)
{
  m_lastCheckDt = now;
  m_nextCheckDt = now.AddDays(1);
  for (BulletinConfig& config : m_saveData.configs) {
    config.isAssetReady = DataManager::CheckUiImageReady(config.bgPicName, true) &&
                          DataManager::CheckUiImageReady(config.mainPicName, true) &&
                          BulletinButton::CanOpen(config.type, config.action);
    config.isNotExpire = config.start < now && now < config.end;
    config.isUnlock = ConditionHelper::CheckConditions(config.conditions, ConditionUse::Bulletin);
    const BulletinRecord* const record = m_saveData.FindBulletinRecord(config.id);
    config.needShow =
        !BulletinButton::IsDone(config.type, config.action) &&
        (record ? record->NeedShow(config.alertDays, config.alertPerDays, now) : config.alertDays > 0);
    for (const DateTime change : {config.start, config.end}) {
      if (now <= change)
        m_nextCheckDt = std::min(m_nextCheckDt, change);
    }
  }
}

// Requests the missing images and the information about missing pictures. Each image is requested only once
// per answer of the server.
void NetBulletinDataProxy::FetchPictures()
{
  if (!GlobalData::OfThisRun().dataInitFinished)
    return;
  for (const BulletinConfig& config : m_saveData.configs) {
    if (config.isAssetReady)
      continue;
    for (const std::string& image : {config.bgPicName, config.mainPicName}) {
      if (!image.empty() && haveRequestDownPicRecord.insert(image).second)
        GameAssetBackgroundLoader::Instance()->LoadNetUIImage(image, PicSourceType::Default);
    }
    if (config.type == BulletinType::Pic && !SafeName(config.action).empty())
      haveRequestPicConfigRecord.insert(config.action);
  }
  if (!haveRequestPicConfigRecord.empty())
    BonusPicConfigCheckLoader::CheckToLoadBonusConfig(
        {haveRequestPicConfigRecord.begin(), haveRequestPicConfigRecord.end()});
}

void NetBulletinDataProxy::OnImageLoaded(const std::string& imageId)
{
  if (haveRequestDownPicRecord.contains(imageId))
    Check();
}

void NetBulletinDataProxy::OnPictureConfigLoaded(const FinishLoadPictureConfigArgs& args)
{
  if (std::ranges::any_of(args.picList, [this](const TempData_GalleryPicture& picture) {
        return haveRequestPicConfigRecord.contains(picture.picName);
      }))
    Check();
}

// Makes bulletins appear and disappear within a second of their start and end, even if developers turn the
// clock back.
void NetBulletinDataProxy::OnSecondTick()
{
  const DateTime now = DataHelper::GetTime();
  if (IsDone() && (now > m_nextCheckDt || now < m_lastCheckDt))
    Check();
}

void NetBulletinDataProxy::RecordHaveShow(const std::vector<BulletinConfig>& list)
{
  for (const BulletinConfig& shown : list) {
    m_saveData.GetBulletinRecord(shown.id).AddShowRecord(DataHelper::GetTime());
    for (BulletinConfig& config : m_saveData.configs)
      config.needShow &= config.id != shown.id;
  }
  MarkDirty();
  // Saved at once, because the board would otherwise show the same bulletins again after a crash.
  WriteToFile();
}

std::vector<BulletinConfig> NetDataHelper::GetAllNeedShowBulletinConfig()
{
  std::vector<BulletinConfig> shown;
  if (const NetBulletinDataProxy* const proxy = NetBulletinDataProxy::Get())
    std::ranges::copy_if(proxy->GetAllBulletinConfig(), std::back_inserter(shown), &BulletinConfig::CanShow);
  return shown;
}

void NetDataHelper::RecordBulletinsHaveShow()
{
  if (NetBulletinDataProxy* const proxy = NetBulletinDataProxy::Get())
    proxy->RecordHaveShow(GetAllNeedShowBulletinConfig());
}

void NetDataHelper::OnButtonClick_Bulletin(const BulletinConfig& config)
{
  BulletinButton::Open(config.type, config.action);
}

}  // namespace vessa
