#pragma once

#include <functional>
#include <utility>

namespace engine {

// Calls the function at the end of the current run, when the Application is destroyed. The function that was
// added last is called first. Can be called on any thread.
void AtRunEnd(std::function<void()> function);

// State that is created when it is first used in a run, and destroyed at the end of the run. A test program
// has many runs.
template <class T>
class PerRun {
public:
  T* operator->() { return &**this; }
  T& operator*()
  {
    if (!m_state) {
      m_state = new T();  // "()" sets members without a default value to 0
      AtRunEnd([this] { delete std::exchange(m_state, nullptr); });
    }
    return *m_state;
  }
  bool Exists() const { return m_state != nullptr; }

private:
  T* m_state = nullptr;
};

}  // namespace engine
