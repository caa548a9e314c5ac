#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/PostToMain.h"

namespace engine {

// Threads that do what they are given, in the order in which it came.
class WorkQueue {
public:
  explicit WorkQueue(int threads = 1);
  ~WorkQueue();  // does first what is still waiting
  WorkQueue(const WorkQueue&) = delete;

  void Run(std::function<void()> work);

  // Hands the result to a function on the main thread, unless its owner is dead by then. What that function
  // holds is given up there too; what the work holds, on the worker.
  template <class Work, class Done>
  void Run(Ref<const Tracked> owner, Work work, Done done)
  {
    // Shared, as a function that holds something constant can't be moved: the worker would keep a copy.
    Run([owner = std::move(owner), work = std::move(work),
         done = std::make_shared<Done>(std::move(done))]() mutable {
      const auto result = std::make_shared<decltype(work())>(work());
      PostToMain(owner, [result, done = std::move(done)] { (*done)(std::move(*result)); });
    });
  }

private:
  struct Job {
    std::uint64_t order;
    std::function<void()> work;
  };
  void WorkOn();

  std::mutex m_mutex;
  std::condition_variable m_changed;
  std::deque<Job> m_jobs;
  bool m_closed = false;
  std::vector<std::thread> m_threads;
};

}  // namespace engine
