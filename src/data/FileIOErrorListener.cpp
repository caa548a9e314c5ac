#include "data/FileIOErrorListener.h"

#include "engine/files/Files.h"
#include "framework/MainLoop.h"
#include "framework/tasks/RoutineRunner.h"
#include "sdk/SDKManager.h"

namespace vessa {

void FileIOErrorListener::OnInit()
{
  Files::ChangeHooks([this](Files::Hooks& hooks) {
    hooks.tellRefused = [this, owner = Ref<const Tracked>(this)](bool isFull) {
      MainLoop::DispatchMainQueue(owner, [this, isFull] { OnRefused(isFull); });
    };
    hooks.writeOtherwise = [](const std::string& path, const std::string& bytes) {
      SDKManager* const phone = SDKManager::Instance();
      return phone && phone->WriteFileByNative(path, bytes);
    };
  });
  Application::onDeviceFrame.Subscribe(this, &FileIOErrorListener::OnDeviceFrame);
  Application::onFocus.Subscribe(this, &FileIOErrorListener::OnFocus);
}

// Called even while the window is hidden.
void FileIOErrorListener::OnDeviceFrame()
{
  constexpr double pause = 30;
  if (Clock::RealTime() >= m_lastTry + pause)
    TryAgain();
}

void FileIOErrorListener::OnFocus(bool isFocused)
{
  if (isFocused)
    TryAgain();
}

void FileIOErrorListener::TryAgain()
{
  m_lastTry = Clock::RealTime();
  Files::TryAgain();
}

void FileIOErrorListener::OnRefused(bool isFull)
{
  const double now = Clock::GameTime();
  const double pause = m_lastTriggerDiskFullTime + m_cdDuration - now;
  if (pause >= 0) {
    // The first message is delayed instead of dropped, because the error may not be reported again.
    if (m_lastTriggerDiskFullTime < 0)
      RoutineRunner::DelayDoAction(this, float(pause) + 0.1f, [this, isFull] {
        if (Files::HasRefusedWork())
          OnRefused(isFull);
      });
    return;
  }
  m_isFull = isFull;
  m_lastTriggerDiskFullTime = now;
  m_cdDuration += 60;
  RoutineRunner::DelayDoActionNextFrame(this, [this] { onShowDiskFullTip.Raise(); });
}

}  // namespace vessa
