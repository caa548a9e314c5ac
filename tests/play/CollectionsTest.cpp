/*
 * Checks the ways into collections and out of them, the reward for finishing one, daily stories,
 * and what the lists show when the server fails, answers late or has nothing. Reader joins a small
 * server that offers the collections made here, a temporary data folder and a player, and holds
 * the steps that the tests share. A test usually opens a collection by its card or a ScreenOpeners
 * function, waits with WaitForCollection until the window accepts input, and enters pictures with
 * Begin. StartAnew gives a game without saved lists a failing or slow server.
 */
#include <filesystem>

#include "app/GameMainWindow.h"
#include "app/InnerLinkHelper.h"
#include "collections/CollectionCard.h"
#include "collections/CollectionWindow.h"
#include "collections/features/StoryWindow.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/sound/Speaker.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/Network.h"
#include "framework/events/Screens.h"
#include "framework/time/TimeManager.h"
#include "gallery/lists/LoadingTipComp.h"
#include "rewards/ShowRewardsAfterPaintingMgr.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

constexpr char switches[] = R"({"event_test":"Collection,Selected,News","selected_test":"B"})";
// The set has a single picture, picture5. The test of pictures finished on another device relies
// on this when it expects the count to go from 0/1 to 1/1.
constexpr char sets[] =
    R"({"list":[{"id":"set","isFeature":0,"titleKey":"set","descKey":"","listPicPath":"",)"
    R"("detailPicPath":"","unlockDate":"today-2","pics":["picture:picture5"]}]})";

// Returns the server's collections: one with two pictures, one story and many others, so that the list
// scrolls.
std::string MakeFeatures()
{
  // Joins the JSON of one collection as text. The argument pictures must already consist of quoted
  // strings with commas between them, and more must start with a comma, since it follows the
  // closing bracket of pics.
  const auto make = [](const std::string& id, const std::string& pictures, const std::string& more) {
    return R"({"featureId":")" + id + R"(","titleKey":")" + id + R"(","descKey":"","unlockDate":"today-2",)" +
           R"("listPicPath":"","listPicHeight":330,"detailPicPath":"","isShowProcess":1,"pics":[)" +
           pictures + "]" + more + "}";
  };
  // Shared by "few" and "tale". The reward test relies on the 2 hints and on picture12.
  const std::string reward =
      R"(,"featureLength":2,"rewardList":[{"rewardType":"Hint","rewardCount":2},{"rewardType":"Video",)"
      R"("rewardCount":1},{"rewardType":"Picture","rewardCount":1,"extraInfo":"picture:picture12"}])";
  // Puts "few" and "tale" at the indices 6 and 7 of 14, so a test has to scroll to them. The
  // entries before them end with a comma and those after them begin with one, which leaves none
  // dangling.
  std::string list = "[";
  for (int i = 0; i < 6; ++i)
    list += make("before" + std::to_string(i), R"("picture:picture9")", R"(,"featureLength":1)") + ",";
  list += make("few", R"("picture:picture1","picture:picture2")", reward) + ",";
  list += make("tale", R"("picture:picture3","picture:picture4")",
               reward + R"(,"featureType":2,"story":"owl","opensDaily":true)");
  for (int i = 0; i < 6; ++i)
    list += "," + make("after" + std::to_string(i), R"("picture:picture9")", R"(,"featureLength":1)");
  return list + "]";
}

struct Lists {
  // Without the ::, sets would mean the member itself and not the constant above.
  std::string features = MakeFeatures(), sets = ::sets;
};

struct Reader {
  explicit Reader(PlayerOptions options = {}, const Lists& lists = {})
      : server(MakeSmallServer(false, switches,
                               {{"features.json", lists.features}, {"api/collection.json", lists.sets}})),
        player(WithFolder(std::move(options)), [this] {
          Clock::SetDeviceTime(DateTime(2026, 3, 7, 12, 0, 0).ToUnixSeconds(), 0);
          HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
        })
  {
  }
  // Replaces a dataFolder given in the options, so that a test can't share its data with another.
  PlayerOptions WithFolder(PlayerOptions options) const
  {
    options.dataFolder = folder.path;
    return options;
  }

  // Returns the first of the three kinds of collection windows that is shown, or null if none is.
  // Call it again after a window has closed or opened instead of keeping the pointer.
  CollectionWindow* GetCollection()
  {
    for (const char* const name : {"Panel_FeatureThemeDetailView_New", "Panel_FeatureThemeDetailView_Story",
                                   "PictureSetDetailWindow"}) {
      if (UIManager::Instance()->IsWindowShown(name))
        return dynamic_cast<CollectionWindow*>(UIManager::Instance()->GetWindow(name));
    }
    return nullptr;
  }
  void WaitForCollection()
  {
    // A window can be shown while it is still locked, so both conditions are needed before a test
    // touches it.
    ASSERT_TRUE(player.WaitFor([&] { return GetCollection() && !GetCollection()->IsLock(); }));
    player.Wait(0.5f);
  }
  // Opens the collection with this id from the visible list. Scrolls down if necessary.
  void OpenCard(const std::string& id)
  {
    for (int i = 0; i < 20; ++i) {
      for (CollectionCard* const card : player.App().Find("GameMainWindow")->GetAllBelow<CollectionCard>()) {
        const float y = Player::MiddleOf(card->GetObject()).y;
        // The same id can occur in the gallery and in the news, so a card must also be active. The
        // range of y leaves out cards near the upper and lower edge: one with its middle at 1650
        // is passed over, and the search goes on after the next swipe.
        if (card->GetObject().IsActiveInTree() && card->GetId() == id && y > 400 && y < 1600) {
          player.App().Tap(Player::MiddleOf(card->GetObject()));
          return WaitForCollection();
        }
      }
      player.Swipe(500, 0.8f);
      player.Wait(2);
    }
    FAIL() << id << " isn't in the list";
  }
  void Begin(const std::string& picture)
  {
    SceneObject* place = nullptr;
    // The assignment inside the condition is deliberate: it repeats the query until the collection
    // has a place for the picture, and keeps that place for the tap below.
    ASSERT_TRUE(player.WaitFor([&] { return (place = GetCollection()->GetPictureRectTransform(picture)); }));
    // The place exists before its image has loaded, so this waits for the texture too.
    ASSERT_TRUE(
        player.WaitFor([&] { return place->GetAllBelow<TextureImage>()[0]->GetTexture() != nullptr; }));
    player.App().Tap(Player::MiddleOf(*place));
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    // Closes the tutorial if it came up, so that the caller can paint at once.
    if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide")) {
      player.GoBack();
      player.Wait(1);
    }
  }
  bool HasCards()
  {
    const auto cards = player.App().Find("GameMainWindow")->GetAllBelow<CollectionCard>();
    // A card without an id doesn't count, even if it is active.
    return std::ranges::any_of(cards, [](CollectionCard* card) {
      return card->GetObject().IsActiveInTree() && !card->GetId().empty();
    });
  }
  // Returns the button "try again" of a list that couldn't be loaded, or null if there is none.
  SceneObject* FindTryAgain()
  {
    // The main window can hold several of these tips, so the button counts only if it and
    // everything above it in the tree is active.
    for (LoadingTipComp* const tip : player.App().Find("GameMainWindow")->GetAllBelow<LoadingTipComp>()) {
      SceneObject* const button = tip->GetObject().Find("tryAgain");
      if (button->IsActiveInTree())
        return button;
    }
    return nullptr;
  }
  void WaitForEndOfReplay(const std::string& window)
  {
    ASSERT_TRUE(player.WaitForWindow(window));
    ASSERT_TRUE(
        player.WaitFor([&] { return player.App().Find(window + "/btn_continue")->IsActiveInTree(); }, 60));
  }

  // Deletes the player's record and all saved lists, then restarts the game. The server answers requests for
  // collections and news with the given fault.
  void StartAnew(SampleFault fault)
  {
    // The game is closed before its folders are removed, because a running game could write them
    // again. It starts after the faults are set, so that its first requests already meet them.
    player.Close();
    for (const char* const saved : {"NetConfig", "picNetConfig", "PlayerSave"})
      std::filesystem::remove_all(std::filesystem::path(folder.path) / saved);
    server->ClearFaults();
    // Adds one fault for each method by changing the path of the local copy. Requests for other
    // things, such as pictures, aren't covered by these faults.
    for (const char* const method :
         {"getFeatureConfig", "getTargetFeatureConfig", "collection", "findCollection", "getNewsConfig"}) {
      fault.path = method;
      server->AddFault(fault);
    }
    player.Start();
  }

  // The order of these members matters. They are built from top to bottom: the player's options
  // need the path of the folder, and its lambda uses the server. They are destroyed in reverse, so
  // the player goes before the things it uses.
  const LastingFolder folder;
  std::shared_ptr<SampleServer> server;
  Player player;
};

// A way to open the collection "few". Closing the collection must lead back to the tab from which it was
// opened.
struct WayIn {
  const char* name;
  void (*go)(Reader& reader);
  GameMainPanelType tab;  // tab that is shown after closing the collection
};

class CollectionReward : public testing::TestWithParam<WayIn> {};

}  // namespace

TEST_P(CollectionReward, IsPaidAfterTheLastPicture)
{
  Reader reader;
  Player& player = reader.player;
  GetParam().go(reader);
  reader.WaitForCollection();
  // The reward is checked as a difference, so the number of hints at the start doesn't matter.
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  for (const char* const picture : {"picture1", "picture2"}) {
    reader.Begin(picture);
    player.PaintAll();
    reader.WaitForEndOfReplay("Panel_PaintFinish");
    // Queues a second reward before the last picture is closed, so that two kinds of reward
    // windows are due at the same time. The std::string makes the comparison one of text and not
    // of pointers.
    if (picture == std::string("picture2"))
      ShowRewardsAfterPaintingMgr::Instance()->AddShowRewardAfterFinishingPainting(
          ShowRewardItem::RewardItemType::Hammer, 1);
    player.Touch("Panel_PaintFinish/btn_continue");
    const SceneObject& flying =
        *UIManager::Instance()->GetWindow("Panel_PaintFinishTransition")->GetObject().Find("picRoot");
    Vec2 landed, cell;
    // Goes on step by step while the picture flies. Both points are read before each step, so
    // after the loop they hold the last position seen while the transition was shown. The cell is
    // looked up anew each time because it may move or not exist yet.
    while (UIManager::Instance()->IsWindowShown("Panel_PaintFinishTransition")) {
      landed = Player::MiddleOf(flying);
      const SceneObject* const place = reader.GetCollection()->GetPictureRectTransform(picture);
      cell = place ? Player::MiddleOf(*place) : Vec2();
      player.App().Step();
    }
    // The picture must end on its cell: with (300, 800) and (302, 801) the distance is about 2.2,
    // which passes.
    EXPECT_LT((landed - cell).Length(), 4);
  }
  const auto isShown = [](const char* window) { return UIManager::Instance()->IsWindowShown(window); };
  bool hasFlown = false;
  // The condition runs repeatedly until the collection's reward appears, so it also checks each
  // time that the two windows don't overlap. hasFlown keeps the fact that the first window was
  // seen, although it is gone by the end.
  ASSERT_TRUE(player.WaitFor([&] {
    const bool flies = isShown("ShowRewardsAfterPaintingWindow");
    hasFlown |= flies;
    EXPECT_FALSE(flies && isShown("RewardWindow_Feature")) << "one after the other";
    return isShown("RewardWindow_Feature");
  }));
  EXPECT_TRUE(hasFlown);
  player.Wait(0.5f);
  player.Touch("RewardWindow_Feature/btn");
  ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("RewardWindow_Feature"); }));
  player.Wait(1.5f);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 2);
  EXPECT_TRUE(reader.GetCollection()->GetPictureRectTransform("picture12"))
      << "the reward picture is in view";

  player.GoBack();
  ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
  EXPECT_EQ(GameMainWindow::instance->GetCurSelectingPanelType(), GetParam().tab);
  // Cards of hidden lists are found too, so an active one with the right id is needed.
  bool isSeen = false;
  for (CollectionCard* const card : player.App().Find("GameMainWindow")->GetAllBelow<CollectionCard>())
    isSeen |= card->GetObject().IsActiveInTree() && card->GetId() == "few";
  EXPECT_TRUE(isSeen) << "its card is in view";
}
// Runs the reward test once for each way in. The link opens the collection without a list, and
// closing it is expected to lead to the gallery. The last argument makes the names part of the
// test names, so they must be unique and consist of letters, digits or underscores.
INSTANTIATE_TEST_SUITE_P(Collections, CollectionReward,
                         testing::Values(WayIn{"Gallery",
                                               [](Reader& reader) {
                                                 ScreenOpeners::ChangeGalleryClass(998, true);
                                                 reader.player.Wait(1);
                                                 reader.OpenCard("few");
                                               },
                                               GameMainPanelType::Gallery},
                                         WayIn{"News",
                                               [](Reader& reader) {
                                                 reader.player.Touch("GameMainWindow/item_News");
                                                 reader.player.Wait(1);
                                                 reader.OpenCard("few");
                                               },
                                               GameMainPanelType::News},
                                         WayIn{"Link",
                                               [](Reader&) {
                                                 InnerLinkHelper::Open("page:feature:few",
                                                                       InnerLinkSourceType::deeplink);
                                               },
                                               GameMainPanelType::Gallery}),
                         [](const auto& way) { return std::string(way.param.name); });

// A picture of a collection is begun, then finished later from the list of the player's own pictures. Closing
// the picture must lead to its collection.
TEST(Collections, OpenAfterTheirPictureIsFinishedFromAnotherList)
{
  Reader reader;
  Player& player = reader.player;
  player.Touch("GameMainWindow/item_News");
  player.Wait(1);
  reader.OpenCard("few");
  reader.Begin("picture1");
  player.PaintColour(1);
  player.GoBack();
  reader.WaitForCollection();
  player.GoBack();
  player.Touch("GameMainWindow/item_Mine");
  player.Wait(1);
  player.OpenPicture("picture1");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintDetail"));
  // The tap itself is the condition, so it is repeated until it succeeds.
  ASSERT_TRUE(player.WaitFor([&] { return player.App().Tap("Panel_PaintDetail/btn_enter"); }));
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.PaintAll();
  reader.WaitForEndOfReplay("Panel_PaintFinish");
  player.Touch("Panel_PaintFinish/btn_continue");
  reader.WaitForCollection();
  EXPECT_TRUE(reader.GetCollection()->GetPictureRectTransform("picture1"));
}

TEST(Collections, CountPicturesFinishedOnAnotherDevice)
{
  Reader reader;
  reader.player.Touch("GameMainWindow/item_News");
  reader.player.Touch("NewsWindow/tag1");
  reader.player.Wait(1);
  const auto cards = reader.player.App().Find("GameMainWindow")->GetAllBelow<CollectionCard>();
  const auto card = std::ranges::find(cards, "set", &CollectionCard::GetId);
  ASSERT_NE(card, cards.end());
  // Keeps a reference to the label, so the second check shows that the open list updates the same
  // label, without being closed and opened again.
  const Text& count = *(*card)->GetObject().Find("txt_Count")->Get<Text>();
  EXPECT_EQ(count.GetText(), "0/1");
  PlayerDataProxy::Get()->SaveFinishedPicBySync("picture5", "");
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
  EXPECT_EQ(count.GetText(), "1/1");
}

TEST(Stories, OpenOnePageEachDay)
{
  Reader reader;
  Player& player = reader.player;
  player.Touch("GameMainWindow/item_News");
  player.Wait(1);
  reader.OpenCard("tale");
  player.Swipe(500);
  player.Wait(1);
  // Page 1 belongs to picture3 and page 2 to picture4, hence 2 + page. A page that isn't found
  // adds a failure as well as returning false; otherwise EXPECT_FALSE would pass for a missing
  // page.
  const auto isOpen = [&](int page) {
    const auto pages = reader.GetCollection()->GetObject().GetAllBelow<FeatureStoryBookItem>();
    for (FeatureStoryBookItem* const item : pages) {
      if (item->IsMatch("picture" + std::to_string(2 + page)))
        return item->GetObject().Find("obj_normal")->IsActive();
    }
    ADD_FAILURE() << page << " isn't in view";
    return false;
  };
  EXPECT_TRUE(isOpen(1));
  EXPECT_FALSE(isOpen(2));
  // Two seconds before midnight; the wait of 4 seconds carries the clock into the next day.
  TimeManager::Instance()->SetTime(DateTime(2026, 3, 7, 23, 59, 58));
  player.Wait(4);
  EXPECT_TRUE(isOpen(2)) << "it opens at midnight while the window shows";

  reader.Begin("picture3");
  player.PaintAll();
  ASSERT_TRUE(player.WaitForWindow("Panel_FinishTransView"));
  player.Touch("Panel_FinishTransView/btn_continue");
  reader.WaitForEndOfReplay("Panel_StoryFinish");
  // The story was opened from its collection, so the button that leads there must be hidden.
  // Further down the same story is finished from the gallery, and there the button is used.
  EXPECT_FALSE(player.App().Find("Panel_StoryFinish/btn_moreStory")->IsActive())
      << "the player comes from there";
  player.Touch("Panel_StoryFinish/btn_continue");
  reader.WaitForCollection();

  player.GoBack();
  player.Touch("GameMainWindow/item_Gallery");
  player.Wait(1);
  // This time the picture is opened from the gallery and not through the collection, and it is the
  // one on the page that opened at midnight.
  player.OpenPicture("picture4");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.PaintAll();
  ASSERT_TRUE(player.WaitForWindow("Panel_FinishTransView"));
  player.Wait(2);
  EXPECT_TRUE(std::ranges::any_of(Speaker::WhatPlays(), [](const Speaker::Playing& playing) {
    return playing.sound == "Music/test_bgm_02" && playing.volume == 0.2f;
  })) << "it is read to the music of the painting";
  player.Touch("Panel_FinishTransView/btn_continue");
  reader.WaitForEndOfReplay("Panel_StoryFinish");
  player.Touch("Panel_StoryFinish/btn_moreStory");
  reader.WaitForCollection();
  EXPECT_TRUE(reader.GetCollection()->GetPictureRectTransform("picture4")) << "it lands on its page";
}

// Holds one collection of each kind with the function that opens it, so that a test can go through
// all three without their cards.
const std::vector<std::pair<const char*, const ScreenOpeners::ShowCollection*>> windows = {
    {"few", &ScreenOpeners::ShowFeatureTheme},
    {"tale", &ScreenOpeners::ShowFeatureStory},
    {"set", &ScreenOpeners::ShowLastPictureSet}};

// Without an answer from the server, each list and window must show a message and the button "try again".
TEST(Collections, OfferToTryAgainWhenTheServerFails)
{
  Reader reader;
  Player& player = reader.player;
  const auto isWaiting = [&] { return reader.FindTryAgain() != nullptr; };
  const auto hasCards = [&] { return reader.HasCards(); };
  reader.StartAnew({.refuses = true});
  player.Touch("GameMainWindow/item_News");
  // tag0 comes last, so its list is the one on the screen when the faults are cleared and the
  // button is tapped.
  for (const char* const tag : {"tag2", "tag1", "tag0"}) {
    player.Touch(tag);
    EXPECT_TRUE(player.WaitFor(isWaiting, 12)) << tag;
    EXPECT_FALSE(hasCards());
  }
  reader.server->ClearFaults();
  // Ends the test if the button is gone, because the next line dereferences it.
  ASSERT_TRUE(isWaiting());
  player.App().Tap(Player::MiddleOf(*reader.FindTryAgain()));
  EXPECT_TRUE(player.WaitFor(hasCards, 15));
  for (const int tab : {AppConst::kPicClassId_Feature, AppConst::kPicClassId_SelectSet}) {
    SCOPED_TRACE(tab);
    reader.StartAnew({.refuses = true});
    ScreenOpeners::ChangeGalleryClass(tab, true);
    EXPECT_TRUE(player.WaitFor(isWaiting, 12));
    // Here nobody touches the button: the event alone must make the list load again. The faults
    // are cleared first, so that the new request gets an answer.
    reader.server->ClearFaults();
    GameResponse::Network::onNetworkStatusChanged.Raise({NetworkStatus::Normal});
    EXPECT_TRUE(player.WaitFor(hasCards, 15)) << "by itself";
  }
  for (const auto& [id, show] : windows) {
    SCOPED_TRACE(id);
    // Starts anew for each window, because lists loaded in the round before would hide the
    // failure.
    reader.StartAnew({.refuses = true});
    (*show)({.id = id});
    reader.WaitForCollection();
    // The reference belongs to the open window, so it is used only until GoBack.
    const SceneObject& missing = *reader.GetCollection()->GetObject().Find("loadingPanel");
    EXPECT_TRUE(missing.IsActive());
    ASSERT_TRUE(player.WaitFor([&] { return missing.Find("tryAgain")->IsActiveInTree(); }, 12));
    reader.server->ClearFaults();
    player.Touch("loadingPanel/tryAgain");
    EXPECT_TRUE(player.WaitFor([&] { return !missing.IsActive(); }));
    player.GoBack();
    EXPECT_TRUE(player.WaitFor([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); }));
  }
}

// Without a network, the lists loaded on an earlier day are shown.
TEST(Collections, AreAvailableOffline)
{
  Reader reader;
  Player& player = reader.player;
  // Runs twice: the first time with the server, which fills the saved lists, and the second time
  // without it.
  const auto look = [&] {
    for (const int tab : {AppConst::kPicClassId_SelectSet, AppConst::kPicClassId_Feature}) {
      ScreenOpeners::ChangeGalleryClass(tab, true);
      EXPECT_TRUE(player.WaitFor([&] { return reader.HasCards(); }, 12)) << tab;
    }
  };
  look();
  player.Close();
  reader.server->AddFault({.refuses = true});
  player.Start();
  // Moves to the next day, so that the lists to be shown are those of an earlier day.
  TimeManager::Instance()->SetTime(DateTime(2026, 3, 8, 12, 0, 0));
  look();
  EXPECT_FALSE(reader.FindTryAgain());
  reader.OpenCard("few");
  EXPECT_TRUE(reader.GetCollection()->GetPictureRectTransform("picture1"));
}

TEST(Collections, OfferToTryAgainIfTheServerHasNone)
{
  // Both answers are valid but empty. The two lists differ in form: features are a bare array,
  // while sets lie in an object under "list".
  Reader reader({}, {"[]", R"({"list":[]})"});
  Player& player = reader.player;
  player.Touch("GameMainWindow/item_News");
  for (const char* const tag : {"tag2", "tag1", "tag0"}) {
    player.Touch(tag);
    EXPECT_TRUE(player.WaitFor([&] { return reader.FindTryAgain() != nullptr; }, 12)) << tag;
    EXPECT_FALSE(reader.HasCards());
  }
}

// A collection is closed before the server has answered. The late answer must have no effect, and opening the
// collection again must work.
TEST(Collections, CanBeClosedBeforeTheServerAnswers)
{
  Reader reader;
  Player& player = reader.player;
  reader.StartAnew({.delay = 3});
  for (const auto& [id, show] : windows) {
    SCOPED_TRACE(id);
    (*show)({.id = id});
    // The window closes after 1 second, and the answer takes 3. The wait of 5 after closing
    // therefore lasts beyond the answer, which must not bring the window back.
    player.Wait(1);
    player.GoBack();
    player.Wait(5);
    EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
    EXPECT_FALSE(reader.GetCollection());
    (*show)({.id = id});
    reader.WaitForCollection();
    // On the second opening the content must arrive and replace the loading panel.
    EXPECT_TRUE(player.WaitFor(
        [&] { return !reader.GetCollection()->GetObject().Find("loadingPanel")->IsActive(); }, 12));
    player.GoBack();
    player.Wait(1);
  }
}
