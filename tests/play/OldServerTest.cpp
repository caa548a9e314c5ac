#include "tests/play/Visitor.h"

using namespace vessa;

// An old server answers many methods with 404. The game may call each of them only once a day.
TEST(OldServer, IsAskedOnceADayForMissingMethods)
{
  Visitor visitor{.takesAll = true};
  for (const char* const method :
       {"activityCommon", "commonConfig", "flip", "alert", "counterSum", "counterReport", "adStrategy", "faq",
        "recommend", "customRecommend", "userCampaign", "collection", "findCollection", "getTargetPicList",
        "getDeeplinkPicConfig"})
    visitor.server->AddFault({.path = std::string("/") + method, .status = 404});
  for (const int day : {1, 2, 3}) {
    visitor.PlayDay(day);
    std::map<std::string, int> asked;
    for (const SampleRequest& request : visitor.server->TakeLog()) {
      if (request.status == 404) {
        EXPECT_EQ(++asked[request.path], 1) << request.path;
      }
    }
    EXPECT_GT(asked.size(), 5u);
  }
}

TEST(ServerWithoutEvents, LeavesOnlyBasicFeatures)
{
  Visitor visitor{.takesAll = true,
                  .server = MakeQuickServer([](SampleContent& content) {
                    content.switches = {{"christmas_checkin", "B"}, {"activity_open_test", "B"}};
                  })};
  for (const char* const method : {"activityCommon", "commonConfig", "flip", "alert"})
    visitor.server->AddFault(
        {.path = std::string("/") + method, .body = R"({"data": {"length": 0, "list": []}})"});
  for (const int day : {1, 2, 3})
    visitor.PlayDay(day);
  EXPECT_EQ(visitor.diary.names,
            std::set<std::string>({"CalendarGuideTarget", "AchievementEntrance", "Panel_NewUserGuide",
                                   "Panel_AchievementTipView", "ButtonGuide", "Panel_Comment"}));
}
