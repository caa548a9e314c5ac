#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Ref.h"
#include "sdk/BannerPlaceholder.h"
#include "sdk/CloudAccount.h"
#include "sdk/NativeSide.h"
#include "sdk/PhoneFilm.h"
#include "sdk/PhonePage.h"
#include "sdk/PhoneReports.h"
#include "sdk/TextStore.h"

namespace vessa {

enum class PhoneAnswer : std::int32_t {
  Finished,
  Failed,
  Cancelled,
  Never,
  Unshown  // of ads: it never covered the game
};

// Stands in for a phone on machines that are none: folders for album and shares, time that passes instead of
// ads, a file instead of analytics services. What it has to say comes in a later frame. Tests choose its
// answers:
//
//   LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Failed, 26);
//   LocalPhone::Current()->SetValue("hasVibrator", true);
class LocalPhone : public NativeSide, public Tracked {
public:
  LocalPhone();
  ~LocalPhone() override;
  static LocalPhone* Current() { return s_current; }  // null before something is asked of the phone

  // Fails for what no phone knows, and for wrong numbers or kinds of arguments.
  Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) override;

  // How a request of this method ends, and after how many seconds.
  void SetAnswer(const std::string& method, PhoneAnswer answer, float seconds = 0);
  // What a question gives instead of the phone's own answer.
  void SetValue(const std::string& method, NativeValue value);
  void Refuse(const std::string& method) { m_refused.insert(method); }  // calls of it fail from now on
  void SetPickedImage(const std::string& path) { m_pickedImage = path; }
  // A message that the phone sends by itself.
  void Send(const std::string& message, const std::string& text = {});

  struct NativeCall {
    std::string method;
    NativeArguments arguments;
  };
  void RecordCalls() { m_isRecording = true; }
  std::vector<NativeCall> TakeCalls();

private:
  struct Plan {
    PhoneAnswer answer = PhoneAnswer::Finished;
    float seconds = 0;
  };
  struct Later {
    double time;
    std::function<void()> action;
  };
  // The methods, by their names with the kinds of their arguments, as "GetString(tt)".
  using Method = std::function<NativeValue(const NativeArguments& arguments)>;
  template <class Function>
  void Add(const std::string& signature, Function function)
  {
    m_methods[signature] = [function](const NativeArguments& arguments) -> NativeValue {
      if constexpr (std::is_void_v<std::invoke_result_t<Function, const NativeArguments&>>) {
        function(arguments);
        return {};
      } else {
        return function(arguments);
      }
    };
  }
  void AddFacts();
  void AddTexts();
  void AddReports();
  void AddRequests();
  void AddAds();  // LocalPhoneAds.cpp
  void ShowAd(const std::string& method, const std::string& kind,
              const std::map<PhoneAnswer, const char*>& messages);
  void ShowBanner(bool isShown);
  void AddMedia();
  bool SetWallPaper(const std::string& base64);
  enum class PhotoError : std::int32_t { Cancelled = 1, TooLarge, Other };
  void AskForPhoto(const NativeArguments& request);
  void GivePhoto(const std::string& path, const NativeArguments& request);
  static void SendPhotoError(PhotoError error);
  void MakeFilm(const NativeArguments& film);
  void OnFilmProgress(int pictures);
  void OnFilmEnd(bool isThere);
  void AddNotifications();
  void AllowNotifications();
  std::string GetNotifications();
  void AddLogin();
  void AddLoginOfIOS();
  void AddDocuments();
  void AddDocumentsOfIOS();
  void AddOthersOfIOS();
  std::string GetUserId();
  std::int64_t GetInstallTime();

  Plan GetPlan(const std::string& method, Plan usual) const;
  using End = std::function<void(PhoneAnswer)>;  // not called for Never
  // What takes its time on the phone, and what covers the game meanwhile.
  void Work(const std::string& method, Plan usual, End onEnd);
  void ShowScreen(const std::string& method, const std::string& page, Plan usual, End onEnd);
  void After(float seconds, std::function<void()> action);
  void EndScreen(PhoneAnswer answer);

  // The player's account; null while nobody has signed in.
  std::shared_ptr<CloudAccount> GetAccount();
  bool SignIn(const std::string& platform);
  void SignOut();
  bool LogOut(int type);
  std::optional<std::pair<std::string, std::string>> GetPlayer();
  void ShowSignIn(const std::string& method, const std::string& platform,
                  std::function<std::string(PhoneAnswer)> describe);
  using MakeDocumentAnswer = std::string (*)(CloudAccount* account, const NativeArguments& arguments,
                                             std::int64_t now);
  void AddDocumentMethod(const std::string& signature, const std::string& message, MakeDocumentAnswer make);
  void LookForNews();

  void Subscribe();
  void OnNothingOpens(const std::string& address);
  void OnDeviceFrame();
  void OnPause(bool paused);
  void OnFocus(bool focused);
  void OnBackKey();
  void OnLowMemory();

  static inline LocalPhone* s_current = nullptr;

  std::unordered_map<std::string, Method> m_methods;
  TextStore m_texts;
  PhoneReports m_reports;

  std::mutex m_mutex;  // of the next three
  std::map<std::string, NativeValue> m_values;
  std::vector<NativeCall> m_calls;
  bool m_isRecording = false;

  std::set<std::string> m_refused;
  std::map<std::string, Plan> m_plans;
  std::vector<Later> m_later;
  End m_onScreenEnd;  // of what covers the game, or is about to
  BannerPlaceholder m_banner;
  bool m_reportsAdFailures = false;
  PhoneFilm m_film;  // that is being made
  PhonePage m_page;
  bool m_isCovered = false;
  std::string m_pickedImage;
  std::shared_ptr<CloudAccount> m_account;
  std::set<std::string> m_listened;  // documents of which the game wants to hear
  double m_nextLook = 0;
  bool m_savesWithoutFocus = true;
  int m_returns = 0;  // to the game
};

}  // namespace vessa
