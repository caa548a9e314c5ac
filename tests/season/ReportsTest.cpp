#include "tests/analytics/Reports.h"
#include "tests/season/Gardener.h"

using namespace vessa;

// Returns the reports about the garden that were sent since the last Take().
static std::string TakeSeason(Reports& reports)
{
  std::stringstream all(reports.Take());
  std::string season, line;
  while (std::getline(all, line)) {
    if (line.starts_with("act_season_funnel") || line.starts_with("act_collection_activity_funnel"))
      season += line.substr(line.find("{")) + "\n";
  }
  return season;
}

TEST(GardenReports, AreSentOnceForEachStep)
{
  Gardener player(DateTime(2026, 12, 10, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  Reports reports;
  reports.Take();
  player.Enter();
  player.FollowGuide();
  player.Touch("btnWatering");
  player.Wait(1);
  EXPECT_EQ(TakeSeason(reports), R"({"e_action":"get_nutrients","e_object":"gift","e_status":"0"}
{"e_action":"show_season_page","e_status":"0_0_0_0_0"}
{"e_action":"clk_claim_seed","e_object":81}
{"e_action":"clk_claim_seed_success","e_object":81}
{"e_action":"clk_use_nutrients","e_object":"81","e_number":0,"e_status":"1"}
{"e_action":"cultivate_success","e_object":"81","e_number":0,"e_status":"2"}
{"e_action":"clk_use_nutrients","e_object":"81","e_number":0,"e_status":"2"}
{"e_action":"show_nutrients_page"}
)");
  player.GoBack();
  player.Record().AddNpkCount(160, GetNpkWay::editor);
  player.Record().AddFlowerExp(81, 65);
  reports.Take();
  player.Touch("btnWatering");
  player.Wait(12);
  EXPECT_EQ(TakeSeason(reports),
            R"({"e_action":"clk_use_nutrients","e_object":"81","e_number":0,"e_status":"3"}
{"e_action":"get_flower","e_object":"81"}
{"e_action":"get_trophy","e_object":"8","e_status":"1"}
{"e_action":"cultivate_success","e_object":"81","e_number":0,"e_status":"4"}
)");
}
