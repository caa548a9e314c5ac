#include <gtest/gtest.h>

#include "analytics/MachineLearnCenter.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/app/Application.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Common.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

using namespace vessa;

TEST(RetentionPrediction, AcceptsOnlyExactAnswers)
{
  for (const auto& [body, state] : std::initializer_list<std::pair<const char*, MLReturnState>>{
           {R"({"result":"yes"})", MLReturnState::yes},
           {R"({"result":"Yes"})", MLReturnState::unKnown},
           {R"({"result":"waiting"})", MLReturnState::waiting},
           {R"({"id":1,"result":"yes"})", MLReturnState::unKnown},
           {"yes", MLReturnState::unKnown},
           {"", MLReturnState::unKnown}})
    EXPECT_EQ(MachineLearnCenter::ParseResult(body), state) << body;
}

namespace {

// A simulated server that predicts whether the player will stay. Records the requested URLs.
struct Prediction : HttpTransport {
  bool HasNetwork(const std::string&) override { return true; }
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override
  {
    urls.push_back(transfer->request.url);
    transfer->Finish(answer);
  }

  HttpAnswer answer;
  std::vector<std::string> urls;
};

}  // namespace

TEST(RetentionPrediction, IsRequestedAtEachStartUntilKnown)
{
  const LastingFolder folder;
  struct Run {
    HttpAnswer answer;
    const char* stored;
    bool isAsked;
  };
  const HttpAnswer broken{.status = 500, .failure = HttpFailure::Status, .error = "500"};
  for (const Run& run : std::initializer_list<Run>{{broken, "error", true},
                                                   {{.body = R"({"r":"waiting"})"}, "waiting", true},
                                                   {{.body = R"({"r":"yes"})"}, "yes", true},
                                                   {{.body = R"({"r":"no"})"}, "yes", false}}) {
    Application app({.dataFolder = folder.path});
    GlobalData::SetRegisterDateTime(DateTime(2025, 2, 9));
    SDKManager::Instance()->GetAppVersion();  // creates the simulated phone
    LocalPhone::Current()->SetValue("GetUserId", std::string("a/b?c"));
    Settings::Set("retention-host", "ml.test");
    const auto service = std::make_shared<Prediction>();
    service->answer = run.answer;
    HttpClient::SetTransport("ml.test", service);
    Reports reports;
    reports.Take();
    MachineLearnCenter::Instance();
    GameResponse::Common::onDataInitFinish.Raise({});
    for (int i = 0; i < 5; ++i)
      app.Step();
    EXPECT_EQ(GamePrefs::GetString("ML_RETENTION"), run.stored);
    EXPECT_EQ(service->urls,
              run.isAsked ? std::vector<std::string>{"https://ml.test/v1/predit/projects/pellora_vessa/"
                                                     "users/a%2Fb%3Fc/retention?regist_date=20250209"}
                          : std::vector<std::string>());
    EXPECT_EQ(reports.Take(), run.isAsked && run.stored == std::string("yes")
                                  ? "u_retention_new {\"e_object\":\"a/b?c\"}\n"
                                  : "");
  }
}
