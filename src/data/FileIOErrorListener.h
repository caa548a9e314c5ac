#pragma once

#include "framework/Singleton.h"

namespace vessa {

// Hears when a file finds no room on the disk, and asks now and then that the player is told.
class FileIOErrorListener : public Singleton<FileIOErrorListener> {
public:
  Event<> onShowDiskFullTip;  // in the next frame

protected:
  void OnInit() override;

private:
  void OnDiskFull();

  double m_lastTriggerDiskFullTime = -1;
  double m_cdDuration = 10;  // seconds; grows with each tip
};

}  // namespace vessa
