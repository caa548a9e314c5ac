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

// A queue of functions with its own threads, which start the functions in the order in which Run() was
// called.
class WorkQueue {
public:
  explicit WorkQueue(int threads = 1);
  ~WorkQueue();  // runs all queued functions before it returns
  WorkQueue(const WorkQueue&) = delete;

  void Run(std::function<void()> work);

  // Runs "work" on a thread of the queue, then calls "done" with the result on the main thread. "done" isn't
  // called if the owner is null or destroyed by then, or if "work" throws. Captures of "work" are destroyed
  // on the queue's thread, captures of "done" on the main thread, unless "work" throws.
  template <class Work, class Done>
  void Run(Ref<const Tracked> owner, Work work, Done done)
  {
    // Holds "done" in a shared_ptr: a lambda with const captures is copied instead of moved, and one of the
    // copies would be destroyed on the queue's thread.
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
