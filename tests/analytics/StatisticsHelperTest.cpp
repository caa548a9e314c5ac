#include <gtest/gtest.h>

#include "analytics/StatisticsHelper.h"
#include "data/GlobalData.h"
#include "engine/app/Application.h"
#include "engine/base/Workers.h"
#include "engine/files/Files.h"
#include "framework/tools/ZephTools.h"
#include "phone/LocalPhone.h"
#include "phone/PhoneReports.h"
#include "sdk/SDKManager.h"

using namespace vessa;
using enum StatisticsBaseEvent;

namespace {

class StatisticsHelperTest : public testing::Test {
protected:
  StatisticsHelperTest() { GlobalData::activeDayCount = 2; }
  static std::string ReadReports()
  {
    workers::WaitUntilIdle();
    return Files::Read("Phone/reports.log");
  }

  Application app;
  SDKManager& sdk = *SDKManager::Instance();
};

TEST_F(StatisticsHelperTest, EventsKeepParameterOrderAndOmitEmptyValues)
{
  StatisticsHelper::Send("act_test",
                         {{e_object, "cat"}, {e_source, JsonValue()}, {e_action, "show"}, {e_number, 7}});
  StatisticsHelper::Send("u_ca_color", {});
  StatisticsHelper::Send("nothing", {{e_object, JsonValue()}}, false);
  StatisticsHelper::SendFacebookEvent("fb", 1.5, {{fb_currency, "USD"}});
  StatisticsHelper::SendFacebookEvent("fb", 1.5, {});
  StatisticsHelper::SendRecommendedEvent("share", JsonValue::Object{{"item_id", "cat"}});
  StatisticsHelper::SendRecommendedEvent("share", JsonValue::Object());
  StatisticsHelper::SendRecommendedEvent("", {});
  const std::string days = R"("e_group_number":-1,"e_retention_days":0,"e_play_days":2})";
  EXPECT_EQ(ReadReports(),
            R"(SendAnalyticsEvent act_test {"e_object":"cat","e_action":"show","e_number":7,)" + days +
                "\nSendAnalyticsEvent u_ca_color {" + days + R"(
SendFacebookEvent fb 1.5 {"fb_currency":"USD"}
SendRecommentEvent share {"item_id":"cat"}
SendRecommentEvent share )" +
                "\n");
}

TEST_F(StatisticsHelperTest, ReportFileHasASizeLimit)
{
  const std::string text(1000, 'x');
  for (std::size_t i = 0; i < 2 * PhoneReports::fullSize / text.size(); ++i)
    StatisticsHelper::Send("event", {{e_object, text}});
  const std::size_t size = ReadReports().size();
  EXPECT_LT(size, PhoneReports::fullSize);
  EXPECT_GT(size, 0u);
}

}  // namespace
