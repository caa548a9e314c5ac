#include "analytics/CampaignManager.h"

#include "analytics/LaunchEvents.h"
#include "data/GamePrefs.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetConfigDataLoader.h"
#include "net/ServerRecords.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char kCampaignDataKey[] = "pq_campaign_key";
static constexpr char kCampaignIdKey[] = "pq_campaign_id_key";
static constexpr char installCampaignKey[] = "install_campaign_sent";

void CampaignManager::OnInit()
{
  const std::string lists = GamePrefs::GetString(kCampaignDataKey);
  for (const std::string_view list : ParseHelper::Split(lists, '|')) {
    if (!list.empty())
      m_userCampaignPicList.emplace_back(list);
  }
  m_campaignKey = GamePrefs::GetString(kCampaignIdKey);
  Subscribe(GameResponse::NetLoad::onFinishLoadGroupConfig, &CampaignManager::OnFinishLoadGroupConfig);
  Subscribe(GameResponse::Common::onDataInitFinish, &CampaignManager::OnDataInitFinish);
  SDKManager* const sdk = SDKManager::Instance();
  if (!m_campaignKey.empty() || !sdk)
    return;
  m_isNeedSendDot = true;
  if (const std::string attribution = sdk->GetAdjustInfo(); !attribution.empty())
    OnCampaignReceive(attribution);
  else
    Subscribe(SDKManager::OnCampaignReceive, &CampaignManager::OnCampaignReceive);
}

std::string CampaignManager::Get(const char* field) const
{
  const std::string value = m_attribution[field].IsNull() ? "" : m_attribution[field].ToText();
  return value.empty() ? "notget" : value;
}

void CampaignManager::OnCampaignReceive(const std::string& attribution)
{
  JsonValue read;
  if (!FromJson(attribution, read) || !read.IsObject())
    return Log::Error("parse campaign data failed");
  m_attribution = std::move(read);
  CheckComplete();
}

void CampaignManager::OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args)
{
  const auto text = args.globalConfig.find("campaign_pic");
  if (text == args.globalConfig.end())
    return;
  JsonValue read;
  if (!FromJson(text->second, read) || !read.IsObject())
    return Log::Error("parse campaign_pic failed");
  m_campaigns = std::move(read);
  CheckComplete();
}

// Reports which campaign the installation came from, if the server's answer has changed.
static void ReportInstallation(const TempData_UserInstallCampaignInfo& info)
{
  const std::string text = ParseHelper::ParseListToString(
      std::vector{info.installCampaign, info.installSource, info.installCreativeId}, "|");
  if (GamePrefs::GetString(installCampaignKey) == text)
    return;
  GamePrefs::SetString(installCampaignKey, text);
  StatisticsHelper::SendProperty_InstallCampaignInfo(info);
}

void CampaignManager::OnDataInitFinish()
{
  m_question.Ask("UserCampaign", 60, [this](auto onAnswer) {
    NetConfigDataLoader::RequestUserInstallCampaign(
        this, [onAnswer](NetLoadResponseType result, const TempData_UserInstallCampaignInfo* info) {
          if (info)
            ReportInstallation(*info);
          onAnswer(result);
        });
  });
}

void CampaignManager::CheckComplete()
{
  if (m_campaigns.IsNull())
    return;
  for (const char* const field : {"adgroup", "creative"}) {
    const std::string key = m_attribution[field].ToText();
    if (m_attribution[field].IsNull() || key.empty() || !m_campaigns.Has(key))
      continue;
    m_campaignKey = key;
    GamePrefs::SetString(kCampaignIdKey, key);
    if (std::exchange(m_isNeedSendDot, false))
      StatisticsHelper::Send_Act_Campaign_Pic(StatisticsHelper::Action_Campaign_Pic::get_campaign_info);
    break;
  }
  if (!m_campaignKey.empty() && m_campaigns[m_campaignKey].IsList())
    StorePictures(m_campaigns[m_campaignKey]);
}

void CampaignManager::StorePictures(const JsonValue& campaign)
{
  std::vector<std::string> lists;
  for (const JsonValue& list : campaign.GetElements()) {
    std::vector<std::string> names;
    for (const JsonValue& name : list.GetElements())
      names.push_back(name.ToText());
    lists.push_back(ParseHelper::ParseListToString(names, ","));
  }
  const std::string stored = ParseHelper::ParseListToString(lists, "|");
  if (!m_userCampaignPicList.empty() && stored == ParseHelper::ParseListToString(m_userCampaignPicList, "|"))
    return;
  if (m_userCampaignPicList.empty())
    m_userCampaignPicList = lists;
  GamePrefs::SetString(kCampaignDataKey, stored);
  OnCampaignDataCallback.Raise(lists);
}

}  // namespace vessa
