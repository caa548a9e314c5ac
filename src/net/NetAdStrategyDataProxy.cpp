/*
 * Keeps the ad strategies from the server, decides which of them apply to the player and answers
 * the ad settings of NetDataHelper from those. Load() restores the saved strategies, finds out
 * which campaign and network brought the player, and starts the daily request. An answer replaces
 * the whole list, and Check() sets the apply flag of each strategy from its conditions. The events
 * in Init() call for a check, too, since the conditions can change while the game runs. The
 * getters use only strategies whose flag is set.
 */
#include "net/NetAdStrategyDataProxy.h"

#include <algorithm>

#include "analytics/AdEvents.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "net/JsonReading.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace NetConfigDataJsonParser;

// Stands for an empty list in GetApplyStrategyList(). OnGetNetAdStrategyConfig() compares with it
// to see whether any strategy applied.
static constexpr char noStrategy[] = "0";

static std::string GetAdStrategyPath()
{
  return PathDefine::GetNewConfigSavePath("__NetAdStrategyDataProxy");
}

void NetAdStrategyDataProxy::Init()
{
  using namespace GameResponse;
  Common::onDataInitFinish.Subscribe(this, &NetAdStrategyDataProxy::CheckAdStragety);
  Paint::onExitPaint.Subscribe(this, &NetAdStrategyDataProxy::CheckAdStragety);
  Data::onSyncPicFinish.Subscribe(this, &NetAdStrategyDataProxy::CheckAdStragety);
  Data::onMyPictureSyncFinish.Subscribe(this, &NetAdStrategyDataProxy::CheckAdStragety);
  Common::onAfterEnterTomorrow.Subscribe(this, &NetAdStrategyDataProxy::CheckAdStragety);
}

void NetAdStrategyDataProxy::Load()
{
  LoadArchive(GetAdStrategyPath(), m_data);
  // Once a network is saved, the attribution isn't read here again. Otherwise it is taken at once
  // if the SDK has it, or else when OnCampaignReceive is raised.
  if (m_data.installNetwork.empty()) {
    if (const std::string known = SDKManager::Instance()->GetAdjustInfo(); !known.empty())
      ReadAttribution(known);
    else
      SDKManager::OnCampaignReceive.Subscribe(this, &NetAdStrategyDataProxy::OnCampaignReceived);
  }
  m_question.Ask("AdStrategy", 60, [this](auto onAnswer) {
    // The inner lambda copies onAnswer, since the answer can arrive after the outer one has
    // returned. It passes on the result after the strategies are stored, and also without an
    // answer, so that a failed request can be repeated.
    NetConfigDataLoader::RequestAdStrategyConfig(this,
                                                 [=, this](NetLoadResponseType result, const auto* answer) {
                                                   if (answer)
                                                     OnGetNetAdStrategyConfig(*answer);
                                                   onAnswer(result);
                                                 });
  });
  // Doesn't wait for the server, as the strategies saved earlier serve until it answers.
  SetDone();
}

void NetAdStrategyDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetAdStrategyPath(), m_data);
}

// Reads from the phone's data which ad campaign and which network brought the player.
void NetAdStrategyDataProxy::ReadAttribution(const std::string& attribution)
{
  JsonValue json;
  if (!FromJson(attribution, json) || !json.IsObject())
    return Log::Error("parse campaign data failed");
  // Members that the data lacks keep their old values. If the network stays empty, the next Load()
  // looks for it again.
  if (json.Has("campaign"))
    m_data.installCampaign = json["campaign"].ToText();
  if (json.Has("network"))
    m_data.installNetwork = json["network"].ToText();
  MarkDirty();
}

void NetAdStrategyDataProxy::OnCampaignReceived(const std::string& attribution)
{
  ReadAttribution(attribution);
  // Before the initialisation is finished, the check is left to onDataInitFinish. It is needed
  // because conditions can use the campaign and the network through ConditionHelper.
  if (GlobalData::OfThisRun().dataInitFinished)
    CheckAdStragety();
}

void NetAdStrategyDataProxy::SetInstallCampaign(const std::string& campaign)
{
  // Doesn't check the strategies again; that is left to the next event or answer.
  m_data.installCampaign = campaign;
  MarkDirty();
}

void NetAdStrategyDataProxy::SetInstallNetwork(const std::string& network)
{
  m_data.installNetwork = network;
  MarkDirty();
}

static std::vector<AdControlConfig> ReadRules(const JsonValue& list)
{
  std::vector<AdControlConfig> rules;
  for (const JsonValue& rule : list.GetElements())
    rules.push_back(
        {GetKeyStrValue(rule, "type"), GetKeyStrValue(rule, "rule"), GetKeyIntValue(rule, "value")});
  return rules;
}

static AdStrategyConfig ReadStrategy(const TempData_AdStragetyInfo& info)
{
  AdStrategyConfig strategy{.id = info.id,
                            .userConditions = ConditionHelper::ParseConfigCondition(info.userSelect)};
  JsonValue json;
  std::string reason;
  // An empty adControl is no error: the strategy is kept with empty rules and unit ids. A parse
  // error is logged and doesn't drop the strategy either.
  if (!info.adControl.empty() && !FromJson(info.adControl, json, &reason))
    Log::Error("Parse AdControl content failed, msg = " + reason);
  strategy.warmAdControl = ReadRules(json["warm"]);
  strategy.interAdControl = ReadRules(json["inter"]);
  strategy.rewardAdControl = ReadRules(json["video"]);
  const JsonValue& units = json["unit_id"];
  strategy.interAdUnitId = GetKeyStrValue(units, "iv");
  strategy.rewardAdUnitId = GetKeyStrValue(units, "rv");
  strategy.bannerUnitId = GetKeyStrValue(units, "banner");
  strategy.openInter = GetKeyIntValue(json, "open_inter");
  return strategy;
}

void NetAdStrategyDataProxy::OnGetNetAdStrategyConfig(const TempData_AdStragetyConfig& answer)
{
  // Whether any strategy applied before. The new answer may have removed it, which counts as a change, too.
  const bool hadSome = GetApplyStrategyList() != noStrategy;
  m_data.configs.clear();
  std::ranges::transform(answer.configs, std::back_inserter(m_data.configs), &ReadStrategy);
  if (GlobalData::OfThisRun().dataInitFinished)
    Check(hadSome);
  SaveSoon();
}

void NetAdStrategyDataProxy::Check(bool isChanged)
{
  for (AdStrategyConfig& strategy : m_data.configs) {
    const bool applies = ConditionHelper::CheckConditions(strategy.userConditions);
    // Compares the old flag with the new one while replacing it. The operator |= evaluates its
    // right side in any case, so each flag is updated even if isChanged is already true.
    isChanged |= std::exchange(strategy.apply, applies) != applies;
  }
  if (isChanged) {
    MarkDirty();
    GameResponse::Common::onNetAdStrategyChanged.Raise();
  }
  // Is sent on each check, even without a change.
  StatisticsHelper::Send_Act_Ad_Stragety(GetApplyStrategyList(), m_data.installNetwork,
                                         m_data.installCampaign);
}

std::string NetAdStrategyDataProxy::GetApplyStrategyList() const
{
  std::string ids;
  for (const AdStrategyConfig& strategy : m_data.configs) {
    // If strategies 3 and 7 apply, the result is "3,7".
    if (strategy.apply)
      ids += (ids.empty() ? "" : ",") + std::to_string(strategy.id);
  }
  return ids.empty() ? noStrategy : ids;
}

template <class Use>
static void ForEachApplied(Use use)
{
  // Without a proxy nothing is called, so GetRule() gives notSet and GetUnitId() an empty text.
  if (const NetAdStrategyDataProxy* const proxy = NetAdStrategyDataProxy::Get()) {
    for (const AdStrategyConfig& strategy : proxy->GetData().configs) {
      if (strategy.apply)
        use(strategy);
    }
  }
}

// Later values replace earlier ones. If two applying strategies set "inter_cd" to 30 and then 60,
// the result is 60; if none sets it, the result is notSet.
static int GetRule(std::vector<AdControlConfig> AdStrategyConfig::*rules, std::string_view name)
{
  int value = NetDataHelper::notSet;
  ForEachApplied([&](const AdStrategyConfig& strategy) {
    for (const AdControlConfig& rule : strategy.*rules) {
      if (rule.rule == name)
        value = rule.value;
    }
  });
  return value;
}

// The last applying strategy in the list gives the id.
static std::string GetUnitId(std::string AdStrategyConfig::*unit)
{
  std::string id;
  ForEachApplied([&](const AdStrategyConfig& strategy) { id = strategy.*unit; });
  return id;
}

int NetDataHelper::GetAdStrategy_InterAdCoolDown()
{
  return GetRule(&AdStrategyConfig::interAdControl, "inter_cd");
}
int NetDataHelper::GetAdStrategy_InterAdMaxCount()
{
  return GetRule(&AdStrategyConfig::interAdControl, "inter_max");
}
bool NetDataHelper::GetAdStrategy_InterAdForceOpen()
{
  bool isForced = false;
  // One applying strategy with the value 1 is enough here, whatever later ones contain, unlike in
  // GetRule().
  ForEachApplied([&](const AdStrategyConfig& strategy) { isForced |= strategy.openInter == 1; });
  return isForced;
}
int NetDataHelper::GetAdStrategy_WarmBootStartDay()
{
  return GetRule(&AdStrategyConfig::warmAdControl, "warm_boot_inter_day");
}
int NetDataHelper::GetAdStrategy_WarmBootMaxCount()
{
  return GetRule(&AdStrategyConfig::warmAdControl, "warm_boot_inter_max");
}
int NetDataHelper::GetAdStrategy_WarmBootMaxCountInterval()
{
  return GetRule(&AdStrategyConfig::warmAdControl, "warm_boot_inter_time");
}
int NetDataHelper::GetAdStrategy_RewardHint_CheckTime()
{
  return GetRule(&AdStrategyConfig::rewardAdControl, "show_hint_after");
}
int NetDataHelper::GetAdStrategy_RewardHint_ShowCount()
{
  return GetRule(&AdStrategyConfig::rewardAdControl, "show_hint_times");
}
int NetDataHelper::GetAdStrategy_RewardHint_AfterVideo()
{
  return GetRule(&AdStrategyConfig::rewardAdControl, "show_hint_after_video");
}
int NetDataHelper::GetAdStrategy_RewardHint_Limit()
{
  return GetRule(&AdStrategyConfig::rewardAdControl, "show_hint_limit");
}
std::string NetDataHelper::GetAdStrategy_InterAdUnitId()
{
  return GetUnitId(&AdStrategyConfig::interAdUnitId);
}
std::string NetDataHelper::GetAdStrategy_RewardAdUnitId()
{
  return GetUnitId(&AdStrategyConfig::rewardAdUnitId);
}
std::string NetDataHelper::GetAdStrategy_BannerUnitId()
{
  return GetUnitId(&AdStrategyConfig::bannerUnitId);
}

}  // namespace vessa
