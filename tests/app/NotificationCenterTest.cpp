/*
 * Checks how a schedule text is parsed and handed to the phone. Groups are separated by | and
 * numbered as days from 0; each holds comma-separated triples of hour, title and content.
 */
#include "app/notifications/NotificationCenter.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "framework/events/NetLoad.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

std::string Describe(std::string_view config)
{
  std::string text;
  for (const NotifInfo& info : NotificationCenter::Parse(config))
    text += std::to_string(info.Day) + ":" + std::to_string(info.Hour) + info.Title + info.Content + " ";
  return text;
}

using NotificationCenterTest = PhoneTest;

}  // namespace

TEST_F(NotificationCenterTest, SkipsInvalidNotifications)
{
  EXPECT_EQ(Describe(""), "");
  EXPECT_EQ(Describe("9,a,b||20,c,d"), "0:9ab 2:20cd ");
  EXPECT_EQ(Describe("|12,a,b,20,c,d"), "1:12ab 1:20cd ");
  // Two and four fields do not make whole triples, so both groups are dropped, yet they still
  // count as days: the last one is day 2.
  EXPECT_EQ(Describe("9,a|9,a,b,c|7,e,f"), "2:7ef ");
  EXPECT_EQ(Describe("x,a,b,20,c,d,99,e,f"), "0:20cd ") << "the others of the group stay";
}

TEST_F(NotificationCenterTest, SendsOnlyTheFirstScheduleToThePhone)
{
  NotificationCenter::Init();
  const auto arrive = [](const std::string& schedule) {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({{{"notification", schedule}}});
  };
  // A config without a schedule must not count as the first one.
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({});
  arrive("|20,a,b");
  arrive("|21,c,d");
  const auto calls = phone.TakeCalls();
  ASSERT_EQ(calls.size(), 1u);
  EXPECT_EQ(std::get<std::string>(calls[0].arguments[0]),
            R"([{"Day":1,"Hour":20,"Title":"a","Content":"b"}])");
}
