#include "ads/AdShowChecker.h"

#include <cstdlib>

#include "ads/AdManager.h"
#include "ads/AutomaticAds.h"
#include "analytics/AdEvents.h"
#include "config/AdSwitches.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/files/Settings.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "loading/DataManager.h"
#include "net/NetAdStrategyDataProxy.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace ServerConfigHelper;

void AdShowChecker::OnInit()
{
  using namespace GameResponse;
  Common::onDataInitFinish.Subscribe(this, &AdShowChecker::OnDataInitFinish);
  Common::onRefreshNetGlobalConfig.Subscribe(this, &AdShowChecker::OnRefreshNetGlobalConfig);
  Common::onNetAdStrategyChanged.Subscribe(this, &AdShowChecker::OnNetAdStrategyChanged);
  Paint::onPreFinishAllPaint.Subscribe(this, &AdShowChecker::OnPreFinishAllPaint);
  SDKManager::OnAppReturnFront.Subscribe(this, &AdShowChecker::CheckShowWarmBootAD);
}

void AdShowChecker::OnDataInitFinish()
{
  m_currentFinishPicCount = DataHelper::GetAllFinishPicCount();
  OnNetAdStrategyChanged();
}

void AdShowChecker::OnRefreshNetGlobalConfig()
{
  UpdateIVControl();
  AdManager::Instance()->cooldown.usesRealTime = GetInterstitialAdCooldownUseRealTime();
  SDKManager& phone = *SDKManager::Instance();
  if (Get_AdSoundSwitch())
    phone.SetAdLocalConfig(false, Settings::Get("ad-unit-rewarded"), Settings::Get("ad-unit-interstitial"),
                           "");
  else
    phone.SetAdLocalConfig(true, "", "", "");
  OnNetAdStrategyChanged();
}

void AdShowChecker::OnNetAdStrategyChanged()
{
  AdManager::Instance()->cooldown.seconds = float(GetInterstitialAdCooldownTime());
  SDKManager::Instance()->SetAdLocalConfig(
      !Get_AdSoundSwitch(), NetDataHelper::GetAdStrategy_RewardAdUnitId(),
      NetDataHelper::GetAdStrategy_InterAdUnitId(), NetDataHelper::GetAdStrategy_BannerUnitId());
}

// Reads text such as "enter:5,-1|exit:3,2". Each entry contains a trigger, a number of finished pictures and
// a number of days. Invalid entries are skipped.
void AdShowChecker::UpdateIVControl()
{
  static const std::map<std::string_view, IVTrigger> triggers = {
      {"enter", IVTrigger::enter}, {"exit", IVTrigger::exit}, {"finish", IVTrigger::finish}};
  const std::string text = GetInterTriggerAdShow().value_or("");
  for (const std::string_view entry : ParseHelper::Split(text, '|')) {
    const auto parts = ParseHelper::Split(entry, ':');
    const auto trigger = triggers.find(parts[0]);
    if (parts.size() != 2 || trigger == triggers.end())
      continue;
    if (const auto numbers = ParseHelper::Split(parts[1], ','); numbers.size() == 2)
      m_ivShowControl[trigger->second] = {ParseHelper::TryParseInt(numbers[0], -1),
                                          ParseHelper::TryParseInt(numbers[1], -1)};
  }
}

bool AdShowChecker::AllowShowInterstitialAD(IVTrigger trigger)
{
  return IsTriggered(trigger) && CheckShowInterstitialADCountLimit();
}

bool AdShowChecker::IsTriggered(IVTrigger trigger) const
{
  const auto found = m_ivShowControl.find(trigger);
  const IVControlParam rule = found == m_ivShowControl.end() ? IVControlParam() : found->second;
  if (trigger == IVTrigger::finish && GetInterstitialAdForceOpen())
    return true;
  if (rule.retentionDay >= 0 && GlobalData::retentionDayCount >= rule.retentionDay)
    return true;
  if (rule.picCount >= 0 && m_currentFinishPicCount >= rule.picCount)
    return true;
  const int begun = GetInterstitialAdOpenMyPicNum();
  return m_currentFinishPicCount == 0 && begun >= 0 && DataHelper::GetAllMyPicCount() >= begun;
}

static constexpr char timeKey[] = "_InterADTime_", countKey[] = "_InterADCount_";

static void Store(const char* time, std::int64_t now, const char* count, int shown)
{
  GamePrefs::SetInt(time, int(now));
  GamePrefs::SetInt(count, shown);
}

// Whether the daily limit allows another ad. Resets the count if this day has had neither a check nor an ad.
bool AdShowChecker::CheckShowInterstitialADCountLimit() const
{
  const int limit = GetInterstitialAdMaxCount();
  if (limit < 0)
    return true;
  const DateTime last = GameUtil::GetDateTimeFromTimestamp(GamePrefs::GetInt(timeKey));
  if (GameUtil::IsSameDay(last, DataHelper::GetTime()))
    return GamePrefs::GetInt(countKey) < limit;
  Store(timeKey, GameUtil::GetCurrentTimestamp(), countKey, 0);
  return true;
}

void AdShowChecker::RecordInterstitialADShow()
{
  Store(timeKey, GameUtil::GetCurrentTimestamp(), countKey, GamePrefs::GetInt(countKey) + 1);
}

static constexpr char warmTimeKey[] = "_WarmBootADTime_", warmCountKey[] = "_WarmBootADCount_";

void AdShowChecker::CheckShowWarmBootAD()
{
  const DataManager* const data = DataManager::InstanceNotAutoCreate();
  if (!data || !data->IsDone() || ScreenOpeners::IsInLoginProcessing() ||
      AdManager::Instance()->IsBackFromAD() || !AllowShowInterstitialAD(IVTrigger::finish) ||
      !AllowShowWarmBootAD())
    return;
  if (AutomaticAds::ShowInterstitial("", StatisticsHelper::Scenes_ShowAd::warm_boot))
    Store(warmTimeKey, GameUtil::GetDateTimeNowTimestamp(), warmCountKey,
          GamePrefs::GetInt(warmCountKey) + 1);
}

bool AdShowChecker::AllowShowWarmBootAD() const
{
  const int start = GetWarmBootAdStartDay(), limit = GetWarmBootAdMaxCount();
  if (start < 0 || GlobalData::retentionDayCount < start)
    return false;
  const std::int64_t now = GameUtil::GetDateTimeNowTimestamp();
  if (std::abs(now - GamePrefs::GetInt(warmTimeKey)) >= GetWarmBootAdMaxCountInterval() * std::int64_t(60)) {
    Store(warmTimeKey, now, warmCountKey, 0);
    return true;
  }
  return limit < 0 || GamePrefs::GetInt(warmCountKey) < limit;
}

}  // namespace vessa
