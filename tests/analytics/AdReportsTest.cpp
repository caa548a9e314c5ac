/*
 * Sends ad messages the way the phone would and compares the lines that the game reports for them.
 * Earn feeds revenue in, events such as leaving a picture or a new day make the game settle its
 * sums, and Take or EarnAndTakeNames reads the result. Reading empties the report, so each check
 * covers only what came since the one before, and the order of the checks is part of each test.
 */
#include "analytics/AdEvents.h"
#include "engine/base/Json.h"
#include "engine/files/Files.h"
#include "framework/events/Finish.h"
#include "framework/events/NetLoad.h"
#include "framework/time/TimeManager.h"
#include "phone/LocalPhone.h"
#include "tests/analytics/Reports.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;
using namespace vessa::StatisticsHelper;

namespace {

struct AdReports : testing::Test, RewardRun {
  // Drops what was reported while the game started, so the first check sees only its own lines.
  AdReports() { reports.Take(); }
  void Earn(double revenue, int type = 0)
  {
    LocalPhone::Current()->Send("OnADRevenueMsg",
                                ToJson(JsonValue(JsonValue::Object{{"adunit_format", "F"},
                                                                   {"currency", "USD"},
                                                                   {"publisher_revenue", revenue},
                                                                   {"netWorkName", "N"},
                                                                   {"adType", type},
                                                                   {"adunit_id", "u"}})));
    Wait(0.1f);
  }
  // Returns the lines of the report that contain this text.
  std::string Take(const std::string& event)
  {
    std::string lines;
    const std::string log = reports.Take();
    for (std::size_t begin = 0, end; begin < log.size(); begin = end + 1) {
      end = log.find('\n', begin);
      const std::string line = log.substr(begin, end - begin + 1);
      if (line.find(event) != line.npos)
        lines += line;
    }
    return lines;
  }
  // Adds revenue and returns the names of the milestones that it has reached.
  std::string EarnAndTakeNames(double revenue)
  {
    Earn(revenue);
    std::string names;
    const std::string log = reports.Take();
    for (const char* const name : {"top10p", "top20p", "top30p", "top5p"})
      names += log.find(name) == log.npos ? "" : std::string(name) + " ";
    return names;
  }
  static void Switch(const std::string& key, const std::string& value)
  {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{key, value}}});
  }

  Reports reports;
};

constexpr char failure[] =
    R"({"adType": "AD_BANNER", "adId": "b1", "errorCode": 3, "errorMessage": "no", "mediatedCode": 7})";

}  // namespace

TEST_F(AdReports, ContainTheEarningsOfEachAd)
{
  SetAdPicName("cat");
  Earn(0.002);
  // Both expected lines hold the network name, so this text picks them out.
  EXPECT_EQ(
      Take("N\""),
      "ads_revdata {\"adunit_format\":\"F\",\"adunit_id\":\"u\",\"network_name\":\"N\","
      "\"publisher_revenue\":0.002,\"e_object\":\"cat\"}\n"
      "SendFirebaseEvent ad_impression {\"ad_platform\":\"appLovin\",\"ad_format\":\"F\",\"ad_source\":\"N\","
      "\"currency\":\"USD\",\"value\":0.002}\n");
}

TEST_F(AdReports, AddUpBannerEarningsUntilThePictureIsLeft)
{
  // The first round leaves the picture, the second pauses the app, and both must send one line
  // with 0.001 + 0.002 + 0.004 = 0.007 and the number of ads, 3. Leaving once more sends nothing,
  // since the sum has been used up.
  for (const bool leavesTheGame : {false, true}) {
    for (const double revenue : {0.001, 0.002, 0.004})
      Earn(revenue, 3);
    EXPECT_EQ(Take("ads_revdata"), "");
    if (leavesTheGame)
      app.SetPaused(true);
    else
      UIBridge::onAfterPaintViewExit.Raise({});
    EXPECT_EQ(Take("ads_revdata"),
              "ads_revdata {\"adunit_format\":\"F\",\"adunit_id\":\"u\",\"network_name\":\"N\","
              "\"publisher_revenue\":0.007,\"e_amount\":3}\n");
    UIBridge::onAfterPaintViewExit.Raise({});
    EXPECT_EQ(Take("ads_revdata"), "");
  }
}

TEST_F(AdReports, ContainEachEarningsMilestoneOncePerDay)
{
  // The day's total goes 0.05, 0.1, 0.4, 0.7, and a name appears only when its limit is first
  // reached. The new day starts again from 0, so 0.15 brings top30p back. After the switch the
  // total of 0.25 passes the limit of 0.2 for top5p.
  EXPECT_EQ(EarnAndTakeNames(0.05), "");
  EXPECT_EQ(EarnAndTakeNames(0.05), "top30p ");
  EXPECT_EQ(EarnAndTakeNames(0.3), "top10p top20p ");
  EXPECT_EQ(EarnAndTakeNames(0.3), "");
  GameResponse::Common::onEnterTomorrow.Raise({});
  EXPECT_EQ(EarnAndTakeNames(0.15), "top30p ");
  Switch("adrev", "top5p:0.2|bad|x:0|:1");
  EXPECT_EQ(EarnAndTakeNames(0.1), "top5p ");
  Switch("adrev", "");
  GameResponse::Common::onEnterTomorrow.Raise({});
  EXPECT_EQ(EarnAndTakeNames(0.2), "top5p ") << "an empty text changes nothing";
}

TEST_F(AdReports, ContainTotalEarningsOnceTheyReachALimit)
{
  // The sum goes 0.02, 0.04, 0.06 and is sent whole once it has passed 0.05, not cut to the limit.
  Switch("total_adrev", "0.05");
  for (const char* const expected : {"", "", "total_adrev {\"value\":0.06,\"currency\":\"USD\"}\n", ""}) {
    Earn(0.02);
    EXPECT_EQ(Take("total_adrev"), expected);
  }
}

TEST_F(AdReports, ContainOneFailurePerSecondWithoutRepeats)
{
  // The text is taken by value, so the error code 3 is replaced in a copy and the template stays
  // as it is.
  const auto fail = [](const char* message, std::string text, int code) {
    text.replace(text.find("3,"), 1, std::to_string(code));
    LocalPhone::Current()->Send(message, text);
  };
  Wait(0.5f);
  // The second failure with code 1 is a repeat and must not be reported, which the last check
  // confirms.
  for (const int code : {1, 2, 1})
    fail("OnAdLoadFailedInfo", failure, code);
  LocalPhone::Current()->Send("OnAdPlayFailedInfo", "broken");
  fail("OnAdPlayFailedInfo", failure, 5);
  const std::string rest =
      "\"message\":\"no\",\"adloadfailureinfo\":\" \",\"mediatednetworkerrorcode\":\"7\","
      "\"mediatednetworkerrormessage\":\" \"";
  const auto expected = [&](const std::string& event, const std::string& code, const std::string& end) {
    return event + " {\"ad_type\":\"banner\",\"ad_unitid\":\"b1\",\"code\":\"" + code + "\"," + rest + end +
           "}\n";
  };
  Wait(1);
  EXPECT_EQ(Take("ads_"), expected("ads_loadingfail", "1", ""));
  Wait(1);
  // One second can bring a load failure and a play failure together, but the two load failures
  // come a second apart.
  EXPECT_EQ(Take("ads_"),
            expected("ads_loadingfail", "2", "") + expected("ads_showfail", "5", ",\"from\":\"unlock_pic\""));
  Wait(3);
  EXPECT_EQ(Take("ads_"), "");
}
