/*
 * Checks how a request is paid, by token or by video, and that it ends once whatever the phone,
 * the player or a closing window does. The table runs a Buyer through single requests with
 * different ads available, and after each one also checks that pop-ups can open and that a new
 * request works. Separate tests cover being offline, overlapping, late and nested requests, and
 * owners that vanish. The last two turn to tokens, which the requests made through Buyer switch
 * off with takesTokens.
 */
#include "data/GamePrefs.h"
#include "engine/files/Settings.h"
#include "engine/widgets/Text.h"
#include "framework/events/NetLoad.h"
#include "phone/LocalPhone.h"
#include "tests/ads/Buyer.h"

using namespace vessa;
using TokenOrVideo::Paid;

namespace {

// A request for a video ad: the ads available, the phone's answer after some seconds, and the expected
// payment.
struct Case {
  const char* name;
  const char* ads;
  PhoneAnswer answer;
  float seconds;
  Paid end;
  void (*meanwhile)(Buyer& buyer) = [](Buyer&) {};
};

// Where the phone shows no video, the request goes on in a window of the game: Panel_PlayVideoView
// if the phone fails to show one, Panel_NoAdTipView if videos aren't among the available ads.
// Those rows use "meanwhile" to act as the player or to remove the window.
const Case cases[] = {
    {"seen", "video", PhoneAnswer::Finished, 3, Paid::Video},
    {"broken off before 25 seconds", "video", PhoneAnswer::Failed, 24.9f, Paid::Nothing},
    {"broken off after 26 seconds", "video", PhoneAnswer::Failed, 26, Paid::Video},
    {"closed by the player", "video", PhoneAnswer::Cancelled, 3, Paid::Nothing},
    {"the phone is silent", "video", PhoneAnswer::Never, 0, Paid::Nothing},
    {"told twice", "video", PhoneAnswer::Finished, 3, Paid::Video,
     [](Buyer&) {
       LocalPhone::Current()->Send("onVideoComplete");
       LocalPhone::Current()->Send("onVideoFailed");
     }},
    {"not shown, but one of our own films", "video", PhoneAnswer::Unshown, 0, Paid::Video,
     [](Buyer& buyer) {
       // Gives the film time to reach its end, as closing it pays only after that.
       buyer.Wait(8);
       EXPECT_TRUE(buyer.app.Tap("Panel_PlayVideoView/closeBtn"));
     }},
    {"not shown, and the film's window goes", "video", PhoneAnswer::Unshown, 0, Paid::Nothing,
     [](Buyer& buyer) {
       // By now the film is running. Destroying its window skips the close button, and the request
       // must still end, with Nothing.
       buyer.Wait(2);
       UIManager::Instance()->DestroyWindow("Panel_PlayVideoView");
     }},
    {"no video, and the player doesn't wait", "", PhoneAnswer::Finished, 1, Paid::Nothing,
     [](Buyer& buyer) { EXPECT_TRUE(buyer.app.Tap("Panel_NoAdTipView/closeBtn")); }},
    {"no video, and the offer goes by itself", "", PhoneAnswer::Finished, 1, Paid::Nothing,
     [](Buyer&) { UIManager::Instance()->DestroyWindow("Panel_NoAdTipView"); }},
    {"something else in its place", "interstitial", PhoneAnswer::Finished, 1, Paid::Video,
     [](Buyer& buyer) {
       // The offer has a button of its own, which must lead to payment although no video is
       // available. The wait comes before the tap.
       buyer.Wait(6);
       EXPECT_TRUE(buyer.app.Tap("Panel_NoAdTipView/videoBtn"));
     }},
};

}  // namespace

TEST(TokenOrVideo, ReportsEachOutcomeExactlyOnce)
{
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    Buyer buyer;
    // Set after the Buyer is created and before Ask, so the request finds just the ads of this
    // row.
    Settings::Set("ads", each.ads);
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", each.answer, each.seconds);
    buyer.Ask(&buyer.window);
    buyer.Wait(each.seconds + 0.2f);
    each.meanwhile(buyer);
    buyer.Wait(5);
    EXPECT_EQ(buyer.ends, std::vector{each.end});
    // The bool compares as 0 or 1, so a reward given twice fails here as well.
    EXPECT_EQ(buyer.given, each.end == Paid::Video);
    EXPECT_TRUE(buyer.LetsPopUpsCome());

    // Restores a normal video after rows that had none, so the next request depends only on the
    // previous one having ended cleanly.
    Settings::Set("ads", "video");
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 1);
    buyer.Ask(&buyer.window);
    buyer.Wait(2);
    EXPECT_EQ(buyer.ends.back(), Paid::Video) << "the next one";
  }
}

TEST(TokenOrVideo, FailsImmediatelyWhenOffline)
{
  Buyer buyer;
  // Must follow the creation of the Buyer, whose constructor turns offline mode off.
  HttpClient::SetOffline(true);
  buyer.Ask(&buyer.window);
  // Checked without waiting, since the answer has to arrive within Ask itself.
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
  buyer.Wait(1);
  // The message box stays until it is confirmed; pop-ups are checked only after that.
  EXPECT_TRUE(buyer.app.Tap("Panel_MessageBox/btn1_ok"));
  buyer.Wait(1);
  EXPECT_TRUE(buyer.LetsPopUpsCome());
}

TEST(TokenOrVideo, RejectsASecondRequestAtTheSameTime)
{
  Buyer buyer;
  buyer.Ask(&buyer.window);
  buyer.Ask(&buyer.window);
  // The refusal comes at once and leaves the running request alone, which pays four seconds later.
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
  buyer.Wait(4);
  EXPECT_EQ(buyer.ends, (std::vector{Paid::Nothing, Paid::Video}));
  EXPECT_EQ(buyer.given, 1);
}

TEST(TokenOrVideo, GivesTheRewardEvenIfTheWindowIsClosed)
{
  Buyer buyer;
  {
    // The owner goes at the end of the block while the video is still running. What was earned is
    // given all the same, but onEnd is not called for an owner that no longer exists.
    const Tracked window;
    buyer.Ask(&window);
  }
  buyer.Wait(4);
  EXPECT_EQ(buyer.given, 1);
  EXPECT_TRUE(buyer.ends.empty());
}

TEST(TokenOrVideo, GivesTheRewardIfTheVideoEndsAfterTheTimeout)
{
  Buyer buyer;
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Never);
  buyer.Ask(&buyer.window);
  buyer.Wait(4);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
  // Arrives after the request was given up with Nothing. The first message still earns the reward,
  // the second must not earn another, and "ends" stays as it was.
  LocalPhone::Current()->Send("onVideoComplete");
  LocalPhone::Current()->Send("onVideoComplete");
  buyer.Wait(1);
  EXPECT_EQ(buyer.given, 1);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
}

TEST(TokenOrVideo, AllowsANewRequestFromTheCallback)
{
  Buyer buyer;
  // The callback asks again while the first answer is being delivered. That works only if the
  // first request has been cleared before onEnd is called; otherwise "ends" would hold Nothing.
  TokenOrVideo::Ask(&buyer.window, {.label = "first",
                                    .scene = StatisticsHelper::Scenes_ShowAd::click_hint,
                                    .takesTokens = false,
                                    .onEnd = [&](Paid) { buyer.Ask(&buyer.window); }});
  buyer.Wait(8);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Video});
}

// Unless the server has switched on the question whether to use a token, a token is used at once, and an
// animation shows it.
TEST(TokenOrVideo, ShowsWhenATokenIsUsedWithoutAsking)
{
  RewardRun run;
  // Needs at least one token in stock at the start, or the request could not be paid with one.
  const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
  Paid paid{};
  const Tracked window;
  TokenOrVideo::Ask(&window, {.label = "test", .onEnd = [&](Paid how) { paid = how; }});
  // No time has passed since Ask, so the token is taken and the answer given within the call.
  EXPECT_EQ(paid, Paid::Token);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens - 1);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_UseVideoTokenTip"));
  // The window shows the number from before the payment, although the stock is already one lower.
  EXPECT_EQ(run.app.Find("Panel_UseVideoTokenTip/lb_iconNum")->Get<Text>()->GetText(),
            std::to_string(tokens));
  run.Wait(4);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_UseVideoTokenTip"));
}

// If the player's tokens are spent elsewhere while the game asks whether to use one, a video must pay.
TEST(TokenOrVideo, PlaysAVideoIfTheTokenIsSpentWhileAsking)
{
  Buyer buyer;
  // This switch turns on the question whether to use a token. Without it the token would be spent
  // within Ask, leaving no moment in which to lose it.
  GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({.globalConfig = {{"video_token_test", "B"}}});
  GamePrefs::SetBool(GamePrefsKey::HasShownFirstUseVideoTokenTip, true);
  Paid paid{};
  TokenOrVideo::Ask(&buyer.window, {.label = "test",
                                    .scene = StatisticsHelper::Scenes_ShowAd::click_hint,
                                    .onEnd = [&](Paid how) { paid = how; }});
  buyer.Wait(1);
  // Spends the whole stock while the question is open. The stock must therefore be looked at again
  // when the player agrees, not only when the question is asked.
  DataHelper::AddPropCount(-DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                           PropChangedReason::Use);
  EXPECT_TRUE(buyer.app.Tap("Panel_UseVideoTokenTip_New/okBtn"));
  buyer.Wait(5);
  // The player agreed to a token, but the answer must name what really paid.
  EXPECT_EQ(paid, Paid::Video);
}
