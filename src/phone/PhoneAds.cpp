#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "framework/tools/ParseHelper.h"
#include "phone/BannerPlaceholder.h"
#include "phone/PhoneMethods.h"
#include "sdk/SDKManager.h"

// Simulates ads. The setting "ads" lists the available kinds and how they end, such as "video=failed,
// interstitial, banner".
namespace vessa {

using Arguments = NativeArguments;

static PhoneAnswer ReadPhoneAnswer(std::string_view name)
{
  static const std::map<std::string_view, PhoneAnswer> answers = {{"", PhoneAnswer::Finished},
                                                                  {"failed", PhoneAnswer::Failed},
                                                                  {"cancelled", PhoneAnswer::Cancelled},
                                                                  {"never", PhoneAnswer::Never},
                                                                  {"unshown", PhoneAnswer::Unshown}};
  const auto answer = answers.find(name);
  if (answer != answers.end())
    return answer->second;
  Log::Warning("The setting 'ads' has an unknown result: " + std::string(name));
  return PhoneAnswer::Finished;
}

// Returns how ads of this kind end, or nothing if there are none.
static std::optional<PhoneAnswer> FindAd(std::string_view kind)
{
  const std::string ads = Settings::Get("ads");
  for (const std::string_view entry : ParseHelper::Split(ads, ',')) {
    const auto words = ParseHelper::Split(entry, '=');
    if (ParseHelper::Trim(words[0]) == kind)
      return ReadPhoneAnswer(words.size() > 1 ? ParseHelper::Trim(words[1]) : "");
  }
  return {};
}

// Made-up data for reports about ads of one kind.
struct AdFacts {
  const char* format;
  const char* failedType;
  int type;
  double revenue;
};
static const std::map<std::string, AdFacts> facts = {{"video", {"REWARDED", "AD_REWARD_VIDEO", 0, 0.012}},
                                                     {"interstitial", {"INTER", "AD_INTERSTITIAL", 1, 0.008}},
                                                     {"banner", {"BANNER", "AD_BANNER", 3, 0.0004}}};

static void ReportRevenue(const std::string& kind)
{
  const AdFacts& ad = facts.at(kind);
  SDKManager::SendNativeMessage("OnADRevenueMsg",
                                ToJson(JsonValue(JsonValue::Object{{"adunit_format", ad.format},
                                                                   {"currency", "USD"},
                                                                   {"publisher_revenue", ad.revenue},
                                                                   {"netWorkName", "Local"},
                                                                   {"adType", ad.type},
                                                                   {"adunit_id", "local-" + kind}})));
}

static void ReportFailure(const std::string& kind)
{
  SDKManager::SendNativeMessage(
      "OnAdPlayFailedInfo", ToJson(JsonValue(JsonValue::Object{{"adType", facts.at(kind).failedType},
                                                               {"adId", "local-" + kind},
                                                               {"errorCode", 1},
                                                               {"errorMessage", "The setting says so"}})));
}

// Adds the methods for ads to the local phone.
class PhoneAds : public Tracked {
public:
  explicit PhoneAds(LocalPhone& phone);

private:
  void ShowAd(const std::string& method, const std::string& kind,
              const std::map<PhoneAnswer, const char*>& messages);
  void ShowBanner(bool isShown);

  LocalPhone& m_phone;
  BannerPlaceholder m_banner;
  bool m_reportsFailures = false;
};

void PhoneAds::ShowAd(const std::string& method, const std::string& kind,
                      const std::map<PhoneAnswer, const char*>& messages)
{
  constexpr float usualLength = 3;
  const LocalPhone::Plan usual{FindAd(kind).value_or(PhoneAnswer::Finished), usualLength};
  m_phone.ShowScreen(method, "PhoneVideo", usual, [this, kind, messages](PhoneAnswer answer) {
    if (answer != PhoneAnswer::Unshown)
      ReportRevenue(kind);
    else if (m_reportsFailures)
      ReportFailure(kind);
    SDKManager::SendNativeMessage(messages.at(answer), "");
  });
}

void PhoneAds::ShowBanner(bool isShown)
{
  if (!isShown)
    return m_banner.Hide();
  const bool isNew = FindAd("banner") && m_banner.Show();
  if (isNew)
    ReportRevenue("banner");
}

PhoneAds::PhoneAds(LocalPhone& phone) : m_phone(phone)
{
  for (const auto& [kind, isReady, slots] :
       {std::tuple("video", "IsRewardVideoSuc(t)", "GetRewardVideoReadyInfo()"),
        std::tuple("interstitial", "IsInterstitialADSuc(t)", "GetInterstitialReadyInfo()")}) {
    m_phone.Add(isReady, [kind = kind](const Arguments&) { return FindAd(kind).has_value(); });
    m_phone.Add(slots, [kind = kind](const Arguments&) { return std::string(FindAd(kind) ? "1" : "0"); });
  }
  for (const char* const isNotReady : {"IsOpenAdSuc()", "ShowOpenAd()"})
    m_phone.Add(isNotReady, [](const Arguments&) { return false; });
  m_phone.Add("GetOpenAdReadyInfo()", [](const Arguments&) { return std::string(); });
  for (const char* const noted :
       {"StartAdLogic()", "SetAutoLoadAd(b)", "LoadAdByType(i)", "SetAdLocalConfig(bttt)",
        "ShowNativeADBannar(t)", "HiddenNativeADBannar()", "TriggerDebug(t)"})
    m_phone.Add(noted, [](const Arguments&) {});
  m_phone.Add("OpenSendAdFailInfoEvent()", [this](const Arguments&) { m_reportsFailures = true; });
  m_phone.Add("CloseSendAdFailInfoEvent()", [this](const Arguments&) { m_reportsFailures = false; });

  m_phone.Add("IsBannerSuc()", [](const Arguments&) { return FindAd("banner").has_value(); });
  m_phone.Add("GetAdaptiveBannerHeight()",
              [](const Arguments&) { return FindAd("banner") ? BannerPlaceholder::GetHeight() : -1; });
  m_phone.Add("ShowBottomADBannar(t)", [this](const Arguments&) { ShowBanner(true); });
  for (const char* const hide : {"HiddenBottomADBannar()", "HiddenAllAds()"})
    m_phone.Add(hide, [this](const Arguments&) { ShowBanner(false); });

  using enum PhoneAnswer;
  m_phone.Add("ShowRewardVideo(t)", [this](const Arguments&) {
    ShowAd("ShowRewardVideo", "video",
           {{Finished, "onVideoComplete"},
            {Failed, "onVideoFailed"},
            {Cancelled, "onVideoFailed"},
            {Unshown, "DisplayAdFailed"}});
  });
  m_phone.Add("ShowInterstitialAD(tii)", [this](const Arguments&) {
    ShowAd("ShowInterstitialAD", "interstitial",
           {{Finished, "onInterstitialComplete"},
            {Failed, "DisplayAdFailed"},
            {Cancelled, "onInterstitialComplete"},
            {Unshown, "DisplayAdFailed"}});
  });
}

void AddPhoneAds(LocalPhone& phone)
{
  phone.Keep(std::make_shared<PhoneAds>(phone));
}

}  // namespace vessa
