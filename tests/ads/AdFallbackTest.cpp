#include "ads/InnerVideoDataProxy.h"
#include "engine/files/Settings.h"
#include "engine/widgets/Text.h"
#include "phone/LocalPhone.h"
#include "tests/ads/Buyer.h"
#include "tests/analytics/Reports.h"

using namespace vessa;
using TokenOrVideo::Paid;

namespace {

// A player whose phone has only the given kinds of ads.
struct Shopper : Buyer {
  explicit Shopper(const char* ads)
  {
    HaveAds(ads);
    Wait(4);  // the game checks every three seconds which ads the phone has
    reports.Take();
  }
  static void HaveAds(const char* ads) { Settings::Set("ads", ads); }
  static void HaveNoFilms()
  {
    while (InnerVideoDataProxy::Get()->Take()) {
    }
  }
  std::string ReadNotice() { return app.Find("Panel_NoAdTipView/noticeTxt")->Get<Text>()->GetText(); }
  bool WaitForNotice(const std::string& notice)
  {
    return app.StepUntil([&] { return ReadNotice() == notice; }, 10);
  }
  // Returns what happened to ads and to the questions before them, such as "show reward, show_success
  // reward".
  std::string TakeSteps()
  {
    std::string steps;
    const std::string log = reports.Take();
    for (std::size_t begin = 0, end; begin < log.size(); begin = end + 1) {
      end = log.find('\n', begin);
      const std::string line = log.substr(begin, end - begin);
      const bool isAd = line.starts_with("ad_show_rate");
      if (isAd || line.starts_with("v_purchase_guide"))
        steps += (steps.empty() ? "" : ", ") + Read(line, "e_action") + " " +
                 Read(line, isAd ? "e_object" : "e_type");
    }
    return steps;
  }

  Reports reports;

private:
  static std::string Read(const std::string& line, const std::string& key)
  {
    const std::size_t value = line.find("\"" + key + "\":\"") + key.size() + 4;
    return line.substr(value, line.find('"', value) - value);
  }
};

}  // namespace

// The phone's ads change while the player waits, and once more just before the player touches the button. The
// player must see the ad that is available at the touch.
TEST(AdFallback, PlaysWhicheverAdIsReadyAtTheTouch)
{
  Shopper shopper("");
  shopper.HaveNoFilms();
  shopper.Ask(&shopper.window);
  shopper.Wait(1);
  EXPECT_EQ(shopper.ReadNotice(), "There is no video right now. Please try again a little later.");
  shopper.app.Tap("Panel_NoAdTipView/videoBtn");
  shopper.HaveAds("interstitial");
  for (const char* const seconds : {"5", "4", "3", "2", "1"})
    EXPECT_TRUE(shopper.WaitForNotice("Ready in " + std::string(seconds) + " s"));
  shopper.HaveAds("");
  EXPECT_TRUE(shopper.WaitForNotice("There is no video right now. Please try again a little later."));
  shopper.HaveAds("video");
  EXPECT_TRUE(shopper.WaitForNotice("Ready in 5 s"));
  EXPECT_TRUE(shopper.WaitForNotice("The video is ready."));
  shopper.HaveAds("interstitial");
  EXPECT_TRUE(shopper.app.Tap("Panel_NoAdTipView/videoBtn"));
  shopper.Wait(5);
  EXPECT_EQ(shopper.ends, std::vector{Paid::Video});
  EXPECT_EQ(shopper.TakeSteps(),
            "show no_ads_guide, click_watch_video no_ads_guide, try_to_show inter, show inter, "
            "show_success inter");
}

// The touch takes the last video away. The closing dialog must not say that there is none.
TEST(AdFallback, OffersTheLastVideoUntilItPlays)
{
  Shopper shopper("");
  shopper.HaveNoFilms();
  InnerVideoDataProxy::Get()->PutBack("sowfield");
  shopper.Ask(&shopper.window);
  ASSERT_TRUE(shopper.WaitForNotice("The video is ready."));
  shopper.app.Tap("Panel_NoAdTipView/videoBtn");
  EXPECT_TRUE(shopper.app.Find("Panel_NoAdTipView")->IsActiveInTree());
  EXPECT_FALSE(InnerVideoDataProxy::Get()->HasWaitVideo());
  EXPECT_EQ(shopper.ReadNotice(), "The video is ready.");
}

TEST(LockedPictures, OfferTheLastVideoUntilItPlays)
{
  Shopper shopper("video");
  shopper.Ask(&shopper.window, StatisticsHelper::Scenes_ShowAd::unlock_pic);
  shopper.Wait(1);
  shopper.app.Tap("Panel_WatchAdUnlockPicTip_New/btn_video");
  shopper.HaveAds("");
  EXPECT_TRUE(shopper.app.StepUntil([&] { return shopper.ends.size() == 1; }));
  SceneObject* const title = shopper.app.Find("Panel_WatchAdUnlockPicTip_New/titleTxt");
  EXPECT_TRUE(title->IsActiveInTree());  // the dialog is still fading out when the game continues
  EXPECT_EQ(title->Get<Text>()->GetText(), "Watch a video, and this picture is yours");
}

TEST(AdFallback, PlaysAnOwnVideoIfTheAdCannotBeShown)
{
  Shopper shopper("video=unshown");
  shopper.Ask(&shopper.window);
  shopper.Wait(9);
  EXPECT_TRUE(shopper.ends.empty());
  EXPECT_TRUE(shopper.app.Tap("Panel_PlayVideoView/closeBtn"));
  shopper.Wait(1);
  EXPECT_EQ(shopper.ends, std::vector{Paid::Video});
  EXPECT_EQ(shopper.TakeSteps(),
            "try_to_show reward, show reward, show_failed reward, try_to_show inner_video, show inner_video, "
            "close inner_video, show_success inner_video");
}

// The game explains locked pictures only once, at the first one, even if there is no video.
TEST(LockedPictures, AreExplainedOnlyOnce)
{
  using enum StatisticsHelper::Scenes_ShowAd;
  for (const bool hasVideo : {true, false}) {
    SCOPED_TRACE(hasVideo);
    Shopper shopper(hasVideo ? "video" : "");
    shopper.Ask(&shopper.window, unlock_pic);
    shopper.Wait(1);
    EXPECT_TRUE(
        shopper.app.Tap(hasVideo ? "Panel_WatchAdUnlockPicTip_New/btn_close" : "Panel_NoAdTipView/closeBtn"));
    shopper.Wait(1);
    EXPECT_EQ(shopper.ends, std::vector{Paid::Nothing});
    shopper.HaveAds("video");
    shopper.Ask(&shopper.window, unlock_pic);
    shopper.Wait(4);
    EXPECT_EQ(shopper.ends.back(), Paid::Video);
    EXPECT_EQ(shopper.TakeSteps(), std::string(hasVideo ? "show first_guide, close first_guide"
                                                        : "show no_ads_guide, close no_ads_guide") +
                                       ", try_to_show reward, show reward, show_success reward");
  }
}
