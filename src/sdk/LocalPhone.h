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
#include "sdk/NativeSide.h"
#include "sdk/PhonePage.h"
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

  // For those who add what it can do. The methods have names with the kinds of their arguments, a letter
  // each, as "GetString(tt)": bool, int, long, double, text, raw bytes.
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
  void Keep(std::shared_ptr<void> part) { m_parts.push_back(std::move(part)); }  // as long as the phone
  const std::string& GetFolder() const { return m_folder; }
  TextStore& Texts() { return *m_texts; }  // the phone's own lie beside those of the game

  struct Plan {
    PhoneAnswer answer = PhoneAnswer::Finished;
    float seconds = 0;
  };
  Plan GetPlan(const std::string& method, Plan usual) const;
  bool HasPlan(const std::string& method) const { return m_plans.contains(method); }
  const std::string& GetPickedImage() const { return m_pickedImage; }
  using End = std::function<void(PhoneAnswer)>;  // not called for Never
  // What takes its time on the phone, and what covers the game meanwhile.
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
  const std::shared_ptr<TextStore> m_texts;  // files are still written when the phone has gone
  std::unordered_map<std::string, Method> m_methods;

  std::mutex m_mutex;  // of the next three
  std::map<std::string, NativeValue> m_values;
  std::vector<NativeCall> m_calls;
  bool m_isRecording = false;

  std::set<std::string> m_refused;
  std::map<std::string, Plan> m_plans;
  std::string m_pickedImage;
  std::vector<Later> m_later;
  End m_onScreenEnd;  // of what covers the game, or is about to
  PhonePage m_page;
  bool m_isCovered = false;
  bool m_savesWithoutFocus = true;
  int m_returns = 0;  // to the game
  std::vector<std::shared_ptr<void>> m_parts;
};

}  // namespace vessa
