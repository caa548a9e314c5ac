#include <gtest/gtest.h>
#include <malloc.h>

#include <filesystem>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Thread.h"
#include "engine/scene/Templates.h"
#include "framework/GameEvents.h"
#include "framework/MainLoop.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "framework/pools/PoolEffect.h"
#include "framework/pools/PoolManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ExpiredList.h"

using namespace vessa;

namespace vessa {
void RegisterFramework();
}

namespace {

// A manager that starts a thread every second. The thread posts a call to the main thread.
class Miller : public Singleton<Miller> {
public:
  Miller()
  {
    GameResponse::Common::onSecondTick.Subscribe(this, &Miller::OnSecond);
    eventOf<AppEventType::Tick_HalfSecond>.Subscribe(this, &Miller::OnHalfSecond);
  }
  void OnSecond()
  {
    m_thread.emplace("miller", [this] { MainLoop::DispatchMainQueue(this, [this] { ++answers; }); });
  }
  void OnHalfSecond() { ++halfSeconds; }

  int answers = 0;
  int halfSeconds = 0;

private:
  std::optional<Thread> m_thread;
};

int CountThreads()
{
  const std::filesystem::directory_iterator threads("/proc/self/task");
  return int(std::distance(begin(threads), end(threads)));
}

// Returns whether at most this many threads are left. Waits up to a second, since the system still lists a
// thread for a moment after it has been joined.
bool AreThreadsBackTo(int count)
{
  for (int tries = 0; tries < 1000 && CountThreads() > count; ++tries)
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  return CountThreads() <= count;
}

void PlayOneRun()
{
  Application app;
  RegisterFramework();
  Templates::Register<PoolEffect>();
  Templates::SetText("sparkle", "<object name='sparkle' rect='left 0 9, top 0 9'><PoolEffect/></object>");
  EXPECT_EQ(GameResponse::Common::onSecondTick.CountListeners(), 0);
  EXPECT_EQ(TimeManager::InstanceNotAutoCreate(), nullptr);
  EXPECT_EQ(Miller::InstanceNotAutoCreate(), nullptr);
  EXPECT_FALSE(ExpiredList<int>::Instance()->Contains(1));

  StartUp::Run();
  ExpiredList<int>::Instance()->Add(1, 100);
  PoolManager::Instance()->TakeOut("sparkle");
  SoundManager::Instance()->PlayBGM("test_bgm_01", 1);
  Miller* const miller = Miller::Instance();
  for (int i = 0; i < 23; ++i)
    app.Step(0.1f);
  EXPECT_EQ(miller->answers, 2);
  EXPECT_EQ(miller->halfSeconds, 4);
  EXPECT_EQ(TimeManager::Instance()->OnlineSeconds(), 2);
}

TEST(RepeatedRuns, LeakNoStateThreadsOrMemory)
{
  Log::SetOutput(LogLevel::Error);
  std::thread([] {}).join();  // a sanitizer starts a thread of its own together with the first one
  const int threads = CountThreads();
  std::size_t memory = 0;
  for (int run = 1; run <= 100; ++run) {
    PlayOneRun();
    EXPECT_TRUE(AreThreadsBackTo(threads));
    if (run == 10)
      memory = mallinfo2().uordblks;
  }
  // Threads end at different moments, which can leave a little memory in use.
  EXPECT_LT(mallinfo2().uordblks, memory + 90 * 500);
  Log::SetOutput(LogLevel::Info);
}

}  // namespace
