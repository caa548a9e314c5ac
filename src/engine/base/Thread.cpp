#include "engine/base/Thread.h"

#include <pthread.h>

#include "engine/base/Workers.h"

namespace engine {

Thread::Thread(const std::string& name, std::function<void()> work)
{
  workers::BeginWork();
  m_thread = std::thread([name, work = std::move(work), order = workers::NextOrder()] {
    // Linux refuses names of more than 15 characters
    pthread_setname_np(pthread_self(), name.substr(0, 15).c_str());
    workers::Work(order, work);
    workers::EndWork();
  });
}

void Thread::Join()
{
  if (m_thread.joinable())
    m_thread.join();
}

}  // namespace engine
