/*
 * Follows a request for a video from Ask to its end, for the different ways the phone can answer.
 * Buyer counts the rewards in "given" and collects the final answers in "ends"; the two are
 * separate because a reward can still be due when nobody waits for the answer. The table covers
 * single requests, and the tests after it cover overlapping, late and nested ones.
 */
#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "app/TokenOrVideo.h"
#include "engine/HttpClient.h"
#include "sdk/LocalPhone.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;
using TokenOrVideo::Paid;

namespace {

// Asks for a video, and counts what comes of it.
struct Buyer : RewardRun {
  Buyer()
  {
    HttpClient::SetOffline(false);
    Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView();
  }
  void Ask(const Tracked* owner)
  {
    TokenOrVideo::Ask(owner, {.label = "test",
                              .takesTokens = false,
                              .give =
                                  [this](Paid) {
                                    ++given;
                                    return true;
                                  },
                              .onEnd = [this](Paid paid) { ends.push_back(paid); }});
  }

  Tracked window;
  int given = 0;
  std::vector<Paid> ends;
};

// One way a video can go: the phone gives "answer" after "seconds", then "meanwhile" interferes,
// and "end" is the one result expected. Rows without a "meanwhile" get a function that does
// nothing.
struct Case {
  const char* name;
  PhoneAnswer answer;
  float seconds;
  Paid end;
  void (*meanwhile)(Buyer& buyer) = [](Buyer&) {};
};

// The failures at 24.9 and 26 seconds lie on either side of the point from which a broken-off
// video still pays.
const Case cases[] = {
    {"seen", PhoneAnswer::Finished, 3, Paid::Video},
    {"broken off before 25 seconds", PhoneAnswer::Failed, 24.9f, Paid::Nothing},
    {"broken off after 26 seconds", PhoneAnswer::Failed, 26, Paid::Video},
    {"closed by the player", PhoneAnswer::Cancelled, 3, Paid::Nothing},
    {"not shown, and the film in its place is gone", PhoneAnswer::Unshown, 0, Paid::Nothing,
     [](Buyer&) { UIManager::Instance()->DestroyWindow("Panel_PlayVideoView"); }},
    {"the phone is silent", PhoneAnswer::Never, 0, Paid::Nothing},
    {"told twice", PhoneAnswer::Finished, 3, Paid::Video,
     [](Buyer&) {
       LocalPhone::Current()->Send("onVideoComplete");
       LocalPhone::Current()->Send("onVideoFailed");
     }},
};

}  // namespace

TEST(Request, EndsOnce)
{
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    Buyer buyer;
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", each.answer, each.seconds);
    buyer.Ask(&buyer.window);
    buyer.Wait(each.seconds + 0.2f);
    each.meanwhile(buyer);
    buyer.Wait(5);
    EXPECT_EQ(buyer.ends, std::vector{each.end});
    // The bool compares as 0 or 1, so this also fails if the reward is given twice.
    EXPECT_EQ(buyer.given, each.end == Paid::Video);

    // A second request must succeed after each outcome, which shows that the first one no longer
    // blocks others.
    LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 1);
    buyer.Ask(&buyer.window);
    buyer.Wait(2);
    EXPECT_EQ(buyer.ends.back(), Paid::Video) << "the next one";
  }
}

TEST(Request, AnotherOneMeanwhileGetsNothing)
{
  Buyer buyer;
  buyer.Ask(&buyer.window);
  buyer.Ask(&buyer.window);
  // Checked before time passes: the second request is refused at once, while the first goes on and
  // pays later.
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
  buyer.Wait(4);
  EXPECT_EQ(buyer.ends, (std::vector{Paid::Nothing, Paid::Video}));
  EXPECT_EQ(buyer.given, 1);
}

TEST(Request, PaysThoughTheWindowHasGone)
{
  Buyer buyer;
  {
    // Destroyed at the end of the block, before the video is over. The reward is still given, but
    // the answer meant for this owner is dropped.
    const Tracked window;
    buyer.Ask(&window);
  }
  buyer.Wait(4);
  EXPECT_EQ(buyer.given, 1);
  EXPECT_TRUE(buyer.ends.empty());
}

TEST(Request, PaysForAVideoThatWasGivenUp)
{
  Buyer buyer;
  LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Never);
  buyer.Ask(&buyer.window);
  buyer.Wait(4);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
  // The request has already ended with Nothing, but the late message still earns the reward. The
  // repeated message must not give it again, and neither adds another answer.
  LocalPhone::Current()->Send("onVideoComplete");
  LocalPhone::Current()->Send("onVideoComplete");
  buyer.Wait(1);
  EXPECT_EQ(buyer.given, 1);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Nothing});
}

TEST(Request, CanComeFromTheAnswerOfAnother)
{
  Buyer buyer;
  // The inner request starts inside the outer one's callback, so the outer one must be over by
  // then; otherwise the inner one would be refused with Nothing. Only the inner answer goes into
  // "ends".
  TokenOrVideo::Ask(&buyer.window, {.label = "first", .takesTokens = false, .onEnd = [&](Paid) {
                                      buyer.Ask(&buyer.window);
                                    }});
  buyer.Wait(8);
  EXPECT_EQ(buyer.ends, std::vector{Paid::Video});
}
