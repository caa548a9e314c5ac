#pragma once

#include <functional>
#include <utility>

namespace engine {

// Calls the function when the current run of the program ends, in the reverse order of the calls of AtRunEnd.
// Can be called on any thread.
void AtRunEnd(std::function<void()> function);

// State that is created at its first use in a run of the program, and destroyed when that run ends.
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
