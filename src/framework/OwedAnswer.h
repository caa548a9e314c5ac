#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/PostToMain.h"
#include "framework/Engine.h"

namespace vessa {

// A callback that is called exactly once: by Give(), or else with a default value soon after this object is
// destroyed, for example because its window closes. After Forget(), or if the owner is null or destroyed,
// nothing is called.
template <class T>
class OwedAnswer {
public:
  OwedAnswer() = default;
  OwedAnswer(Ref<const Tracked> owner, std::function<void(T)> receive)
      : m_owner(std::move(owner)), m_receive(std::move(receive))
  {
  }
  OwedAnswer(OwedAnswer&& other) noexcept
      : m_owner(std::move(other.m_owner)), m_receive(std::exchange(other.m_receive, nullptr))
  {
  }
  OwedAnswer& operator=(OwedAnswer&& other) noexcept
  {
    Drop();
    m_owner = std::move(other.m_owner);
    m_receive = std::exchange(other.m_receive, nullptr);
    return *this;
  }
  ~OwedAnswer() { Drop(); }

  void Give(T answer)
  {
    if (const auto receive = std::exchange(m_receive, nullptr); receive && m_owner)
      receive(std::move(answer));
  }
  // Drops the callback without calling it, because the answer was given in another way.
  void Forget() { m_receive = nullptr; }
  void Drop()
  {
    if (const auto receive = std::exchange(m_receive, nullptr))
      PostToMain(m_owner, [receive] { receive({}); });
  }

private:
  Ref<const Tracked> m_owner;
  std::function<void(T)> m_receive;
};

// Returns an OwedAnswer as a function that can be copied. The first call gives the answer. If no copy is ever
// called, the default value is given when the last copy is destroyed.
template <class T>
std::function<void(T)> OwedBy(Ref<const Tracked> owner, std::function<void(T)> receive)
{
  const auto answer = std::make_shared<OwedAnswer<T>>(std::move(owner), std::move(receive));
  return [answer](T value) { answer->Give(std::move(value)); };
}

}  // namespace vessa
