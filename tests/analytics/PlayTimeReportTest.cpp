#include <gtest/gtest.h>

#include <regex>

#include "analytics/MistplayStatistics.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/StepFor.h"
#include "sdk/SDKManager.h"
#include "tests/analytics/Reports.h"

using namespace vessa;

TEST(PlayTimeReport, IsSentEveryFiveMinutesOfActivePlay)
{
  Application app;
  Settings::Set("platform", "IOS");
  Clock::SetDeviceTime(1770618600.25, -12600);
  MistplayStatistics::Instance();
  Reports reports;
  const auto play = [&](int touches, float pause) {
    for (int i = 0; i < touches; ++i) {
      app.Tap({5, 5});
      StepFor(app, pause);
    }
    return reports.Take();
  };
  EXPECT_EQ(play(12, 29), "") << "the network hasn't brought this player";
  SDKManager::SendNativeMessage("OnAdjustDeferredDeeplinkMsg", "vessa://other");
  SDKManager::SendNativeMessage("OnAdjustDeferredDeeplinkMsg", "vessa://mistplay_install?a=1");
  StepFor(app, 400);
  EXPECT_EQ(play(5, 100), "") << "only 30 seconds count after each touch";
  EXPECT_EQ(play(4, 29), "");
  const std::string first = play(2, 29);
  const std::regex report(R"(SendAdjustEvent played \{"TimeStamp":"2026-02-09T0\d:\d\d:\d\d\.\d{7}-03:30",)"
                          R"("Session":"[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}","EventVersion":"2"\}\n)");
  EXPECT_TRUE(std::regex_match(first, report)) << first;
  EXPECT_EQ(play(9, 29), "");
  const std::string second = play(2, 29);
  const auto session = first.find("Session");
  EXPECT_EQ(second.substr(session), first.substr(session)) << "it stays the same";
}
