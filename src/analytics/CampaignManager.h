#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/SceneSingleton.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct DataInitFinishArgs;
struct FinishLoadGroupConfigArgs;

// Which campaign brought the player, and the pictures that the server has for it. The phone's answer and the
// server's table come in any order, or never.
class CampaignManager : public SceneSingleton<CampaignManager> {
public:
  // Of the phone's answer; "notget" where it says nothing.
  std::string GetCampaignKey() const { return Get("campaign"); }
  std::string GetAdGroupKey() const { return Get("adgroup"); }
  std::string GetCreativeKey() const { return Get("creative"); }
  std::string GetNetWorkKey() const { return Get("network"); }

  // Each is a list of picture names with commas between. New ones hold from the next start.
  const std::vector<std::string>& GetCampaignPicList() const { return m_userCampaignPicList; }
  Event<std::vector<std::string>> OnCampaignDataCallback;  // they were stored

protected:
  void OnInit() override;

private:
  std::string Get(const char* field) const;
  void OnCampaignReceive(const std::string& attribution);
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);
  void CheckComplete();
  void OnDataInitFinish(const DataInitFinishArgs&);
  void StorePictures(const JsonValue& campaign);

  JsonValue m_attribution;
  JsonValue m_campaigns;  // the server's table
  std::string m_campaignKey;
  std::vector<std::string> m_userCampaignPicList;
  bool m_isNeedSendDot = false;
  DailyQuestion m_question;
};

}  // namespace vessa
