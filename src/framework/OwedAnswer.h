#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/PostToMain.h"
#include "framework/Engine.h"

namespace vessa {

// Somebody waits for an answer. It comes once: by Give, or in the next frame with its default value when this
// one is dropped before, as by a window that closes or is destroyed.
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
  void Forget() { m_receive = nullptr; }  // it was answered in another way
  void Drop()
  {
    if (const auto receive = std::exchange(m_receive, nullptr))
      PostToMain(m_owner, [receive] { receive({}); });
  }

private:
  Ref<const Tracked> m_owner;
  std::function<void(T)> m_receive;
};

// The same as a function that can be copied: the first call answers, and so does the end of the last copy.
template <class T>
std::function<void(T)> OwedBy(Ref<const Tracked> owner, std::function<void(T)> receive)
{
  const auto answer = std::make_shared<OwedAnswer<T>>(std::move(owner), std::move(receive));
  return [answer](T value) { answer->Give(std::move(value)); };
}

}  // namespace vessa
