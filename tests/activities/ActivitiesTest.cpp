/*
 * Runs the game against a sample server and checks what appears and disappears when an event
 * starts, ends, is withdrawn or is covered by other windows. Most tests fill an ActivitySite with
 * the egg package and an activity list, then build a HenRun, which starts the game at noon with
 * that site connected. After that they let time pass through the player and read the outcome from
 * ActivityKinds, Entrances, UIManager and GamePackageLoader. The site is filled before the run is
 * built, so that the game finds the list when it starts. The reward order and texture tests at the
 * end need no site.
 */
#include "app/Entrances.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/kit/Counts.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/ScreenOpeners.h"
#include "framework/time/TimeManager.h"
#include "packages/GamePackageLoader.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/FlipPlayer.h"
#include "tests/activities/TestEvent.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

// Window of another event. The window of the test event can open above it.
class YardWindow : public ActivityWindow {
public:
  // Keeps the value of the latest call, so the flag returns to false once the window above is
  // gone.
  void OnCovered(bool isCovered) override { m_rests = isCovered; }
  bool m_rests = false;

  REFLECT_FIELDS_FROM(YardWindow, ActivityWindow)
};

// Game run with the test event, which starts and ends at the times in the server's activity list.
struct HenRun {
  explicit HenRun(const ActivitySite& site)
      : player({}, [&] {
          // The start and end times in the lists are offsets from noon, so the clock has to be set
          // before the game reads them. At another time of day the events could be over already or
          // not yet due.
          Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
          site.Connect();
          AddHenEvent();
        })
  {
  }
  // The found pointer turns into a bool: null means that the event isn't open. This says nothing
  // about whether the event's window is shown.
  static bool IsOpen() { return ActivityKinds::Find<HenEvent>(); }
  void WaitUntil(DateTime time)
  {
    // Uses >= because a frame may step past the exact second. The limit of 100 is above the latest
    // time the tests wait for, 61 seconds after noon.
    player.WaitFor([&] { return TimeManager::Instance()->GetTime() >= time; }, 100);
  }

  Player player;
};

}  // namespace

// Looks at the event 19, 20, 39 and 41 seconds after noon: just before and at its start, then just
// before and just after its end.
TEST(Activities, OpenAndCloseAtTheExactSecond)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none{0, 0};
  const DateTime start = noon.AddSeconds(20), end = noon.AddSeconds(40);
  // The second pass leaves the event's window open, so that the end has to close it too. Each pass
  // needs its own site and run, since the event is over when a pass ends.
  for (const bool isWindowOpen : {false, true}) {
    SCOPED_TRACE(isWindowOpen);
    ActivitySite site;
    site.ServeHen();
    site.Name({{.type = "egg", .start = start, .end = end}});
    HenRun run(site);
    run.WaitUntil(start.AddSeconds(-1));
    EXPECT_FALSE(run.IsOpen());
    EXPECT_FALSE(Entrances::Find("HenEntrance"));
    run.WaitUntil(start);
    // The package may arrive some frames after the start. The test waits for it first and then one
    // more second, in which the event and its entrance can appear.
    EXPECT_TRUE(run.player.WaitFor([&] { return GamePackageLoader::Instance()->GetPackage("egg"); }));
    run.player.Wait(1);
    EXPECT_TRUE(run.IsOpen());
    EXPECT_TRUE(Entrances::Find("HenEntrance"));
    for (const char* const tab : {"GameMainWindow/item_Mine", "GameMainWindow/item_Gallery"}) {
      run.player.Touch(tab);  // the list inserts the event's card when the tab is opened again
      run.player.Wait(1);
    }
    EXPECT_TRUE(run.player.App().Find("HenCard"));
    if (isWindowOpen) {
      run.player.Touch("HenEntrance");
      EXPECT_TRUE(run.player.WaitForWindow("HenWindow"));
    }
    run.WaitUntil(end.AddSeconds(-1));
    EXPECT_TRUE(run.IsOpen());
    // Must equal isWindowOpen in both passes: the window neither closes before the end nor opens
    // without a touch.
    EXPECT_EQ(UIManager::Instance()->IsWindowShown("HenWindow"), isWindowOpen);
    run.WaitUntil(end.AddSeconds(1));
    EXPECT_FALSE(run.IsOpen());
    EXPECT_FALSE(Entrances::Find("HenEntrance"));
    EXPECT_FALSE(run.player.App().Find("HenCard"));
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("HenWindow"));
    // The window, entrance and card must be gone one second after the end, but the package has
    // three more seconds until it is unloaded.
    run.player.Wait(3);
    EXPECT_FALSE(GamePackageLoader::Instance()->GetPackage("egg"));
  }
}

// Here the start and the end both fall into the time when the painting view is in front, so the
// main window has to catch up when the player returns to it.
TEST(Activities, OpenAndCloseWhileThePlayerPaints)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none{0, 0};
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon.AddSeconds(20), .end = noon.AddSeconds(40)}});
  HenRun run(site);
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ScreenOpeners::StartPicture("cottage", false);
  ASSERT_TRUE(run.player.WaitForWindow("Panel_PaintView"));
  run.WaitUntil(noon.AddSeconds(20));
  EXPECT_TRUE(run.player.WaitFor([&] { return GamePackageLoader::Instance()->GetPackage("egg"); }));
  run.player.Wait(1);
  EXPECT_TRUE(run.IsOpen());
  run.WaitUntil(noon.AddSeconds(41));
  EXPECT_FALSE(run.IsOpen());
  // The entrance is looked for only after the return, plus a second for the main window to update.
  // An entrance left over from the ended event would show up here.
  run.player.GoBack();
  EXPECT_TRUE(run.player.WaitForWindow("GameMainWindow"));
  run.player.Wait(1);
  EXPECT_FALSE(Entrances::Find("HenEntrance"));
}

// Before its start time, the garden's digging game is announced, but can't be played. Its entrance stands in
// another event's window.
TEST(Activities, BecomePlayableAtTheExactSecond)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none{0, 0};
  const DateTime start = noon.AddSeconds(20), end = noon.AddSeconds(60);
  ActivitySite site;
  site.ServeHen();
  // The digging game is listed from 10:00:20, two hours before start, and preWarm_hour is 2, so it
  // can be played from 12:00:20. At noon it is therefore open, but not started. The egg event
  // lasts longer than the test, since its package holds the layout of YardWindow.
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)},
             {.type = "season_dig",
              .start = start.AddHours(-2),
              .end = end,
              .settings = R"({"preWarm_hour": 2, "pic_gift": 4})"}});
  HenRun run(site);
  Player& player = run.player;
  const auto find = [] { return ActivityKinds::Find(CommonActivityType::season_dig); };
  // Both events must be open before going on: YardWindow needs the egg package, and the checks
  // below dereference the result of find().
  ASSERT_TRUE(player.WaitFor([&] { return run.IsOpen() && find(); }));
  UIManager::Instance()->ShowWindow<YardWindow>();
  ASSERT_TRUE(player.WaitForWindow("YardWindow"));
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };
  // Works only while the entrance has its time text. After the end the text is gone, so the last
  // check uses Find alone.
  const auto getText = [&] { return player.App().Find("YardWindow/timeTxt")->Get<Text>()->GetText(); };
  // The same entrance is touched twice in this test. Before the start it leads to the info panel,
  // and after the start to the game itself.
  player.Touch("YardWindow/game/SeasonDig_EntranceContent");
  EXPECT_TRUE(player.WaitForWindow("Panel_ActivityInfo"));
  run.WaitUntil(start.AddSeconds(-1));
  EXPECT_FALSE(find()->HasStarted());
  EXPECT_EQ(find()->GetBadge(), 0);
  EXPECT_TRUE(isShown("Panel_ActivityInfo"));
  // Only the change counts, so the test doesn't depend on the wording of the text.
  const std::string before = getText();
  run.WaitUntil(start.AddSeconds(1));
  EXPECT_TRUE(find()->HasStarted());
  EXPECT_EQ(find()->GetBadge(), 1);
  EXPECT_FALSE(isShown("Panel_ActivityInfo")) << "it has told that it begins soon";
  EXPECT_NE(getText(), before);
  player.Touch("YardWindow/game/SeasonDig_EntranceContent");
  EXPECT_TRUE(player.WaitForWindow("Panel_ActivityMainView_SeasonDig"));
  run.WaitUntil(end.AddSeconds(1));
  EXPECT_FALSE(find());
  EXPECT_FALSE(isShown("Panel_ActivityMainView_SeasonDig"));
  EXPECT_FALSE(player.App().Find("YardWindow/timeTxt"));
}

// An event that the server removes from the list closes as at its end time. It opens again when the server
// lists it again.
TEST(Activities, AreClosedWhileMissingFromTheServersList)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(9)}});
  HenRun run(site);
  ASSERT_TRUE(run.player.WaitFor([&] { return run.IsOpen(); }));
  run.player.Wait(1);
  run.player.Touch("HenEntrance");
  ASSERT_TRUE(run.player.WaitForWindow("HenWindow"));
  // An empty list is a valid answer, not a failed request, so the game has to take it as the end
  // of the event.
  site.Name({});
  // Passing a whole day, 86400 seconds, brings the game to ask for the list again. The event is
  // listed for nine days and the test skips only two, so the closing can't come from its end time.
  run.player.App().Step(86400);
  EXPECT_TRUE(run.player.WaitFor([&] { return !run.IsOpen(); }));
  run.player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("HenWindow"));
  EXPECT_FALSE(Entrances::Find("HenEntrance"));
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(9)}});
  run.player.App().Step(86400);
  EXPECT_TRUE(run.player.WaitFor([&] { return run.IsOpen(); }));
}

// Failed downloads may delay the event, but not cancel it. The fault covers 10 requests, so the
// eleventh is the first that can get the file, and the event must open within the longer limit of
// 60.
TEST(Activities, OpenAfterFailedPackageDownloads)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(1)}});
  // two failed downloads, each with 5 attempts
  site.server->AddFault({.path = "egg/v1/files.aba", .times = 10, .status = 404});
  HenRun run(site);
  EXPECT_FALSE(run.IsOpen());
  EXPECT_TRUE(run.player.WaitFor([&] { return run.IsOpen(); }, 60));
}

TEST(Activities, NotifyAWindowWhenAnotherCoversIt)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)}});
  HenRun run(site);
  ASSERT_TRUE(run.player.WaitFor([&] { return run.IsOpen(); }));
  const auto* const yard = UIManager::Instance()->ShowWindow<YardWindow>();
  ASSERT_TRUE(run.player.WaitForWindow("YardWindow"));
  EXPECT_FALSE(yard->m_rests);
  ActivityKinds::Open(CommonActivityType::egg);
  ASSERT_TRUE(run.player.WaitForWindow("HenWindow"));
  // The window below may learn a few frames late that it is covered. When the upper window closes,
  // there is no such delay: the flag is checked directly after GoBack.
  run.player.Wait(0.1f);
  EXPECT_TRUE(yard->m_rests);
  run.player.GoBack();
  EXPECT_FALSE(yard->m_rests);
  EXPECT_TRUE(yard->IsShown());
}

// The guide closes as soon as its button can't be reached, and not earlier.
TEST(Activities, CloseGuidesWhoseButtonCantBeTouched)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)}});
  HenRun run(site);
  Player& player = run.player;
  ASSERT_TRUE(player.WaitFor([&] { return run.IsOpen(); }));
  // The hen's window shows a guide of its own on the first visit. It has to count as seen, or it
  // would be mistaken for the guides that this test opens.
  ButtonGuide::MarkSeen("HenGuide");
  const auto isGuiding = [] { return UIManager::Instance()->IsWindowShown<ButtonGuide>(); };
  // Five ways to put the button out of reach: cover it with another window, move it off the
  // screen, deactivate it, destroy it, or destroy its whole window.
  const std::function<void(SceneObject & hen)> endings[] = {
      [](SceneObject&) { Panel_GetTokens::ShowView(nullptr, {.icon = "reward/egg"}); },
      [](SceneObject& hen) {
        hen.SetPosition({5000, 0});
      },
      [](SceneObject& hen) { hen.SetActive(false); }, [](SceneObject& hen) { hen.Destroy(); },
      [](SceneObject&) { UIManager::Instance()->DestroyWindow<HenWindow>(); }};
  for (const ButtonGuide::Way way : {ButtonGuide::Explain, ButtonGuide::Touch, ButtonGuide::Point}) {
    for (const auto& end : endings) {
      // The number has the way in its tens and the index of the ending in its ones: 12 is way 1
      // with the ending that deactivates the hen. The index comes from the address of the element,
      // so the loop variable must stay a reference.
      SCOPED_TRACE(int(way) * 10 + int(&end - endings));
      ActivityKinds::Open(CommonActivityType::egg);
      ASSERT_TRUE(player.WaitForWindow("HenWindow"));
      // Looked up again in each pass, because some endings destroy the hen or her window. The
      // reference must not be used after end(hen).
      SceneObject& hen = *player.App().Find("HenWindow/hen");
      // Has two equal steps, so that losing the button must close the guide as a whole instead of
      // moving it on to the second step.
      ButtonGuide::Show(UIManager::Instance(), "", {{way, "hen", "Hen"}, {way, "hen", "Hen"}});
      ASSERT_TRUE(player.WaitFor(isGuiding));
      player.Wait(1);
      EXPECT_TRUE(isGuiding());
      end(hen);
      player.Wait(1);
      EXPECT_FALSE(isGuiding());
      // Clears up after all endings alike, whether or not they opened the panel or already
      // destroyed the hen's window. The next pass then starts with a new window, and the guide
      // must not come back in between.
      UIManager::Instance()->DestroyWindow<Panel_GetTokens>();
      UIManager::Instance()->DestroyWindow<HenWindow>();
      player.Wait(1);
      EXPECT_FALSE(isGuiding());
    }
  }
}

// One continuous visit, in which each part builds on the state left by the one before. The corn
// goes from 1 to 5 through a gift of 4, and to 0 when the hen is paid.
TEST(Activities, ProvideEntranceCounterGuideAndRewards)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)}});
  HenRun run(site);
  Player& player = run.player;
  ASSERT_TRUE(player.WaitFor([&] { return run.IsOpen(); }));
  player.Wait(0.1f);
  HenEvent& event = *ActivityKinds::Find<HenEvent>();
  const auto text = [&](const char* path) { return player.App().Find(path)->Get<Text>()->GetText(); };
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };
  player.Touch("HenEntrance");
  ASSERT_TRUE(player.WaitForWindow("HenWindow"));
  // The event ends three days after noon and a little time has passed, so slightly less than 72
  // hours remain. The text cuts this down to 2 days and 23 hours.
  EXPECT_EQ(text("HenWindow/timeTxt"), "2d 23h");
  EXPECT_EQ(text("HenWindow/propCount"), "1");

  // While the guide is open, only the hen reacts to touches. The player has too little corn, so a touch on
  // the hen shows her reward.
  EXPECT_TRUE(player.WaitFor([&] { return isShown("ButtonGuide"); }));
  player.Wait(0.3f);
  player.App().Tap("HenWindow/closeBtn");
  player.Wait(0.3f);
  EXPECT_TRUE(isShown("ButtonGuide"));
  player.Touch("HenWindow/hen");
  EXPECT_FALSE(isShown("ButtonGuide"));
  // The same 2 as cnt_hint in the HenTable.json that ServeHen packs. The hints added further below
  // must match it as well.
  EXPECT_EQ(text("RewardBubble/count"), "2");

  player.Touch("HenWindow/addProp_btn");
  EXPECT_FALSE(player.App().Find("RewardBubble"));
  ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
  EXPECT_EQ(text("Panel_GetTokens/note"), "You have 1");
  // The corn is added while the panel covers the hen's window. After the panel closes, the counter
  // first shows the old 1 and reaches 1 + 4 = 5 only when the flight has ended.
  event.AddCorn(4);
  player.App().SendKey("Escape");
  player.Wait(0.3f);
  EXPECT_EQ(text("HenWindow/propCount"), "1") << "+4 still flies";
  player.Wait(1);
  EXPECT_EQ(text("HenWindow/propCount"), "5");

  const int hints = DataHelper::GetPropCount(PropType::Hint);
  player.Touch("HenWindow/hen");
  // Payment and reward are checked before the reward window has appeared, so both must be booked
  // at the touch and not when the window closes.
  EXPECT_EQ(event.save.corn, 0);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 2);
  ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
  player.GoBack();
  player.Wait(4);
  player.Touch("HenWindow/addProp_btn");
  // This button leaves the event altogether: the panel and the hen's window below it must both
  // close.
  player.Touch("Panel_GetTokens/todo");
  EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
  EXPECT_FALSE(isShown("HenWindow") || isShown("Panel_GetTokens"));
}

// The fields are given as picture, hint, bucket, ad hint and npk, but the list must follow its own
// order. The ad hint comes out as a VideoToken.
TEST(Activities, ListRewardsInAFixedOrder)
{
  const Application app;
  std::vector<PropType> types;
  for (const RewardItem::RewardData& item :
       PromisedRewards({.pic_id = "fox", .cnt_hint = 1, .cnt_bucket = 1, .cnt_ad_hint = 1, .cnt_npk = 1})
           .ForPlayer()
           .GetItems())
    types.push_back(item.ItemType);
  EXPECT_EQ(types, (std::vector{PropType::Npk, PropType::Pic, PropType::Bucket, PropType::VideoToken,
                                PropType::Hint}));
}

// Opens and closes the event twice. Closing it must free at least the given number of bytes of textures. The
// first visit may keep some textures, since it also loads those that other screens share.
template <class Game>
static void ExpectNoPicturesAfter(Game& player, std::int64_t least)
{
  ASSERT_TRUE(player.GoHome());
  // Fatal assertions leave only the function they stand in. The macro makes a failure inside Begin
  // or Open end this function too.
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  // Bytes that remained after the previous visit. If 9 MB remain after the first visit, exactly 9
  // MB must remain after the second, or textures would pile up from visit to visit.
  std::int64_t closed = 0;
  for (const bool isFirst : {true, false}) {
    ASSERT_NO_FATAL_FAILURE(player.Open());
    player.Wait(1);
    const std::int64_t open = Counts::Now().textureBytes;
    ASSERT_TRUE(player.GoHome());
    // Gives the game time to release the textures, which needn't happen in the frame that closes
    // the window.
    player.Wait(3);
    const std::int64_t now = Counts::Now().textureBytes;
    EXPECT_GE(open - now, least);
    if (!isFirst) {
      EXPECT_EQ(now, closed);
    }
    closed = now;
  }
}

TEST(Activities, ReleaseTexturesWhenClosed)
{
  const auto prepare = [] { Clock::SetDeviceTime(noon.ToUnixSeconds(), 0); };
  constexpr std::int64_t megabyte = 1 << 20;
  // The numbers are the least that closing must free, not budgets. Larger pictures can't break the
  // test, but pictures that stay loaded can, and so can art that shrinks below its number.
  const std::pair<CommonActivityType, std::int64_t> kinds[] = {
      {CommonActivityType::dig, 30 * megabyte},
      {CommonActivityType::egg, 10 * megabyte},
      {CommonActivityType::season_dig, 15 * megabyte},
      {CommonActivityType::season_flip, 5 * megabyte},
      {CommonActivityType::season_roll, 15 * megabyte}};
  // A fatal failure ends only the helper call for that kind, so the remaining kinds are still
  // measured.
  for (const auto& [type, least] : kinds) {
    SCOPED_TRACE(ZephTools::GetEnumName(type));
    DigPlayer player(type, {}, prepare);
    ExpectNoPicturesAfter(player, least);
  }
  FlipPlayer cards({}, prepare);
  ExpectNoPicturesAfter(cards, 4 * megabyte);
}
