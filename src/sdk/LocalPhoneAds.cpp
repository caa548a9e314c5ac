/*
 * Registers the answers to the ad calls of the local phone. Questions about an ad look its kind up
 * in the setting "ads" each time they are asked, so they follow the setting's current text. The
 * two calls that show an ad put up a screen, and the way it ends is translated into a native
 * message for the game.
 */
#include "engine/Log.h"
#include "engine/Settings.h"
#include "framework/ParseHelper.h"
#include "sdk/LocalPhone.h"
#include "sdk/SDKManager.h"

// Ads that only take time. The setting "ads" names those that are there, and how they end:
// "video=failed, interstitial, banner".
namespace vessa {

using Arguments = NativeArguments;

// Names are compared exactly, so "Failed" with a capital letter is unknown. An unknown name only
// costs a warning: "video=faild" still counts as an ad, and it ends as Finished.
static PhoneAnswer ReadAnswer(std::string_view name)
{
  static const std::map<std::string_view, PhoneAnswer> answers = {{"", PhoneAnswer::Finished},
                                                                  {"failed", PhoneAnswer::Failed},
                                                                  {"cancelled", PhoneAnswer::Cancelled},
                                                                  {"never", PhoneAnswer::Never},
                                                                  {"unshown", PhoneAnswer::Unshown}};
  const auto answer = answers.find(name);
  if (answer != answers.end())
    return answer->second;
  Log::Warning("Ads can't end as the setting says: " + std::string(name));
  return PhoneAnswer::Finished;
}

// Nothing: there is none of this kind.
static std::optional<PhoneAnswer> FindAd(std::string_view kind)
{
  const std::string ads = Settings::Get("ads");
  for (const std::string_view entry : ParseHelper::Split(ads, ',')) {
    // " interstitial" has no '=', so it gives one word, and the ad ends as Finished.
    // "video=failed" gives two. Split() has to return at least one part, because words[0] is read
    // unchecked.
    const auto words = ParseHelper::Split(entry, '=');
    // The first entry of a kind decides; a later one for the same kind is never reached.
    if (ParseHelper::Trim(words[0]) == kind)
      return ReadAnswer(words.size() > 1 ? ParseHelper::Trim(words[1]) : "");
  }
  return {};
}

void LocalPhone::AddAds()
{
  for (const auto& [kind, isReady, slots] :
       {std::tuple("video", "IsRewardVideoSuc(t)", "GetRewardVideoReadyInfo()"),
        std::tuple("interstitial", "IsInterstitialADSuc(t)", "GetInterstitialReadyInfo()")}) {
    // The handler runs after the loop has ended, so it keeps its own copy of the pointer to the
    // kind's name.
    Add(isReady, [kind = kind](const Arguments&) { return FindAd(kind).has_value(); });
    Add(slots, [kind = kind](const Arguments&) { return std::string(FindAd(kind) ? "1" : "0"); });
  }
  // For a banner only its presence in the setting counts, not how it ends.
  Add("IsBannerSuc()", [](const Arguments&) { return FindAd("banner").has_value(); });
  for (const char* const isNotReady : {"IsOpenAdSuc()", "ShowOpenAd()"})
    Add(isNotReady, [](const Arguments&) { return false; });
  Add("GetOpenAdReadyInfo()", [](const Arguments&) { return std::string(); });
  Add("GetAdaptiveBannerHeight()", [](const Arguments&) { return -1; });
  for (const char* const noted :
       {"StartAdLogic()", "SetAutoLoadAd(b)", "LoadAdByType(i)", "SetAdLocalConfig(bttt)",
        "OpenSendAdFailInfoEvent()", "CloseSendAdFailInfoEvent()", "ShowBottomADBannar(t)",
        "HiddenBottomADBannar()", "ShowNativeADBannar(t)", "HiddenNativeADBannar()", "HiddenAllAds()",
        "TriggerDebug(t)"})
    Add(noted, [](const Arguments&) {});

  // The handlers below copy this lambda, because it is a local variable. Each map needs a message
  // for every answer that ShowScreen() can report: at() throws for one that is left out, and both
  // maps leave out Never.
  const auto show = [this](const char* method, const char* kind,
                           std::map<PhoneAnswer, const char*> messages) {
    constexpr float usualLength = 3;
    // A kind that the setting doesn't name can still be shown, and then ends as Finished.
    ShowScreen(method, {FindAd(kind).value_or(PhoneAnswer::Finished), usualLength},
               [messages](PhoneAnswer answer) { SDKManager::SendNativeMessage(messages.at(answer), ""); });
  };
  using enum PhoneAnswer;
  Add("ShowRewardVideo(t)", [show](const Arguments&) {
    // A cancelled video is reported like a failed one.
    show("ShowRewardVideo", "video",
         {{Finished, "onVideoComplete"},
          {Failed, "onVideoFailed"},
          {Cancelled, "onVideoFailed"},
          {Unshown, "DisplayAdFailed"}});
  });
  Add("ShowInterstitialAD(tii)", [show](const Arguments&) {
    // A cancelled interstitial counts as complete, unlike a cancelled video.
    show("ShowInterstitialAD", "interstitial",
         {{Finished, "onInterstitialComplete"},
          {Failed, "DisplayAdFailed"},
          {Cancelled, "onInterstitialComplete"},
          {Unshown, "DisplayAdFailed"}});
  });
}

}  // namespace vessa
