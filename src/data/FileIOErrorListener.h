#pragma once

#include "engine/base/Clock.h"
#include "framework/Singleton.h"

namespace vessa {

// Retries files that the disk has refused to write, and asks the user interface now and then to show a
// message. It retries every 30 seconds and whenever the window gets the focus, for example after the player
// has freed disk space.
class FileIOErrorListener : public Singleton<FileIOErrorListener> {
public:
  Event<> onShowDiskFullTip;  // raised when the player should be told that a file can't be written
  // true: the disk is full; false: writing failed for another reason
  bool IsDiskFull() const { return m_isFull; }

protected:
  void OnInit() override;

private:
  void OnRefused(bool isFull);
  void OnDeviceFrame();
  void OnFocus(bool isFocused);
  void TryAgain();

  bool m_isFull = true;
  double m_lastTriggerDiskFullTime = -1;
  double m_cdDuration = 10;  // minimum number of seconds between two messages; grows with each message
  double m_lastTry = Clock::RealTime();
};

}  // namespace vessa
