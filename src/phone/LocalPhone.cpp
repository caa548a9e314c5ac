#include "phone/LocalPhone.h"

#include "config/Texts.h"
#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Clock.h"
#include "engine/base/PostToMain.h"
#include "engine/files/Disk.h"
#include "engine/files/Files.h"
#include "phone/PhoneMethods.h"
#include "sdk/SDKManager.h"
#include "ui/windows/MessageBox.h"

namespace vessa {

static std::string MakeFolder()
{
  const std::string folder = Files::DataFolder() + "Phone";
  Disk::MakeFolder(folder, Files::DataFolder());
  return folder + "/";
}

LocalPhone::LocalPhone()
    : m_folder(MakeFolder()), m_texts(std::make_shared<TextStore>(m_folder + "texts.log"))
{
  s_current = this;
  // Writes the texts to the disk before other saved files, so that no file on the disk is newer than the
  // texts. Creates the folder again, since that may have failed at the start on a full disk.
  Files::ChangeHooks([this](Files::Hooks& hooks) {
    hooks.flushFirst = [texts = m_texts, folder = m_folder, data = Files::DataFolder()] {
      const int error = Disk::MakeFolder(Disk::FolderOf(folder), data);
      return error ? error : texts->Flush();
    };
  });
  Add("MarkIsDoFocusSave(b)",
      [this](const NativeArguments& doSave) { m_savesWithoutFocus = std::get<bool>(doSave[0]); });
  AddPhoneFacts(*this);
  AddPhoneReports(*this);
  AddPhoneNotices(*this);
  AddPhoneAds(*this);
  AddPhoneAlbum(*this);
  AddPhoneAccount(*this);
  PostToMain(this, [this] { Subscribe(); });  // delayed, since the constructor can run on any thread
}

LocalPhone::~LocalPhone()
{
  s_current = nullptr;
}

static std::string DescribeKinds(const NativeArguments& arguments)
{
  std::string kinds;
  for (const NativeValue& argument : arguments)
    kinds += "-bildtr"[argument.index()];
  return kinds;
}

Result<NativeValue> LocalPhone::Call(const std::string& method, const NativeArguments& arguments)
{
  const std::string signature = method + "(" + DescribeKinds(arguments) + ")";
  const auto found = m_methods.find(signature);
  if (found == m_methods.end() || m_refused.contains(method))
    return Result<NativeValue>::Failed("there is no method " + signature);
  {
    const std::lock_guard lock(m_mutex);
    if (m_isRecording)
      m_calls.push_back({method, arguments});
    if (const auto chosen = m_values.find(method); chosen != m_values.end())
      return chosen->second;
  }
  return found->second(arguments);
}

void LocalPhone::SetAnswer(const std::string& method, PhoneAnswer answer, float seconds)
{
  m_plans[method] = {answer, seconds};
}

void LocalPhone::SetValue(const std::string& method, NativeValue value)
{
  const std::lock_guard lock(m_mutex);
  m_values[method] = std::move(value);
}

std::vector<LocalPhone::NativeCall> LocalPhone::TakeCalls()
{
  const std::lock_guard lock(m_mutex);
  return std::exchange(m_calls, {});
}

LocalPhone::Plan LocalPhone::GetPlan(const std::string& method, Plan usual) const
{
  const auto chosen = m_plans.find(method);
  return chosen == m_plans.end() ? usual : chosen->second;
}

void LocalPhone::Send(const std::string& message, const std::string& text)
{
  After(0, [message, text] { SDKManager::SendNativeMessage(message, text); });
}

void LocalPhone::After(float seconds, std::function<void()> action)
{
  m_later.push_back({Clock::RealTime() + seconds, std::move(action)});
}

void LocalPhone::Work(const std::string& method, Plan usual, End onEnd)
{
  const Plan plan = GetPlan(method, usual);
  if (plan.answer != PhoneAnswer::Never)
    After(plan.seconds, [plan, onEnd] { onEnd(plan.answer); });
}

// Pauses the game before its next frame. The game continues before it receives the result.
void LocalPhone::ShowScreen(const std::string& method, const std::string& page, Plan usual, End onEnd)
{
  const Plan plan = GetPlan(method, usual);
  if (plan.answer == PhoneAnswer::Never)
    return;
  if (plan.answer == PhoneAnswer::Unshown)
    return After(0, [onEnd] { onEnd(PhoneAnswer::Unshown); });
  if (m_onScreenEnd)
    return After(0, [onEnd] { onEnd(PhoneAnswer::Failed); });  // another screen is already covering the game
  m_onScreenEnd = std::move(onEnd);
  After(0, [this, page, plan] {
    m_isCovered = true;
    m_page.Show(page, plan.seconds);
    Application::Current()->SetPaused(true, Application::PausedBy::Phone);
    After(plan.seconds, [this, plan] { EndScreen(plan.answer); });
  });
}

void LocalPhone::EndScreen(PhoneAnswer answer)
{
  const End onEnd = std::exchange(m_onScreenEnd, {});
  if (!onEnd)
    return;
  m_page.Hide();
  onEnd(answer);
  Application::Current()->SetPaused(false, Application::PausedBy::Phone);
  m_isCovered = false;
}

void LocalPhone::Subscribe()
{
  Application::onDeviceFrame.Subscribe(this, &LocalPhone::OnDeviceFrame);
  Device::onNothingOpens.Subscribe(this, &LocalPhone::OnNothingOpens);
  Application::onPause.Subscribe(this, &LocalPhone::OnPause);
  Application::onFocus.Subscribe(this, &LocalPhone::OnFocus);
  Application::onBackKey.Subscribe(this, &LocalPhone::OnBackKey);
  Application::onLowMemory.Subscribe(this, &LocalPhone::OnLowMemory);
}

// Called if no program can open an address. Shows the address, so that the player can open it himself.
void LocalPhone::OnNothingOpens(const std::string& address)
{
  const bool isFolder = address.starts_with('/');
  const std::string text =
      DataHelper::GetLocalizationText(isFolder ? "You find it here" : "Nothing opens this");
  MessageBox::ShowWith1ButtonOnlyContent(this, text + "\n" + address.substr(0, address.find('?')));
}

void LocalPhone::OnDeviceFrame()
{
  m_page.Step();
  const double now = Clock::RealTime() + 1e-6;  // allows for rounding errors of the frame times
  for (Later& later : std::exchange(m_later, {})) {
    if (later.time <= now)
      later.action();
    else
      m_later.push_back(std::move(later));
  }
}

void LocalPhone::OnPause(bool paused)
{
  if (paused)
    return;
  if (m_isCovered)
    // The game continues although the page is still open, because the program is closing. Has no effect if
    // EndScreen() itself has ended the pause.
    EndScreen(PhoneAnswer::Failed);
  else
    Send("OnCallWhenApplicationFront", std::to_string(++m_returns));
}

void LocalPhone::OnFocus(bool focused)
{
  if (!focused && m_savesWithoutFocus)
    Send("OnApplicationFocusBefore");
}

void LocalPhone::OnBackKey()
{
  Send("OnAndroidBackKey");
}

void LocalPhone::OnLowMemory()
{
  Send("OnApplicationReceiveMemoryWarning");
}

}  // namespace vessa
