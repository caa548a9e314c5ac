#include "engine/base/WorkQueue.h"

#include "engine/base/Workers.h"

namespace engine {

WorkQueue::WorkQueue(int threads)
{
  for (int i = 0; i < threads; ++i)
    m_threads.emplace_back([this] { WorkOn(); });
}

WorkQueue::~WorkQueue()
{
  {
    const std::lock_guard lock(m_mutex);
    m_closed = true;
  }
  m_changed.notify_all();
  for (std::thread& thread : m_threads)
    thread.join();
}

void WorkQueue::Run(std::function<void()> work)
{
  workers::BeginWork();
  {
    const std::lock_guard lock(m_mutex);
    m_jobs.push_back({workers::NextOrder(), std::move(work)});
  }
  m_changed.notify_one();
}

void WorkQueue::WorkOn()
{
  for (;;) {
    std::unique_lock lock(m_mutex);
    m_changed.wait(lock, [this] { return m_closed || !m_jobs.empty(); });
    if (m_jobs.empty())
      return;
    {
      const Job job = std::move(m_jobs.front());
      m_jobs.pop_front();
      lock.unlock();
      workers::Work(job.order, job.work);
    }
    workers::EndWork();
  }
}

}  // namespace engine
