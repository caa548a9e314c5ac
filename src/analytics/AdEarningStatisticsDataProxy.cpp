#include "analytics/AdEarningStatisticsDataProxy.h"

#include <algorithm>

#include "analytics/AdEvents.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/SDKManager.h"

namespace vessa {

static std::string GetPath()
{
  return PathDefine::GetPlayerSavePath("__AdEarningStatisticsData");
}

static constexpr char localConfig[] = "top10p:0.4|top20p:0.2|top30p:0.1";

void AdEarningStatisticsDataProxy::Init()
{
  m_eventConfigList = ParseConfig(localConfig);
  using namespace GameResponse::Common;
  onRefreshNetGlobalConfig.Subscribe(this, &AdEarningStatisticsDataProxy::OnRefreshNetGlobalConfig);
  onEnterTomorrow.Subscribe(this, &AdEarningStatisticsDataProxy::BeginDay);
  SDKManager::Instance()->onADRevenue.Subscribe(this, &AdEarningStatisticsDataProxy::OnADRevenue);
}

// Reads the saved file: plain JSON, or encrypted JSON that the first version of this class wrote.
void AdEarningStatisticsDataProxy::Load()
{
  const bool hasData = Files::Load(GetPath(), [this](const std::string& bytes) {
    return FromJson(bytes.starts_with('{') ? bytes : DecryptArchive(bytes), m_saveData);
  });
  if (!hasData)
    m_saveData = {};
  m_saveData.version = 2;
  SetDataVersion(2);
  if (GlobalData::isDailyFirstEnter())
    BeginDay();
  SetDone();
}

void AdEarningStatisticsDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetPath(), m_saveData);
}

void AdEarningStatisticsDataProxy::BeginDay()
{
  m_saveData.sendedEventList.clear();
  m_saveData.todayEarning = 0;
  MarkDirty();
}

// Reads a text such as "top10p:0.4|top20p:0.2". Entries of another form are skipped.
std::vector<AdEarningStatisticsDataProxy::AdEventConfig> AdEarningStatisticsDataProxy::ParseConfig(
    const std::string& text)
{
  std::vector<AdEventConfig> list;
  for (const std::string_view entry : ParseHelper::Split(text, '|')) {
    const auto parts = ParseHelper::Split(entry, ':');
    const double number = parts.size() == 2 ? ParseHelper::TryParseDouble(std::string(parts[1]), -1) : -1;
    if (number > 0 && !parts[0].empty())
      list.push_back({std::string(parts[0]), number});
  }
  return list;
}

void AdEarningStatisticsDataProxy::OnRefreshNetGlobalConfig()
{
  using ServerConfigHelper::GetConfig;
  if (const std::string text = GetConfig("adrev").value_or(""); !text.empty()) {
    m_eventConfigList = ParseConfig(text);
    if (m_eventConfigList.empty())
      m_eventConfigList = ParseConfig(localConfig);
  }
  total_adrev = ParseHelper::TryParseDouble(GetConfig("total_adrev").value_or(""), total_adrev);
}

void AdEarningStatisticsDataProxy::OnADRevenue(const ADRevenueInfo& info)
{
  if (!IsDone())
    return;
  // Tolerance for rounding errors: 0.01 added up ten times is a little less than 0.1.
  constexpr double rounding = 1e-9;
  m_saveData.todayEarning += info.revenue;
  m_saveData.onceEarning += info.revenue;
  std::vector<std::string>& sent = m_saveData.sendedEventList;
  for (const AdEventConfig& config : m_eventConfigList) {
    if (m_saveData.todayEarning + rounding < config.number || std::ranges::count(sent, config.eventName) > 0)
      continue;
    sent.push_back(config.eventName);
    StatisticsHelper::Send_AdRevenue(config.eventName);
  }
  if (m_saveData.onceEarning + rounding >= total_adrev)
    StatisticsHelper::Send_Total_AdRevenue(std::exchange(m_saveData.onceEarning, 0));
  MarkDirty();
  WriteToFile();
}

}  // namespace vessa
