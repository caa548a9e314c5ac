/*
 * Replays fourteen simulated days against a small server and compares the kinds and order of the
 * ads with what each day should bring. PlayDay starts a new Player on the same folder each time,
 * so saved progress and the report log carry over, and the days must be played in ascending order.
 * The phone's recorded calls become a string of letters, while the revenue callback adds up what
 * the ads paid. After the last day, the second test reads the report log and holds it against both
 * the expected letters and that sum.
 */
#include <cmath>
#include <fstream>
#include <map>

#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "sdk/SDKRecords.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

constexpr int days = 14;

// Simulates two weeks of a player who paints a little each day, watches one video a day, and finishes a
// picture every third day.
class Fortnight : public Tracked {
public:
  Fortnight() = default;  // uses the default ads of the game
  // Naming m_server here replaces its default initialiser, so MakeSmallServer runs once, with the
  // switches. PlayDay hands this same server to the transport of each day.
  Fortnight(const char* ads, const std::string& switches)
      : m_ads(ads), m_server(MakeSmallServer(false, switches))
  {
  }
  static bool FinishesOne(int day) { return day % 3 == 0; }

  // Plays a day and returns the ads that were shown, in order: V for a video, I for an interstitial, B for a
  // banner.
  std::string PlayDay(int day)
  {
    Player player({.dataFolder = folder.path}, [&] {
      // Day 0 is 2 March and day 13 is 15 March, so the sum stays inside the month. Starting at
      // 15:00 leaves room for a whole day's play without crossing midnight.
      Clock::SetDeviceTime(DateTime(2026, 3, 2 + day, 15, 0, 0).ToUnixSeconds(), 0);
      if (!m_ads.empty())
        Settings::Set("ads", m_ads);
      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(m_server));
      // Subscribed once in the setup of each day's Player. A second subscription on the same day
      // would add each payment to "paid" twice and break the comparison with the reports.
      SDKManager::Instance()->onADRevenue.Subscribe(this, &Fortnight::OnRevenue);
      LocalPhone::Current()->RecordCalls();
    });
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
    // The picture opened first changes every third day, from picture1 on days 0 to 2 up to
    // picture5 on days 12 and 13. The pictures to finish count down from picture12 on day 0 to
    // picture8 on day 12, so the two ranges never meet.
    const std::string picture = "picture" + std::to_string(day / 3 + 1);
    Open(player, picture);
    // Brings both counts to zero by adding their negative. With a hint or a token in stock,
    // touching the hint button below could spend that and no video would play.
    for (const PropType type : {PropType::Hint, PropType::VideoToken})
      DataHelper::AddPropCount(-DataHelper::GetPropCount(type), type, PropChangedReason::Editor);
    // Colours 1, 2 and 3 take turns, so a picture gets a different colour on each of its three
    // days.
    player.ChooseColour(1 + day % 3);
    player.Touch("hintTool/button");
    Rest(player);
    player.GoBack();
    EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
    Rest(player);
    if (FinishesOne(day)) {
      Open(player, "picture" + std::to_string(12 - day / 3));
      player.PaintAll();
      EXPECT_TRUE(player.WaitFor(
          [&] {
            // Looked up anew on each check, because the button may not exist yet or may still be
            // hidden.
            const SceneObject* const next = player.App().Find("Panel_PaintFinish/btn_continue");
            return next && next->IsActiveInTree();
          },
          60));
      player.Touch("Panel_PaintFinish/btn_continue");
      EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
      Rest(player);
    }
    // The game spends ten minutes in the background and then returns, which is the occasion for
    // the day's last interstitial.
    player.App().SetPaused(true);
    player.App().Step(600);
    player.App().SetPaused(false);
    Rest(player);
    // Evaluated while the player still exists; it is destroyed when this method returns, which
    // ends the day.
    return TakeAds();
  }

  const LastingFolder folder;
  double paid = 0;

private:
  void OnRevenue(const ADRevenueInfo& info) { paid += info.revenue; }
  static void Open(Player& player, const std::string& picture)
  {
    player.CloseQuestions();
    player.OpenPicture(picture);
    EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
  }
  static void Rest(Player& player) { player.Wait(65); }  // longer than the minimum time between two ads
  static std::string TakeAds()
  {
    static const std::map<std::string, char> names = {
        {"ShowRewardVideo", 'V'}, {"ShowInterstitialAD", 'I'}, {"ShowBottomADBannar", 'B'}};
    std::string ads;
    for (const auto& call : LocalPhone::Current()->TakeCalls()) {
      if (const auto name = names.find(call.method); name != names.end())
        ads += name->second;
    }
    return ads;
  }

  const std::string m_ads;
  const std::shared_ptr<SampleServer> m_server = MakeSmallServer();
};

// Returns the parameters of each event with this name in the report file.
std::vector<JsonValue> ReadReports(const Fortnight& fortnight, const std::string& event)
{
  std::ifstream log(fortnight.folder.path + "/Phone/reports.log");
  std::vector<JsonValue> reports;
  for (std::string line; std::getline(log, line);) {
    // Including the space and the brace keeps "first" from matching an event called "first_x". The
    // JSON begins after the name and one space, so for "first" it starts six characters past the
    // match. If the log can't be opened, the loop never runs and the result is empty.
    const std::size_t name = line.find(event + " {");
    if (name != std::string::npos)
      FromJson(line.substr(name + event.size() + 1), reports.emplace_back());
  }
  return reports;
}

}  // namespace

TEST(AdsOverTwoWeeks, OnlyRequestedVideosPlayByDefault)
{
  Fortnight fortnight;
  for (int day = 0; day < days; ++day)
    EXPECT_EQ(fortnight.PlayDay(day), "V") << day;
}

TEST(AdsOverTwoWeeks, FollowTheServersRulesAndAreReported)
{
  // Each occasion in set_trigger_ad_show has a number of finished pictures and a day, and -1 turns
  // a condition off. Here entering shows nothing, leaving does from the fourth day, and finishing
  // does from the first finished picture. The rules count days from 1 but the loop from 0, so
  // exit's 4 becomes day >= 3 and the 6 of warm_boot_inter_day becomes day >= 5.
  Fortnight fortnight("video, interstitial, banner",
                      R"({"set_trigger_ad_show": "enter:-1,-1|exit:-1,4|finish:1,-1",
                          "warm_boot_inter_day": "6", "warm_boot_inter_max": "1", "warm_boot_inter_time": "600",
                          "adrev": "first:0.02|second:0.03", "total_adrev": "0.05"})");
  int interstitials = 0;
  for (int day = 0; day < days; ++day) {
    // Each opened picture shows a banner.
    const std::string expected = std::string("BV") + (day >= 3 ? "I" : "") +
                                 (fortnight.FinishesOne(day) ? "BI" : "") + (day >= 5 ? "I" : "");
    // For example, day 0 gives BVBI, day 1 BV, day 4 BVI and day 6 BVIBII.
    EXPECT_EQ(fortnight.PlayDay(day), expected) << day;
    // Adds up to 25: 11 from leaving a picture, 5 from finishing one and 9 from returning to the
    // game.
    interstitials += int(std::ranges::count(expected, 'I'));
  }

  std::map<std::string, int> steps;
  for (const JsonValue& report : ReadReports(fortnight, "ad_show_rate"))
    ++steps[report["e_object"].ToText() + " " + report["e_action"].ToText()];
  EXPECT_EQ(steps, (std::map<std::string, int>{{"reward try_to_show", days},
                                               {"reward show", days},
                                               {"reward show_success", days},
                                               {"inter try_to_show", interstitials},
                                               {"inter show", interstitials},
                                               {"inter show_success", interstitials}}));
  double reported = 0;
  for (const JsonValue& report : ReadReports(fortnight, "ads_revdata"))
    reported += report["publisher_revenue"].GetNumber();
  // Without this lower bound, two sums of zero would agree and the next check would prove nothing.
  EXPECT_GT(fortnight.paid, 0.3);
  EXPECT_NEAR(reported, fortnight.paid, 1e-9);
  // Only on the second and the third day, the revenue is too low for a report.
  EXPECT_EQ(ReadReports(fortnight, "first").size(), std::size_t(days - 2));
}
