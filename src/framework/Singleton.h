#pragma once

#include <atomic>
#include <mutex>

#include "engine/app/Application.h"
#include "engine/base/PerRun.h"
#include "framework/Engine.h"

namespace vessa {

// Base class of managers without a scene object. Instance() creates the manager at its first call, on any
// thread. At the end of the run all managers are destroyed, the newest first; from then on Instance() returns
// null until the next run.
//
//   class FAQMgr : public Singleton<FAQMgr> { ... };
template <class T>
class Singleton : public Tracked {
public:
  static T* Instance();
  static T* InstanceNotAutoCreate() { return s_instance.load(std::memory_order_acquire); }

  void Init()
  {
    if (!std::exchange(m_isInit, true))
      OnInit();
  }

protected:
  virtual void OnInit() {}

private:
  static void Destroy()
  {
    s_endedInRun = Application::GetRunNumber();
    delete s_instance.exchange(nullptr);
  }

  static inline std::atomic<T*> s_instance = nullptr;
  // object whose OnInit() is still running; only the thread that creates the object can access it
  static inline T* s_inMaking = nullptr;
  static inline std::recursive_mutex s_mutex;
  static inline std::atomic<int> s_endedInRun = -1;

  bool m_isInit = false;
};

template <class T>
T* Singleton<T>::Instance()
{
  if (T* const instance = InstanceNotAutoCreate())
    return instance;
  const std::lock_guard lock(s_mutex);
  if (s_instance)
    return s_instance;
  if (s_inMaking || s_endedInRun == Application::GetRunNumber())
    return s_inMaking;

  struct Publish {
    ~Publish() { s_instance = std::exchange(s_inMaking, nullptr); }
  };
  s_inMaking = new T;
  const Publish publish;  // publishes the instance even if OnInit() throws
  AtRunEnd(&Destroy);
  s_inMaking->Init();
  return s_inMaking;
}

}  // namespace vessa
