#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"
#include "phone/PhonePage.h"
#include "phone/TextStore.h"
#include "sdk/NativeSide.h"

namespace vessa {

enum class PhoneAnswer : std::int32_t {
  Finished,
  Failed,
  Cancelled,
  Never,
  Unshown  // only for ads: the ad couldn't be displayed
};

// Replaces the phone on desktops. Shared pictures go into folders, ads are simulated, and analytics reports
// go into a file. Its messages to the game arrive in a later frame. Tests can choose the results:
//
//   LocalPhone::Current()->SetAnswer("ShowRewardVideo", PhoneAnswer::Failed, 26);
//   LocalPhone::Current()->SetValue("hasVibrator", true);
class LocalPhone : public NativeSide, public Tracked {
public:
  LocalPhone();
  ~LocalPhone() override;
  static LocalPhone* Current() { return s_current; }  // null before the game's first call to the phone

  // Fails if the method is unknown or refused, or if the number or types of the arguments are wrong.
  Result<NativeValue> Call(const std::string& method, const NativeArguments& arguments) override;

  // Sets how requests of this method end, and after how many seconds.
  void SetAnswer(const std::string& method, PhoneAnswer answer, float seconds = 0);
  // Sets a fixed return value for a method.
  void SetValue(const std::string& method, NativeValue value);
  // makes all further calls of the method fail
  void Refuse(const std::string& method) { m_refused.insert(method); }
  void SetPickedImage(const std::string& path) { m_pickedImage = path; }
  // Sends a message to the game, as a phone does.
  void Send(const std::string& message, const std::string& text = {});

  struct NativeCall {
    std::string method;
    NativeArguments arguments;
  };
  void RecordCalls() { m_isRecording = true; }
  std::vector<NativeCall> TakeCalls();

  using Method = std::function<NativeValue(const NativeArguments& arguments)>;
  // Adds a method to the phone. The signature contains a letter for the type of each argument, such as
  // "GetString(tt)". The letters are b (bool), i (int), l (long), d (double), t (text) and r (raw bytes).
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
  // keeps the object as long as the phone exists
  void Keep(std::shared_ptr<void> part) { m_parts.push_back(std::move(part)); }
  const std::string& GetFolder() const { return m_folder; }
  TextStore& Texts() { return *m_texts; }  // values that the game and the phone store by key

  // How a request ends, and after how many seconds.
  struct Plan {
    PhoneAnswer answer = PhoneAnswer::Finished;
    float seconds = 0;
  };
  Plan GetPlan(const std::string& method, Plan usual) const;
  bool HasPlan(const std::string& method) const { return m_plans.contains(method); }
  const std::string& GetPickedImage() const { return m_pickedImage; }
  // Called when the request ends, but not for PhoneAnswer::Never.
  using End = std::function<void(PhoneAnswer)>;
  // Work() simulates a task in the background, ShowScreen() a page that covers and pauses the game. "usual"
  // is the result unless SetAnswer() has set another one. While a page is open, further pages fail.
  void Work(const std::string& method, Plan usual, End onEnd);
  void ShowScreen(const std::string& method, const std::string& page, Plan usual, End onEnd);
  void After(float seconds, std::function<void()> action);

private:
  struct Later {
    double time;
    std::function<void()> action;
  };
  void EndScreen(PhoneAnswer answer);

  void Subscribe();
  void OnNothingOpens(const std::string& address);
  void OnDeviceFrame();
  void OnPause(bool paused);
  void OnFocus(bool focused);
  void OnBackKey();
  void OnLowMemory();

  static inline LocalPhone* s_current = nullptr;

  const std::string m_folder;
  // shared, since files may still be written after the phone was destroyed
  const std::shared_ptr<TextStore> m_texts;
  std::unordered_map<std::string, Method> m_methods;

  std::mutex m_mutex;  // protects the next three members
  std::map<std::string, NativeValue> m_values;
  std::vector<NativeCall> m_calls;
  bool m_isRecording = false;

  std::set<std::string> m_refused;
  std::map<std::string, Plan> m_plans;
  std::string m_pickedImage;
  std::vector<Later> m_later;
  End m_onScreenEnd;  // callback of the page that covers the game or is about to
  PhonePage m_page;
  bool m_isCovered = false;
  bool m_savesWithoutFocus = true;
  int m_returns = 0;  // how often the player has returned to the game
  std::vector<std::shared_ptr<void>> m_parts;
};

}  // namespace vessa
