#include "achievements/Achievements.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/kit/LastingFolder.h"
#include "sample/SampleContent.h"
#include "season/SeasonNutrients.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/FlipPlayer.h"
#include "tests/activities/TestEvent.h"
#include "tests/data/RewardDays.h"
#include "tests/season/GardenPlayer.h"

using namespace vessa;

namespace {

void StartAtNoon()
{
  Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
}

// The player turns a card, and the event ends. The card's picture must still be available after a restart.
void PlayTurnedCard()
{
  const LastingFolder folder;
  FlipPlayer player({.dataFolder = folder.path}, &StartAtNoon);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  FlipCardActivityData& cards = player.Cards();
  const std::string turned = cards.containPicNameArray[3].picName;
  ASSERT_TRUE(player.Proxy().TurnCard(cards.id, turned));
  cards.EndDt = noon;
  player.Proxy().TotalCheck();
  EXPECT_FALSE(player.Proxy().GetRunningActivity());
  player.Restart();
  ASSERT_TRUE(player.GoHome());
  const auto isListed = [&] {
    return std::ranges::count(DataHelper::GetFacebookPicList(), turned, &IPicData::GetPicNameID) == 1;
  };
  EXPECT_TRUE(player.WaitFor(isListed)) << "among the prizes";
  UIBridge::onPictureItemClick.Raise({.picName = turned,
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          PicViewType::Gallery, DataHelper::PicTypeInUI::bonus)});
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
}

// Restores two lost paintings, one of which has a damaged file. The other one must be back, and the window
// must mention the damaged one.
void PlayLostPaintings()
{
  FlipPlayer player({}, &StartAtNoon);
  ASSERT_TRUE(player.GoHome());
  PictureSaveData painting{.picNameID = "cottage", .timestamp = "1000"};
  painting.record.steps = {{0, 0, 0}, {1, 0, 0}};
  FileHelper::SavePicData(painting);
  Files::Save(PathDefine::GetPicSaveDataPath("fish"), "damaged");
  Files::WaitForAll();
  UIManager::Instance()->ShowWindow("Panel_DataRecovery");
  player.Wait(1);
  player.Touch("Panel_DataRecovery/btn2_confirm");
  ASSERT_TRUE(player.WaitFor(
      [&] { return player.App().Find("Panel_DataRecovery/btn1_root")->IsActiveInTree(); }, 100));
  EXPECT_TRUE(DataHelper::IsPictureHasPainted("cottage"));
  const std::string told = player.App().Find("Panel_DataRecovery/lb_content")->Get<Text>()->GetText();
  EXPECT_TRUE(told.starts_with("1 painting couldn't be opened.")) << told;
}

// The achievement of each gallery category must count all finished pictures that the gallery lists in this
// category, even if the player found them in collections.
void PlayBadgesOfClasses()
{
  const SampleContent content = SampleContent::Load(&SampleContent::ReadShipped).value();
  FlipPlayer player({}, &StartAtNoon);
  ASSERT_TRUE(player.WaitFor([] { return !NetDataHelper::GetAllFeatureConfigs().empty(); }));
  std::map<std::string, int> finished;
  int stories = 0;
  for (const NetFeatureConfig* const collection : NetDataHelper::GetAllFeatureConfigs()) {
    for (const std::string& name : collection->picList) {
      const SamplePicture& picture = *content.FindPicture(name);
      finished[picture.className] += picture.isListed;
      stories += !picture.isListed;
      RewardDays::Finish(name);
    }
  }
  EXPECT_GT(finished["Food"], 4);
  EXPECT_GT(stories, 0);
  for (const auto& [name, count] : finished) {
    const PictureClass* const tab = NetDataHelper::GetPicClassByName(name);
    const AchievementInfo* const badge =
        DataHelper::GetAchievementInfo(AchievementRewardType::FinishGalleryPicture, tab->id);
    EXPECT_EQ(badge ? badge->totalFinishCount : count, count) << name;
  }
}

// Another device with a fast clock has already played the next event. Later this device's clock is ahead. The
// progress in the current event must be kept.
void PlayTwoClocks()
{
  const LastingFolder folder;
  const DateTime end = noon.AddHours(1);
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .id = 1, .start = noon.AddDays(-1), .end = end}});
  DateTime now = noon;
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
    site.Connect();
    AddHenEvent();
  });
  const auto find = [] { return ActivityKinds::Find<HenEvent>(); };
  ASSERT_TRUE(player.WaitFor(find));
  find()->AddCorn(6);
  JsonValue account;
  ASSERT_TRUE(FromJson(R"({"henSaveData": {"activity_id": 2, "corn": 40}})", account));
  CommonActivityDataProxy::Get()->MergeData(account);
  EXPECT_EQ(find()->save.corn, 7);
  player.Restart();
  ASSERT_TRUE(player.WaitFor(find));
  EXPECT_EQ(find()->save.corn, 7);
  now = end;
  site.server->ClearFaults();
  site.Name({{.type = "egg", .id = 2, .start = end, .end = end.AddDays(1)}});
  player.Restart();
  ASSERT_TRUE(player.WaitFor(find));
  EXPECT_EQ(find()->save.corn, 40);
  ASSERT_TRUE(FromJson(R"({"henSaveData": {"activity_id": 1, "corn": 99}})", account));
  CommonActivityDataProxy::Get()->MergeData(account);
  EXPECT_EQ(find()->save.corn, 40);
  for (const bool isAhead : {true, false}) {
    now = isAhead ? end.AddDays(1) : end;
    site.server->ClearFaults();
    site.Name({{.type = "egg", .id = isAhead ? 3 : 2, .start = now, .end = now.AddDays(1)}});
    player.Restart();
    ASSERT_TRUE(player.WaitFor(find));
    EXPECT_EQ(find()->save.corn, isAhead ? 1 : 40);
    find()->Store();
  }
}

// Touches a completed task in the window's list and checks the message that appears. It must mention
// "tomorrow" if the event is still open then (isThere), otherwise it must say that this is the last day.
void ExpectTomorrow(const std::string& window, bool isThere)
{
  const auto rows = Application::Current()->Find(window)->GetAllBelow<TokenTaskRow>();
  ASSERT_FALSE(rows.empty());
  rows[0]->GetObject().Find("done")->Get<Button>()->onClick.Raise();
  const std::string told = Application::Current()->Find("Panel_CommonTipView/tip")->Get<Text>()->GetText();
  EXPECT_EQ(told.find("tomorrow") != std::string::npos, isThere) << told;
  EXPECT_EQ(told.find("last day") != std::string::npos, !isThere) << told;
}

// On the last day of an event, no message may ask the player to come back tomorrow.
void PlayLastDays()
{
  using enum CommonActivityType;
  FlipPlayer player({}, &StartAtNoon);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  const DateTime midnight = noon.Date().AddDays(1);
  for (const bool isLast : {false, true}) {
    const DateTime end = isLast ? midnight : midnight.AddHours(1);
    player.Cards().EndDt = end;
    ASSERT_NO_FATAL_FAILURE(player.Open());
    player.Touch(std::string(player.window) + "/TaskTagItem");
    ExpectTomorrow(player.window, !isLast);
    ASSERT_TRUE(player.GoHome());
    for (const auto& [type, more] : {std::pair(dig, "addProp_btn"),
                                     {season_dig, "addProp_btn"},
                                     {season_roll, "addProp_btn"},
                                     {egg, "btn_task"},
                                     {season_flip, "TaskTagItem"}}) {
      const std::string kind = ZephTools::GetEnumName(type), window = ActivityKinds::GetKind(type)->window;
      SCOPED_TRACE(kind);
      EXPECT_EQ(DebugOptions::Do("Activity " + kind), "");
      ASSERT_TRUE(player.WaitFor([&] { return ActivityKinds::Find(type) != nullptr; }, 100));
      ActivityKinds::Find(type)->endDt = end;
      ActivityKinds::Open(type);
      ASSERT_TRUE(player.WaitForWindow(window));
      player.Wait(1);
      player.App().Find(window)->Find(more)->Get<Button>()->onClick.Raise();
      player.Wait(1);
      ExpectTomorrow(type == season_flip ? window : "Panel_GetTokens", !isLast);
      ASSERT_TRUE(player.GoHome());
    }
  }
}

// Players can earn water for the garden until noon on 30 June 2026, the last day.
void PlayLastDayOfGarden()
{
  GardenPlayer player({}, [] { Clock::SetDeviceTime(DateTime(2026, 6, 29, 9).ToUnixSeconds(), 0); });
  for (const bool isLast : {false, true}) {
    SeasonNutrients::ShowView(nullptr);
    ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
    ExpectTomorrow("Panel_GetTokens", !isLast);
    UIManager::Instance()->DestroyWindow<Panel_GetTokens>();
    TimeManager::Instance()->AddDateCount(1);
  }
}

// A text of the game, and a function that checks whether the text is true.
struct Promise {
  const char* words;
  void (*play)();
};
constexpr Promise promises[] = {
    {"Turn over a card, and you can paint its picture", &PlayTurnedCard},
    {"1 painting is back", &PlayLostPaintings},
    {"Finish 5 pictures in “Food”", &PlayBadgesOfClasses},
    {"Sign in, and everything you finish is kept in your account, too", &PlayTwoClocks},
    {"Please come back tomorrow", &PlayLastDays},
    {"Done for today. Come back tomorrow.", &PlayLastDayOfGarden},
};

}  // namespace

TEST(GameTexts, PromiseOnlyWhatTheGameDoes)
{
  for (const Promise& promise : promises) {
    SCOPED_TRACE(promise.words);
    promise.play();
  }
}
