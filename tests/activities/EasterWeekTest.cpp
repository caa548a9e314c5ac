/*
 * Plays the whole Easter event through touches on a simulated device whose clock the tests move.
 * EasterPlayer starts the game at a chosen time, connected to the test's own ActivitySite, and
 * offers the steps the tests are made of: travel to a date, open the event, open a scene, decorate
 * its egg. The tests then compare what the player sees (entrances, badges, windows) with the
 * event's data, the loaded package and the server's log of requests. Scenes are numbered from 1 in
 * the steps, while their egg records are numbered from 0.
 */
#include <cstdlib>

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/Panel_ActvityEasterDetailView.h"
#include "app/Entrances.h"
#include "app/InnerLinkHelper.h"
#include "engine/base/Random.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/PictureSheet.h"
#include "engine/kit/RandomPlayer.h"
#include "engine/kit/SlowWorkers.h"
#include "gallery/banners/GalleryWindowBannersSr.h"
#include "packages/GamePackageLoader.h"
#include "support/TimedGuides.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/DigPlayer.h"
#include "tests/analytics/Reports.h"
#include "tests/play/GoHome.h"
#include "ui/skins/UISkinManager.h"

using namespace vessa;

namespace {

// The window with all scenes, and the window in which one egg is decorated.
constexpr char week[] = "Panel_ActvityEasterDetailView", game[] = "EasterEggGamePanel";

// Plays the event of Easter week 2024 by touches, with activities and packages from the given server.
struct EasterPlayer : DigPlayer {
  // The default time is the evening before the event starts. The start function copies time and
  // language but keeps a reference to the server.
  explicit EasterPlayer(const ActivitySite& server, PlayerOptions options = {},
                        DateTime time = DateTime(2024, 3, 24, 20, 0, 0), std::string language = "en")
      : DigPlayer(CommonActivityType::egg, std::move(options),
                  [=, &server] {
                    Clock::SetDeviceTime(time.ToUnixSeconds(), 0);
                    Settings::Set("language", language);
                    // Turns off the banner with recommended pictures, which would stand before the event's
                    // banner.
                    Settings::Set("switches", "personalized_test=A");
                    server.Connect();
                  }),
        site(server)
  {
    // Marks the timed guides as seen, so they don't get in the way of the touches. The event's own
    // ButtonGuide isn't affected, and some tests wait for it.
    for (const TimedGuides::Guide& guide : TimedGuides::GetAll())
      TimedGuides::MarkSeen(guide.key);
    EXPECT_TRUE(GoHome());
  }
  // Takes month, day and time, such as "03-27 12:00", as the year is put in front. Goes home
  // before the jump and again after a pause, so the caller goes on from the home screen even if
  // the new day has brought pop-ups.
  void TravelTo(const char* time)
  {
    EXPECT_TRUE(GoHome());
    EXPECT_EQ(DebugOptions::Do(std::string("Time 2024-") + time), "");
    Wait(3);
    EXPECT_TRUE(GoHome());
  }
  // Expects no entrance to the event, no loaded package and no request for the package.
  void ExpectNothing()
  {
    EXPECT_FALSE(Entrances::Find("EatserEntranceComp"));
    EXPECT_FALSE(App().Find("EasterBanner"));
    EXPECT_FALSE(InnerLinkHelper::CanOpen("page:egg2024"));
    EXPECT_FALSE(GamePackageLoader::Instance()->GetPackage("EasterEgg"));
    // Taking the log also empties it. A test that has had the event running must call TakeLog
    // after the end and before this check, or the earlier, rightful requests for the package would
    // count as failures.
    for (const SampleRequest& request : site.server->TakeLog())
      EXPECT_EQ(request.path.find("EasterEgg"), std::string::npos) << request.path;
  }
  // The entrance must exist, so wait for it before asking for its badge.
  bool HasBadge() const
  {
    return Entrances::Find("EatserEntranceComp")->Find("badge/point")->IsActiveInTree();
  }
  // The way is the name of the object to touch, either the entrance or the banner. A failed ASSERT
  // leaves only this method, and the calling test goes on.
  void Open(const char* way)
  {
    const SceneObject* const banner = App().Find("EasterBanner");
    // the list shows one banner at a time, so it must first turn to the event's banner
    if (banner && way == banner->name) {
      App().Find("GameMainWindow")->GetAllBelow<GalleryWindowBannersSr>().at(0)->TurnTo(*banner);
      Wait(1);
    }
    Touch(way);
    ASSERT_TRUE(WaitForWindow(week));
    Wait(0.5f);
  }
  // Gives the path of a scene's button, for example "EasterLevel_2/btn" for scene 2.
  static std::string GetLevel(int id) { return "EasterLevel_" + std::to_string(id) + "/btn"; }
  // The data can still be read after the event has ended, when GetValidEasterActivityData already
  // returns null.
  static EasterActivityData& Data() { return *NetDataHelper::GeEasterActivityData(); }
  EasterActivityLevelStatus GetStatus(int id) { return Data().GetLevelData(id)->status; }

  // Opens a scene's egg, chooses a colour and returns to the window with all scenes.
  void Decorate(int id)
  {
    // The window with all scenes must be open, and the scene must be one the player may enter.
    Touch(GetLevel(id));
    ASSERT_TRUE(WaitForWindow(game));
    // The scene counts as finished as soon as its egg opens, before any colour has been chosen.
    EXPECT_EQ(GetStatus(id), EasterActivityLevelStatus::finished);
    Wait(1);
    const SceneObject& row = App().Find(game)->Get<EasterEggGamePanel>()->GetObject();
    // Scene 1 gets the first colour, scene 2 the second and so on. Since each scene has its own
    // colour, a record stored for the wrong scene would be noticed.
    App().Tap(MiddleOf(row.GetAllBelow<EggSelectItem>().at(std::size_t(id - 1))->GetObject()));
    Wait(1);
    GoBack();
    Wait(1);
    EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow()->GetClass().name, week);
    EXPECT_EQ(Data().gameRecord.GetRecord(id - 1)->baseColorIndex, id - 1);
  }
  // Opens a scene that is ready and collects its present. The scene is unlocked by the touch
  // itself, but the hints are added only when the player confirms the reward window.
  void OpenScene(int id)
  {
    EXPECT_EQ(GetStatus(id), EasterActivityLevelStatus::canUnlock);
    // Both numbers are read before the touch, as the checks below compare against the count before
    // the present.
    const int hints = DataHelper::GetPropCount(PropType::Hint);
    const int more = Data().GetGiftInfo(id)->GetGiftReward().first;
    Touch(GetLevel(id));
    EXPECT_EQ(GetStatus(id), EasterActivityLevelStatus::unlocked);
    ASSERT_TRUE(WaitForWindow("RewardWindow_Common"));
    Wait(1.5f);
    // The reward window is open, but the hints must not have been paid yet.
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints);
    Touch("RewardWindow_Common/btnConfirm");
    Wait(2);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + more);
  }

  // Must outlive the player, so the tests declare the site first.
  const ActivitySite& site;
};

}  // namespace

// The player decorates an egg in each of the four scenes and gets three presents. A video opens the second
// scene a day early.
TEST(EasterWeek, CanBePlayedFromTheFirstDayToTheLast)
{
  // Keeps the player's data in one folder, so that the restart near the end of the test finds it
  // again. Folder and site are declared before the player and so are destroyed after it.
  const LastingFolder folder;
  const ActivitySite site;
  EasterPlayer player(site, {.dataFolder = folder.path});
  player.ExpectNothing();

  player.TravelTo("03-25 09:00");
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
  EXPECT_TRUE(player.HasBadge());
  // The event runs until midnight after March 31. That is 6 days and 15 hours away, and the
  // caption rounds it up to 7 days.
  EXPECT_EQ(Entrances::Find("EatserEntranceComp")->Find("caption")->Get<Text>()->GetText(), "Up to 7 days");
  player.Open("EatserEntranceComp");
  ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
  player.Wait(0.6f);
  EXPECT_EQ(player.App().Find("ButtonGuide/tip/label")->Get<Text>()->GetText(), "An egg is waiting for you");
  // The guide's hand must point at the button of the first scene.
  EXPECT_TRUE(PlaceOnScreen(*player.App().Find(player.GetLevel(1)))
                  .Contains(player.MiddleOf(*player.App().Find("ButtonGuide/hand"))));
  player.Decorate(1);
  player.Touch(player.GetLevel(3));  // the scene's day is still to come, so nothing may happen
  EXPECT_EQ(player.GetStatus(3), EasterActivityLevelStatus::locked);
  // This touch only starts the video. Once it has been watched the scene can be unlocked, and
  // OpenScene then touches the button a second time.
  player.Touch(player.GetLevel(2));
  EXPECT_TRUE(
      player.WaitFor([&] { return player.GetStatus(2) == EasterActivityLevelStatus::canUnlock; }, 60));
  player.Wait(1);
  player.OpenScene(2);
  player.Decorate(2);
  EXPECT_TRUE(player.GoHome());
  player.Wait(1);
  // Scenes 1 and 2 are finished and scene 3 is still locked, so nothing is left to do today and
  // the badge must be gone.
  EXPECT_FALSE(player.HasBadge());

  player.TravelTo("03-27 12:00");
  // Scene 3 can be opened from this day on, which brings the badge back.
  EXPECT_TRUE(player.HasBadge());
  player.Open("EasterBanner");
  player.OpenScene(3);
  player.Decorate(3);
  player.TravelTo("03-31 22:30");
  // An hour and a half is left, which is rounded up to 2 hours.
  EXPECT_EQ(Entrances::Find("EatserEntranceComp")->Find("caption")->Get<Text>()->GetText(), "Up to 2 hours");
  player.Open("EatserEntranceComp");
  player.OpenScene(4);
  player.Decorate(4);
  EXPECT_TRUE(player.GoHome());
  EXPECT_FALSE(player.HasBadge());

  player.TravelTo("04-01 00:10");
  // Drops the requests made while the event was running, so that the checks below see only later
  // ones.
  site.server->TakeLog();
  player.TravelTo("04-02 12:00");
  player.ExpectNothing();
  // The check above has emptied the log, so the next one covers just the requests of the new
  // start.
  player.Restart();
  player.ExpectNothing();

  // Goes back into the event to see that the end and the restart have kept all scenes finished and
  // all colours.
  player.TravelTo("03-30 12:00");
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
  player.Open("EatserEntranceComp");
  for (int id = 1; id <= 4; ++id) {
    EXPECT_EQ(player.GetStatus(id), EasterActivityLevelStatus::finished);
    EXPECT_EQ(player.Data().gameRecord.GetRecord(id - 1)->baseColorIndex, id - 1);
  }
}

// The player opens another scene while the animation of the previous one is still running. Both presents must
// be paid.
TEST(EasterWeek, TwoScenesOpenedQuicklyPayTwoRewards)
{
  const ActivitySite site;
  EasterPlayer player(site, {}, DateTime(2024, 3, 25, 9, 0, 0));
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
  player.TravelTo("03-27 12:00");
  player.Open("EatserEntranceComp");
  ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
  player.Decorate(1);
  // Touches both scenes before any reward window is confirmed, so the second touch falls into the
  // first one's animation.
  for (const int id : {2, 3})
    player.Touch(player.GetLevel(id));
  for (const int id : {2, 3}) {
    // Both scenes are unlocked by now, but their reward windows come one after the other.
    // Confirming the first must pay scene 2 and confirming the second must pay scene 3.
    EXPECT_EQ(player.GetStatus(id), EasterActivityLevelStatus::unlocked);
    ASSERT_TRUE(player.WaitForWindow("RewardWindow_Common"));
    player.Wait(1.5f);
    player.Touch("RewardWindow_Common/btnConfirm");
    player.Wait(2);
    EXPECT_EQ(player.Data().GetGiftInfo(id)->status, EasterActivityGiftStatus::Received);
  }
}

// The download starts during the event and ends after it. The package may then appear for a moment
// but must not stay loaded.
TEST(EasterWeek, UnloadsAPackageThatArrivesAfterItsEnd)
{
  const ActivitySite site;
  // Holds the package back for 5 seconds. The date jumps past the end after about one second,
  // while the package is still on its way.
  site.server->AddFault({.path = "EasterEgg", .delay = 5});
  EasterPlayer player(site);
  // Sets the time directly, since TravelTo waits 3 seconds and goes home twice, which could use up
  // the delay.
  EXPECT_EQ(DebugOptions::Do("Time 2024-03-31 12:00"), "");
  player.Wait(1);
  EXPECT_EQ(DebugOptions::Do("Time 2024-04-01 12:00"), "");
  // The package must be seen first. Without this, the last check would also pass if it had never
  // arrived.
  EXPECT_TRUE(player.WaitFor([] { return GamePackageLoader::Instance()->GetPackage("EasterEgg"); }, 60));
  player.Wait(1);
  EXPECT_FALSE(GamePackageLoader::Instance()->GetPackage("EasterEgg"));
}

// A player who is decorating an egg when the event ends may finish. The package is unloaded when the window
// closes.
TEST(EasterWeek, LetsThePlayerFinishAnEggAfterItsEnd)
{
  const ActivitySite site;
  EasterPlayer player(site, {}, DateTime(2024, 3, 31, 23, 57, 0));
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
  EXPECT_EQ(Entrances::Find("EatserEntranceComp")->Find("caption")->Get<Text>()->GetText(), "Last hour");
  player.Open("EatserEntranceComp");
  player.Touch(player.GetLevel(1));
  ASSERT_TRUE(player.WaitForWindow(game));
  // The event ends at midnight, 180 seconds after the start of the test, so 300 seconds are
  // enough.
  EXPECT_TRUE(player.WaitFor([] { return !NetDataHelper::GetValidEasterActivityData(); }, 300));
  // The package was requested rightfully before the end, so those requests must not reach
  // ExpectNothing below.
  site.server->TakeLog();
  player.Wait(5);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown(game));
  const auto eggs = player.App().Find(game)->GetAllBelow<EggSelectItem>();
  player.App().Tap(player.MiddleOf(eggs[2]->GetObject()));
  player.Wait(1);
  // The third item was tapped, so the record of scene 1 must hold colour index 2 even though the
  // event is over.
  EXPECT_EQ(player.Data().gameRecord.GetRecord(0)->baseColorIndex, 2);
  player.GoBack();
  EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
  // The player goes back only once, from the egg. The window with all scenes must then close by
  // itself, as its event has ended.
  EXPECT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown(week); }));
  player.Wait(2);
  player.ExpectNothing();
  EXPECT_TRUE(player.GoHome());
  EXPECT_TRUE(SeesPopUps(player));
}

// A link opens a picture while windows of the event are open, once from each depth of windows. Afterwards
// pop-ups must appear again, and the event's timer must have stopped.
TEST(EasterWeek, ClosesAllItsWindowsWhenAPictureOpens)
{
  const ActivitySite site;
  EasterPlayer player(site, {}, DateTime(2024, 3, 26, 9, 0, 0));
  // Depth 0 is the window with all scenes, 1 an egg, and 2 the share window above the egg. Depth 3
  // is the information panel, which opens from the window with all scenes. One player goes through
  // all four, so each round also starts from what the last one has left behind.
  for (int depth = 0; depth < 4; ++depth) {
    SCOPED_TRACE(depth);
    ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
    player.Open("EatserEntranceComp");
    if (depth == 3)
      player.Touch("btn_info");
    if (depth == 1 || depth == 2) {
      player.Touch(player.GetLevel(1));
      ASSERT_TRUE(player.WaitForWindow(game));
    }
    if (depth == 2) {
      player.Wait(1);
      player.App().Tap(
          player.MiddleOf(player.App().Find(game)->GetAllBelow<EggSelectItem>()[0]->GetObject()));
      player.Wait(1);
      player.Touch("btn_share");
      ASSERT_TRUE(player.WaitForWindow("Panel_EasterEggDownAndShare"));
    }
    player.OpenPictureByLink();
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    for (const char* const window :
         {week, game, "Panel_EasterEggDownAndShare", "Panel_ActivityInfo", "ButtonGuide"})
      EXPECT_FALSE(UIManager::Instance()->IsWindowShown(window)) << window;
    // The call ends a visit and returns its length, so 0 means that no visit was being timed any
    // more.
    EXPECT_EQ(NetDataHelper::SetOutEasterActivityAndGetTime(), 0) << "the visit goes on";
    EXPECT_TRUE(player.GoHome());
    EXPECT_TRUE(SeesPopUps(player));
  }
}

// Compares the event's reports as exact text, so their order, their spelling and the seconds spent
// in the event all count.
TEST(EasterWeek, ReportsThePlayersSteps)
{
  // turns off random delays of worker threads, since the test checks exact seconds
  const SlowWorkers none{0, 0};
  const ActivitySite site;
  EasterPlayer player(site, {}, DateTime(2024, 3, 25, 9, 0, 0));
  ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
  player.Wait(1);
  player.Open("EatserEntranceComp");
  // Most of the 25 seconds reported by the first clk_activity_back come from this pause.
  player.Wait(20);
  // The three scenes are in different states: the first is open, the second asks for a video and
  // the third has to wait for its day. Only the first opens an egg, so only it reports a clk_back.
  for (const int id : {1, 2, 3}) {
    player.App().Tap(player.GetLevel(id));
    player.Wait(1);
    player.GoBack();
  }
  // A link opens the event without a click on the entrance, so just the details page is reported,
  // with its source. The bulletin appears there as "window".
  for (const auto source : {InnerLinkSourceType::banner, InnerLinkSourceType::bulletin}) {
    ASSERT_TRUE(player.GoHome());
    InnerLinkHelper::Open("page:egg2024:", source);
    ASSERT_TRUE(player.WaitForWindow(week));
  }
  const std::string told = Reports().Take();
  std::string found;
  // Goes through the text line by line and keeps the part from the first brace on of each line
  // that starts with the event's name. The loop relies on a newline after the last line, which
  // moves start to the end of the text.
  for (std::size_t start = 0; start < told.size(); start = told.find('\n', start) + 1) {
    const std::string line = told.substr(start, told.find('\n', start) - start);
    if (line.starts_with("act_easteregg"))
      found += line.substr(line.find('{')) + "\n";
  }
  EXPECT_EQ(found, R"({"e_action":"show_activity_icon_entrance"}
{"e_action":"clk_activity_icon_entrance"}
{"e_action":"show_activity_details_page","e_source":"entrence_icon"}
{"e_action":"show_newuser_guide"}
{"e_action":"clk_pic","e_object":"pic_id:1","e_status":"unlock"}
{"e_action":"clk_back","e_object":"pic_id: 1"}
{"e_action":"clk_pic","e_object":"pic_id:2","e_status":"locked_ad"}
{"e_action":"clk_pic","e_object":"pic_id:3","e_status":"locked"}
{"e_action":"clk_activity_back","e_number":25}
{"e_action":"show_activity_details_page","e_source":"banner"}
{"e_action":"clk_activity_back","e_number":0}
{"e_action":"show_activity_details_page","e_source":"window"}
)");
}

// Random touches without waiting, while the date changes, pictures open and the event ends. Afterwards the
// game must still work.
TEST(EasterWeek, GameStillWorksAfterRandomTouches)
{
  // Setting FULL_TESTS to any value runs 30 seeds instead of 2.
  const int seeds = std::getenv("FULL_TESTS") ? 30 : 2;
  for (int seed = 1; seed <= seeds; ++seed) {
    const ActivitySite site;
    EasterPlayer player(site, {}, DateTime(2024, 3, 25, 9, 0, 0));
    // Seeds after the start of the game, so that each seed begins its visits from the same random
    // state. The trace below names the seed and visit of a failure.
    Random::Seed(seed);
    for (int visit = 0; visit < 10; ++visit) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", visit " + std::to_string(visit));
      // Even 144 hours after noon on March 25 is noon on March 31, so each visit starts within the
      // event. The date may also jump backwards from one visit to the next, even from after the
      // end.
      const DateTime day = DateTime(2024, 3, 25, 12, 0, 0).AddHours(Random::Range(0, 6 * 24));
      EXPECT_EQ(DebugOptions::Do("Time " + day.ToString("yyyy-MM-dd HH:mm")), "");
      ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }, 30));
      player.Wait(3);  // time for pop-ups of the new day
      ASSERT_TRUE(player.GoHome());
      player.Open("EatserEntranceComp");
      RandomPlayer random(player.App(), {.drag = 2, .pinch = 1, .back = 0, .pause = 1});
      // A random touch or an opened picture can close the event's window, so the loops ask again
      // before each turn.
      const auto isThere = [] { return UIManager::Instance()->IsWindowShown(week); };
      for (int i = 0; i < 40 && isThere(); ++i) {
        // Touches a scene's button in every tenth round, starting with the first, so that the
        // random touches also get into the eggs.
        if (i % 10 == 0)
          player.App().Tap(player.GetLevel(Random::Range(1, 5)));
        random.Play(Random::Range(1, 15));
      }
      // A visit gets at most one of the two disturbances, a picture or the end of the event, and
      // often neither.
      if (Random::Range(0, 3) == 0)
        player.OpenPictureByLink();
      else if (Random::Range(0, 3) == 0) {
        EXPECT_EQ(DebugOptions::Do("Time 2024-04-01 00:00"), "");
      }
      // Plays on if the window is still open, for example when the event has ended around the
      // player.
      for (int i = 0; i < 6 && isThere(); ++i)
        random.Play(10);
      // Random play can stop in the middle of a drag or pinch, so any fingers still down are
      // lifted before the player goes home.
      random.LiftAll();

      ASSERT_TRUE(player.GoHome()) << "it ends in "
                                   << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      EXPECT_TRUE(SeesPopUps(player));
      ASSERT_TRUE(player.GoHome());
      EXPECT_EQ(NetDataHelper::SetOutEasterActivityAndGetTime(), 0) << "the visit goes on";
      // The entrance must be there exactly as long as the event is open, whether or not this visit
      // has ended it.
      EXPECT_EQ(Entrances::Find("EatserEntranceComp") != nullptr, player.Data().IsOpne);
      // The number of hints on show must have caught up with the number owned, even if a present's
      // animation was interrupted.
      EXPECT_EQ(DataHelper::GetPropCount_Show(PropType::Hint), DataHelper::GetPropCount(PropType::Hint));
    }
  }
}

// Checks on several screens that all texts fit. If the environment variable VESSA_SHEETS names a folder, the
// test also draws the windows into a picture there.
TEST(EasterWeek, TextsFitOnAllScreens)
{
  // Null if the variable isn't set. The game then runs without drawing, and only the texts are
  // checked.
  const char* const sheets = std::getenv("VESSA_SHEETS");
  PictureSheet sheet(6, 400);
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    SCOPED_TRACE(language);
    const ActivitySite site;
    EasterPlayer player(
        site, {.drawing = sheets ? Drawing::Headless : Drawing::None, .size = size, .pixelScale = 0.5f},
        DateTime(2024, 3, 25, 9, 0, 0), language);
    ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("EatserEntranceComp"); }));
    // Checks a window in the light and the dark skin and then returns to the light one. Three
    // windows in two skins make 6 pictures for each screen, which is the sheet's first number.
    const auto look = [&](const std::string& window) {
      player.Wait(1);
      for (const bool dark : {false, true}) {
        UISkinManager::Instance()->TryChangeSkin(dark);
        player.Wait(0.4f);
        // ADD_FAILURE doesn't stop the test, so one run lists the faults of all windows, skins and
        // languages.
        for (const std::string& fault : CheckTexts(*player.App().Find(window)))
          ADD_FAILURE() << fault;
        if (sheets)
          sheet.Add(player.App().Screenshot(), window);
      }
      UISkinManager::Instance()->TryChangeSkin(false);
    };
    look("GameMainWindow");
    player.Open("EatserEntranceComp");
    player.GoBack();
    player.Wait(1);
    player.TravelTo("03-27 10:00");
    player.Open("EatserEntranceComp");
    player.Decorate(1);
    // Sets the status directly instead of touching the scene, so no reward window covers the
    // scenes. The window then shows a finished scene next to one that is unlocked but not yet
    // decorated.
    NetDataHelper::SetEasterAcitityLevelStatus(2, EasterActivityLevelStatus::unlocked);
    look(week);
    player.Touch("btn_info");
    player.Wait(3);
    look("Panel_ActivityInfo");
  }
  if (sheets) {
    EXPECT_TRUE(sheet.Save(std::string(sheets) + "/easter-week.png"));
  }
}
