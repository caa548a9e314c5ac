/*
 * Feeds the game damaged settings, boards, activity lists and connections, and checks that it
 * drops or retries the bad part and goes on with the rest. The first test gives the texts straight
 * to DigActivityMemoryData and plays each accepted game to its end. The others start a player with
 * a server whose answers are wrong in some way, and take the opening of a good event as the sign
 * that the game has coped.
 */
#include "engine/base/Random.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/DigPlayer.h"
#include "tests/activities/FlipPlayer.h"
#include "tests/activities/TestEvent.h"

using namespace vessa;

namespace {

// The site must be complete before this call, since the player starts the game with it.
DigPlayer StartWith(const ActivitySite& site)
{
  return DigPlayer(CommonActivityType::dig, {}, [&] {
    Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
    site.Connect();
    AddHenEvent();
  });
}

// Breaks random cells until the game is over. Fails if some board can't be finished.
void PlayThrough(dig::DigGame& game)
{
  game.SetTokens(10000);
  // The limit keeps a board that can't be finished from looping forever. The 10000 tokens are
  // enough for 3000 uses at up to three tokens each, so the game doesn't stop for lack of them.
  for (int i = 0; i < 3000 && !game.IsOver(); ++i) {
    // Read again for each token, since the game may have moved on to a board of another size.
    const MyVector2Int size = game.GetBoard().size;
    ASSERT_TRUE(size.x > 0 && size.y > 0 && size.x <= 8 && size.y <= 8);
    // The ranges start at -1 and reach beyond the last index, so some tokens are aimed outside the
    // board. The game must survive these as well.
    game.UseToken({Random::Range(-1, size.x + 1), Random::Range(-1, size.y + 1)});
  }
  EXPECT_TRUE(game.IsOver());
}

}  // namespace

TEST(ActivityDownloads, InvalidDigGamesAreRejectedOrPlayable)
{
  // A valid order, in which each letter of the plan has its thing. The cases wrap it in other
  // text, so a rejection can't be blamed on the order itself.
  const std::string good =
      R"({"order_Id": "1", "plan": ["ab"], "things": {"a": "main/check", "b": "main/check"}})";
  // In these cases the boards decide the result. Even settings that are cut off open the game if a
  // good order follows, while a game without a usable order is rejected. The last case must pass
  // over a null and open with the order after it.
  const struct {
    std::string settings, boards;
    bool opens;
  } cases[] = {
      {"{\"pic_gift\": -5, \"ad_token\": -1, \"ad_limit\": -3, \"preWarm_hour\": -99}",
       R"({"orderList": [)" + good + "]}", true},
      {R"({"pic_gift": "many", "list_reward": [null, {"cnt_hint": -9, "pic_id": ",,../x,"}]})",
       R"({"orderList": [)" + good + "," + good + "]}", true},
      {"{\"pic_gift\": 4", R"({"orderList": [)" + good + "]}", true},
      {"", R"({"orderList": [)", false},
      {"", "", false},
      {"", R"({"orderList": []})", false},
      {"[]", R"({"orderList": 7, "orderList_endless": {}})", false},
      {"", R"({"orderList": [{"plan": []}, {"plan": [""]}, {"plan": ["a", "aa"], "things": {"a": "x"}},
               {"plan": ["aaaaaaaaaaaaaaaaa"], "things": {"a": "x"}}, {"plan": ["a"], "things": {"b": "x"}}, null]})",
       false},
      {"", R"({"orderList": [null, {"plan": ["a."], "things": {"a": "../../x", "": "y", "ab": "z"}}]})",
       true},
  };
  for (const auto& [settings, boards, opens] : cases) {
    SCOPED_TRACE(settings + " / " + boards);
    const Application app;
    RegisterModules();
    dig::DigActivityMemoryData game;
    EXPECT_EQ(game.ReadSettings(settings) && game.MergeGameConfig(boards), opens);
    if (opens)
      PlayThrough(game);
  }
}

TEST(ActivityDownloads, SkipInvalidEventsAndRetryInvalidLists)
{
  const std::string hen =
      R"({"type": "egg", "id": 1, "start": "2026-03-01-00-00-00", "end": "2026-03-09-00-00-00",
    "trigger": "[{\"logic\": \"and\", \"op\": \">=\", \"field\": \"active_day\", \"value\": 1}]", "asset": "v1"})";
  // Covers values that aren't entries, unknown types, unreadable dates, an end before the start,
  // and an id too large for 32 bits.
  const std::string others[] = {
      R"(null, 5, "egg", [], {})",
      R"({"type": "cow", "id": 7}, {"type": "../dig", "id": 3}, {"type": "17"}, {"type": "-1"}, {"type": "0"})",
      R"({"type": "dig", "id": -4, "start": "2026-99-99-00-00-00", "end": "x", "trigger": "[", "asset": "../../x"})",
      R"({"type": "dig", "start": "2026-03-09-00-00-00", "end": "2026-03-01-00-00-00", "asset": "", "config_json": 3})",
      R"({"type": "dig", "id": 99999999999999, "start": "2026-03-01-00-00-00", "end": "2026-03-09-00-00-00",
          "trigger": "[{}]", "asset": "v1", "config_json": [null]})"};
  for (const std::string& other : others) {
    SCOPED_TRACE(other);
    ActivitySite site;
    site.ServeHen();
    // The length is wrong on purpose: these lists have two or six entries, not 9. The hen stands
    // last, so the game reaches her only if it reads on past the bad entries.
    site.NameWith("{\"length\": 9, \"list\": [" + other + "," + hen + "]}");
    DigPlayer player = StartWith(site);
    EXPECT_TRUE(player.WaitFor([] { return ActivityKinds::Find<HenEvent>(); }));
    EXPECT_FALSE(player.Find());
  }
  // Malformed documents count as no answer, so the game repeats the request.
  for (const char* const document :
       {"{\"length\": 2, \"li", "[1]", "7", "{\"length\": 2, \"list\": \"all\"}"}) {
    SCOPED_TRACE(document);
    ActivitySite site;
    site.ServeHen();
    // Only the first answer is malformed. The repeated request gets the list that Name sets below,
    // and the limit of 30 leaves time for it.
    site.server->AddFault(
        {.path = "activityCommon", .times = 1, .body = "{\"data\": " + std::string(document) + "}"});
    site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)}});
    DigPlayer player = StartWith(site);
    EXPECT_TRUE(player.WaitFor([] { return ActivityKinds::Find<HenEvent>(); }, 30));
  }
}

// The connection fails while a package is being downloaded. The download must succeed once the network is
// back.
TEST(ActivityDownloads, AreRepeatedAfterANetworkFailure)
{
  const ActivitySite site;
  site.server->AddFault({.path = ".aba", .refuses = true});
  FlipPlayer player({}, [&] {
    Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
    site.Connect();
  });
  EXPECT_EQ(DebugOptions::Do("FlipCards"), "");
  const auto isAsked = [&] {
    return std::ranges::any_of(site.server->TakeLog(), [](const SampleRequest& request) {
      return request.path.find("FlipCard_Child") != std::string::npos && request.path.ends_with(".aba");
    });
  };
  // The fault may be lifted only after the package was asked for, or the download would succeed at
  // once and nothing would be repeated. The second that follows lets the game notice the refusal.
  ASSERT_TRUE(player.WaitFor(isAsked));
  player.Wait(1);
  site.server->ClearFaults();
  EXPECT_TRUE(player.WaitFor([] { return FlipPlayer::Proxy().GetRunningActivity() != nullptr; }, 20));
}
