#include "data/FileIOErrorListener.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "framework/MainLoop.h"
#include "framework/RoutineRunner.h"

namespace vessa {

void FileIOErrorListener::OnInit()
{
  Files::SetDiskFullHook([self = Ref<FileIOErrorListener>(this), owner = Ref<const Tracked>(this)] {
    MainLoop::DispatchMainQueue(owner, [self] { self->OnDiskFull(); });
  });
}

void FileIOErrorListener::OnDiskFull()
{
  const double now = Clock::GameTime();
  if (now - m_lastTriggerDiskFullTime <= m_cdDuration)
    return;
  m_lastTriggerDiskFullTime = now;
  m_cdDuration += 60;
  RoutineRunner::DelayDoActionNextFrame(this, [this] { onShowDiskFullTip.Raise(); });
}

}  // namespace vessa
