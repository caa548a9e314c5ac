#include "activities/easter/EasterActivityDataProxy.h"

#include <algorithm>

#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/PostToMain.h"
#include "framework/Ask.h"
#include "framework/GameEvents.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/time/Easter.h"
#include "framework/time/TimeManager.h"
#include "packages/ResourceManager.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

static constexpr char package[] = "EasterEgg";

template <class Args>
static void Tell(const Event<Args>& event, const std::type_identity_t<Args>& args)
{
  event.Raise(args);
  Entrances::Refresh();
}

static std::string GetEasterPath()
{
  return PathDefine::GetNewConfigSavePath("__EasterActivityData");
}

void EasterActivityDataProxy::Init()
{
  using This = EasterActivityDataProxy;
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &This::CheckIfLoaded);
  GameResponse::Common::onEnterTomorrow.Subscribe(this, &This::CheckIfLoaded);
  GameResponse::Common::onAfterUpdateNetTime.Subscribe(this, &This::CheckIfLoaded);
  eventOf<AppEventType::GMTimeChanged>.Subscribe(this, &This::CheckIfLoaded);
}

void EasterActivityDataProxy::Load()
{
  LoadArchive(GetEasterPath(), m_saveData, true);
  CheckVersion();
  TotalCheck();
  SetDone();
}

void EasterActivityDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  EasterActivitySaveData copy = m_saveData;  // The copy is written on another thread.
  if (copy.easterActivityData)
    copy.easterActivityData = std::make_shared<EasterActivityData>(*copy.easterActivityData);
  SaveArchive(GetEasterPath(), std::move(copy), true);
}

void EasterActivityDataProxy::Store()
{
  MarkDirty();
  WriteToFile();
}

void EasterActivityDataProxy::CheckIfLoaded()
{
  if (IsDone())
    TotalCheck();
}

// Shortens waits that are longer than the event allows, which happens after the clock was wrong. Returns
// whether any scene has changed.
static bool LimitWaits(EasterActivityData& data, DateTime now)
{
  bool hasChanged = false;
  for (EasterActivityLevelData& level : data.levelDatas) {
    const DateTime latest = now.AddDays(level.id - 1);
    hasChanged |= level.unlockDt > latest;
    level.unlockDt = std::min(level.unlockDt, latest);
  }
  return hasChanged;
}

// Marks the event as open, and creates its scenes and gifts when the player starts the game during the event
// for the first time in a year. His decorated eggs stay. The event's dates are the same for all players, but
// the scenes unlock one day after another from that first start. Returns whether anything has changed.
bool EasterActivityDataProxy::Open()
{
  const DateTime now = DataHelper::GetTime();
  EasterActivityData* const old = GetData();
  // Data of a later year stay, too: the clock was ahead, and no gift may be paid twice.
  if (old && old->startDt.Year() >= m_start.Year()) {
    old->endDt = GetEnd();
    return LimitWaits(*old, now) | !std::exchange(old->IsOpne, true);
  }
  constexpr int count = 4;
  EasterActivityData data{.startDt = m_start, .endDt = GetEnd(), .needShowRedTip = true, .IsOpne = true};
  for (int i = 0; i < count; ++i) {
    data.giftInfos.push_back({.id = i + 1});
    data.levelDatas.push_back({.id = i + 1, .unlockDt = now.AddDays(i)});
  }
  data.giftInfos.front().status = EasterActivityGiftStatus::Received;
  data.levelDatas.front().status = EasterActivityLevelStatus::unlocked;
  if (old) {
    data.gameRecord = std::move(old->gameRecord);
    *old = std::move(data);  // changed in place, because the event's window may be using it
  } else {
    m_saveData.easterActivityData = std::make_shared<EasterActivityData>(std::move(data));
  }
  return true;
}

void EasterActivityDataProxy::MoveWeek(DateTime start)
{
  m_start = start;
  m_isMoved = true;
  if (EasterActivityData* const data = GetData()) {
    data->startDt = m_start;
    data->endDt = GetEnd();
  }
  TotalCheck();
}

void EasterActivityDataProxy::TotalCheck()
{
  const DateTime now = DataHelper::GetTime();
  if (!m_isMoved)
    m_start = GetEaster(now.Year()).AddDays(-6);
  // Pays gifts that the player earned, but didn't collect before the event's end.
  if (GetData() && GetData()->endDt < now) {
    for (const EasterActivityGiftInfo& gift : GetData()->giftInfos) {
      if (gift.status == EasterActivityGiftStatus::CanReceive)
        PayGift(gift.id);
    }
  }
  // After an earlier year's event, the next one opens only when the server has confirmed the time.
  const bool isNewYear = GetData() && GetData()->startDt.Year() < m_start.Year();
  const bool isOpen = ServerConfigHelper::IsOpenEasterActivity() && m_start <= now && now <= GetEnd() &&
                      (!isNewYear || TimeManager::Instance()->IsNetTime());
  bool hasChanged = false;
  if (isOpen)
    hasChanged = Open();
  else if (GetData())
    hasChanged = std::exchange(GetData()->IsOpne, false);
  if (isOpen && !m_isAssetExist)
    AskForPackage();
  const bool hasUnlocked = UnlockUntil(now, false);
  if (hasUnlocked || hasChanged) {
    MarkDirty();
    Tell(GameResponse::Data::onEasterActivityDataChanged, {});
  }
  if (!isOpen)
    // The package is released later, because the event's entrances use it until they are removed.
    PostToMain(this, [this] { ReleasePackage(); });
}

// Loads the event's package. Tries again after a failure, as long as the event is open.
void EasterActivityDataProxy::AskForPackage()
{
  if (std::exchange(m_isLoading, true))
    return;
  GamePackageLoader::Instance()->InitLoader(this, package, [this](bool isReady) {
    m_isLoading = false;
    if (isReady)
      OpenPackage();
    else
      TotalCheck();
  });
}

// Loads the banner for the gallery on a background thread. The package counts as loaded only afterwards.
void EasterActivityDataProxy::OpenPackage()
{
  Game::ResourceManager::Instance()->LoadAsync<Template>(this, "EasterBanner", package, [this](const auto&) {
    if (std::exchange(m_isAssetExist, true))
      return;
    ReleasePackage();  // unloads the package if the event has ended while the banner was loading
    if (m_isAssetExist)
      Tell(GameResponse::Data::onEasterActivityDataChanged, {});
  });
}

void EasterActivityDataProxy::ReleasePackage()
{
  const bool isNeeded = m_inActivity || (GetData() && GetData()->IsOpne);
  if (isNeeded || !m_isAssetExist)
    return;
  m_isAssetExist = false;
  Game::ResourceManager::Instance()->Release_Ab_Package(package, true);
}

void EasterActivityDataProxy::Tick(float seconds)
{
  EasterActivityData* const data = GetData();
  if (!IsDone() || !data || !(data->IsOpne || m_inActivity))
    return;
  m_lastCheckTime += seconds;
  if (m_lastCheckTime >= 1)
    UnlockUntil(DataHelper::GetTime(), true);
  if (m_inActivity) {
    data->gameTime += seconds;
    MarkDirty();
  }
}

float EasterActivityDataProxy::SetOutActivityAndGetTime()
{
  m_inActivity = false;
  PostToMain(this, [this] { ReleasePackage(); });
  return GetData() ? std::exchange(GetData()->gameTime, 0.0f) : -1;
}

// Makes all scenes that are due at "time" ready to unlock. Returns whether there were any.
bool EasterActivityDataProxy::UnlockUntil(DateTime time, bool sendMsg)
{
  using enum EasterActivityLevelStatus;
  m_lastCheckTime = 0;
  if (!GetData() || !GetData()->IsOpne)
    return false;
  EasterActivityLevelChangedArgs change{.old_Status = locked, .new_Status = canUnlock};
  for (EasterActivityLevelData& level : GetData()->levelDatas) {
    if (level.status != locked || level.unlockDt > time)
      continue;
    level.status = canUnlock;
    change.AddID(level.id);
  }
  if (change.ids.empty())
    return false;
  MarkDirty();
  if (sendMsg)
    Tell(GameResponse::Data::onEasterActivityLevelChanged, change);
  return true;
}

bool EasterActivityDataProxy::SetAllLevelStatusToCanUnlock()
{
  return UnlockUntil(DateTime::Max(), true);
}

bool EasterActivityDataProxy::SetLevelStatus(int id, EasterActivityLevelStatus status)
{
  EasterActivityLevelData* const level = GetData() ? GetData()->GetLevelData(id) : nullptr;
  if (!level || int(status) != int(level->status) + 1)
    return false;
  const auto before = std::exchange(level->status, status);
  const Files::Together together;
  Store();
  Tell(GameResponse::Data::onEasterActivityLevelChanged,
       {.old_Status = before, .new_Status = status, .ids = {id}});
  if (status == EasterActivityLevelStatus::unlocked)
    CheckSetGiftStatusWhenLevelUnlock();
  return true;
}

void EasterActivityDataProxy::CheckSetGiftStatusWhenLevelUnlock()
{
  using enum EasterActivityGiftStatus;
  bool hasChanged = false;
  for (EasterActivityGiftInfo& gift : GetData()->giftInfos) {
    if (gift.id > GetData()->GetUnlockLevelCount() || gift.status != None)
      continue;
    gift.status = CanReceive;
    hasChanged = true;
  }
  if (!hasChanged)
    return;
  Store();
  Tell(GameResponse::Data::onEasterActivityGiftChanged, {});
}

bool EasterActivityDataProxy::SetGiftStatus(int id, EasterActivityGiftStatus status)
{
  EasterActivityGiftInfo* const gift = GetData() ? GetData()->GetGiftInfo(id) : nullptr;
  if (!gift || int(status) != int(gift->status) + 1)
    return false;
  gift->status = status;
  Store();
  Tell(GameResponse::Data::onEasterActivityGiftChanged, {});
  return true;
}

bool EasterActivityDataProxy::PayGift(int id)
{
  const Files::Together together;
  if (!SetGiftStatus(id, EasterActivityGiftStatus::Received))
    return false;
  const auto [hints, tokens] = GetData()->GetGiftInfo(id)->GetGiftReward();
  PromisedRewards rewards;
  rewards.AddProp(PropType::Hint, hints);
  rewards.AddProp(PropType::VideoToken, tokens);
  DataHelper::AddMultiPropCount(rewards.props, PropChangedReason::EasterActivity);
  return true;
}

bool EasterActivityDataProxy::ResetNeedRedTip()
{
  if (!GetData() || !GetData()->needShowRedTip)
    return false;
  GetData()->needShowRedTip = false;
  Store();
  Tell(GameResponse::Data::onEasterActivityDataChanged, {});
  return true;
}

static EasterActivityDataProxy* Find()
{
  return EasterActivityDataProxy::Get();
}

EasterActivityData* NetDataHelper::GetValidEasterActivityData()
{
  EasterActivityData* const data = GeEasterActivityData();
  return data && data->IsOpne && Find()->IsAssetExist() ? data : nullptr;
}

EasterActivityData* NetDataHelper::GeEasterActivityData()
{
  return Ask(&EasterActivityDataProxy::GetData);
}

bool NetDataHelper::SetEasterAcitityLevelStatus(int id, EasterActivityLevelStatus status)
{
  return Ask(&EasterActivityDataProxy::SetLevelStatus, id, status);
}

bool NetDataHelper::SetEasterAcitityGiftStatus(int id, EasterActivityGiftStatus status)
{
  return Ask(&EasterActivityDataProxy::SetGiftStatus, id, status);
}

bool NetDataHelper::PayEasterGift(int id)
{
  return Ask(&EasterActivityDataProxy::PayGift, id);
}

bool NetDataHelper::SetAllLevelStatusToCanUnlock()
{
  return Ask(&EasterActivityDataProxy::SetAllLevelStatusToCanUnlock);
}

bool NetDataHelper::ResetEasterActivityNeedRedTip()
{
  return Ask(&EasterActivityDataProxy::ResetNeedRedTip);
}

void NetDataHelper::SetInEasterActivity()
{
  if (Find())
    Find()->SetInActivity();
}

float NetDataHelper::SetOutEasterActivityAndGetTime()
{
  return Find() ? Find()->SetOutActivityAndGetTime() : -1;
}

}  // namespace vessa
