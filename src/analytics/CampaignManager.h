#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "framework/SceneSingleton.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;

// Finds out which advertising campaign has brought the player, and which pictures the server shows to players
// of this campaign. The phone reports the campaign and the server sends the table of pictures, in any order
// or not at all.
class CampaignManager : public SceneSingleton<CampaignManager> {
public:
  // These functions return what the phone has reported in this run, or "notget" if a value is missing. Once
  // the player's campaign is stored, later runs don't ask the phone again.
  std::string GetCampaignKey() const { return Get("campaign"); }
  std::string GetAdGroupKey() const { return Get("adgroup"); }
  std::string GetCreativeKey() const { return Get("creative"); }
  std::string GetNetWorkKey() const { return Get("network"); }

  // Returns lists of picture names, each as a comma-separated text. Lists received in this run replace
  // existing ones only after a restart.
  const std::vector<std::string>& GetCampaignPicList() const { return m_userCampaignPicList; }
  Event<std::vector<std::string>> OnCampaignDataCallback;  // Raised after new picture lists were stored.

protected:
  void OnInit() override;

private:
  std::string Get(const char* field) const;
  void OnCampaignReceive(const std::string& attribution);
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);
  void CheckComplete();
  void OnDataInitFinish();
  void StorePictures(const JsonValue& campaign);

  JsonValue m_attribution;
  JsonValue m_campaigns;  // the server's table: lists of pictures for each campaign
  std::string m_campaignKey;
  std::vector<std::string> m_userCampaignPicList;
  bool m_isNeedSendDot = false;
  DailyQuestion m_question;
};

}  // namespace vessa
