#pragma once

#include "engine/base/Clock.h"
#include "framework/Singleton.h"

namespace vessa {

// Hears when the disk refuses a file, and asks now and then that the player is told. Keeps trying until it is
// written: as the tip says, or when he comes back from making room.
class FileIOErrorListener : public Singleton<FileIOErrorListener> {
public:
  Event<> onShowDiskFullTip;                    // in the next frame
  bool IsDiskFull() const { return m_isFull; }  // or else it has another fault

protected:
  void OnInit() override;

private:
  void OnRefused(bool isFull);
  void OnDeviceFrame();
  void OnFocus(bool isFocused);
  void TryAgain();

  bool m_isFull = true;
  double m_lastTriggerDiskFullTime = -1;
  double m_cdDuration = 10;  // seconds; grows with each tip
  double m_lastTry = Clock::RealTime();
};

}  // namespace vessa
