#include <gtest/gtest.h>

#include "analytics/AppsflyerCenter.h"
#include "analytics/CampaignManager.h"
#include "data/GamePrefs.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "net/NetConfigDataLoader.h"
#include "sample/SampleServer.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

using namespace vessa;

namespace {

constexpr char attribution[] = R"({"network":"Ads","campaign":"Spring","adgroup":"G","creative":"C"})";
constexpr char table[] = R"({"G":[["p1","p2"],["p3"]],"C":[["p4"]],"X":7})";
constexpr char told[] =
    R"(act_campaign_pic {"e_action":"get_campaign_info","e_source_network":"Ads","e_source_adgroup":"G",)"
    R"("e_source_creative":"C","e_source_campaign":"Spring"})"
    "\n";

void SendTable(const std::string& text)
{
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({{{"campaign_pic", text}}});
}
void SendAttribution(const std::string& text)
{
  SDKManager::OnCampaignReceive.Raise(text);
}

}  // namespace

// The server's data about the installation is reported once, and again if it changes.
TEST(CampaignTest, InstallSourceIsReportedOnlyWhenItChanges)
{
  const LastingFolder folder;
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  const auto start = [&] {
    Application app({.dataFolder = folder.path});
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    CampaignManager::Instance();
    Reports reports;
    reports.Take();
    GameResponse::Common::onDataInitFinish.Raise({});
    StepFor(app, 3);
    return reports.Take();
  };
  EXPECT_EQ(start(),
            "SendProperty u_install_campaign none 0\n"
            "SendProperty u_install_network organic 0\n"
            "SendProperty u_install_creative 0 0\n");
  EXPECT_EQ(start(), "");
  server->AddFault({.path = "userCampaign", .body = R"({"data":{"install_campaign":"Spring"}})"});
  EXPECT_EQ(start(),
            "SendProperty u_install_campaign Spring 0\n"
            "SendProperty u_install_network  0\n"
            "SendProperty u_install_creative  0\n");
}

TEST(CampaignTest, PhoneAndServerDataCanArriveInAnyOrder)
{
  const std::string deep = std::string(1000, '[') + std::string(1000, ']');
  struct Case {
    // messages in order; those from the phone begin with a space, the others come from the server
    std::vector<const char*> messages;
    const char* report;
    std::string lists;
  };
  const std::string phone = std::string(" ") + attribution;
  for (const auto& [messages, report, lists] : std::initializer_list<Case>{
           {{phone.c_str(), table}, told, "p1,p2|p3"},
           {{table, phone.c_str()}, told, "p1,p2|p3"},
           {{table, table, phone.c_str(), phone.c_str(), table}, told, "p1,p2|p3"},
           {{table}, "", ""},
           {{phone.c_str()}, "", ""},
           {{"[1]", "7", "{", " [1]", " 7", " {", deep.c_str(), phone.c_str(), table}, told, "p1,p2|p3"},
           {{table, R"( {"adgroup":"none","creative":"C"})"},
            R"(act_campaign_pic {"e_action":"get_campaign_info","e_source_network":"notget",)"
            R"("e_source_adgroup":"none","e_source_creative":"C","e_source_campaign":"notget"})"
            "\n",
            "p4"},
           {{table, R"( {"adgroup":"X","creative":""})"},
            R"(act_campaign_pic {"e_action":"get_campaign_info","e_source_network":"notget",)"
            R"("e_source_adgroup":"X","e_source_creative":"notget","e_source_campaign":"notget"})"
            "\n",
            ""}}) {
    const Application app;
    CampaignManager::Instance();
    Reports reports;
    for (const std::string message : messages) {
      if (message.starts_with(" "))
        SendAttribution(message.substr(1));
      else
        SendTable(message);
    }
    EXPECT_EQ(reports.Take(), report);
    EXPECT_EQ(GamePrefs::GetString("pq_campaign_key"), lists);
  }
}

TEST(CampaignTest, KnownCampaignIsNotReportedAgain)
{
  const LastingFolder folder;
  {
    const Application app({.dataFolder = folder.path});
    Settings::Set("install-attribution", attribution);
    CampaignManager::Instance();
    SendTable(table);
  }
  const Application app({.dataFolder = folder.path});
  Settings::Set("install-attribution", attribution);
  Reports reports;
  reports.Take();
  EXPECT_EQ(CampaignManager::Instance()->GetCampaignPicList(), (std::vector<std::string>{"p1,p2", "p3"}));
  SendTable(R"({"G":[["p9"]]})");
  // the new table is used from the next start on
  EXPECT_EQ(CampaignManager::Instance()->GetCampaignPicList().size(), 2u);
  EXPECT_EQ(GamePrefs::GetString("pq_campaign_key"), "p9");
  EXPECT_EQ(reports.Take(), "");
}

TEST(CampaignTest, ConversionDataIsSentWithServerRequests)
{
  Application app;
  const auto server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  NetConfigDataLoader::GetAttribution.Fill(&AppsflyerCenter::GetDictionary);
  SDKManager& sdk = *SDKManager::Instance();
  // Sends a request and returns one of its parameters, as the server received it.
  const auto find = [&](const char* name) {
    const Tracked owner;
    bool isAnswered = false;
    NetConfigDataLoader::RequestBannerConfig(&owner, [&](NetLoadResponseType) { isAnswered = true; });
    EXPECT_TRUE(app.StepUntil([&] { return isAnswered; }));
    return server->TakeLog().at(0).Get(name);
  };
  // comes before AppsflyerCenter subscribes to the event, so it must be ignored
  sdk.onAppsflyerData.Raise(R"({"media_source":"early"})");
  EXPECT_EQ(find("u_media_source"), "");
  AppsflyerCenter::Init();
  sdk.onAppsflyerData.Raise("{");
  EXPECT_EQ(find("u_media_source"), "");
  sdk.onAppsflyerData.Raise(R"({"media_source":"Ads","adset_id":7,"other":1})");
  EXPECT_EQ(find("u_media_source"), "Ads");
  EXPECT_EQ(find("u_adset_id"), "7");
  EXPECT_EQ(find("u_campaign"), "");
}
