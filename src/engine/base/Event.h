#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstddef>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

// The listeners of one event. All lists of the program know one another, so that tests find subscriptions
// that never end.
class ListenerList {
public:
  static int CountAll();
  static void ClearAll();  // at the end of a run, so that static events begin the next one empty

protected:
  ListenerList();
  ListenerList(const ListenerList&) : ListenerList() {}
  virtual ~ListenerList();
  virtual int CountLiving() const = 0;
  virtual void Clear() = 0;

private:
  ListenerList* m_previous = nullptr;
  ListenerList* m_next = nullptr;
};

// Calls its listeners in the order of their subscription, on the calling thread. Changes during a raise count
// from the next raise on; listeners that have died are skipped at once. An exception ends the raise and
// reaches the raiser. An event of records is declared with the plain type, Event<PaintRoomArgs>; its
// listeners take a const reference.
template <class... Args>
class Event {
public:
  constexpr Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;

  template <class T, class Owner, class... Params>
  requires std::is_invocable_v<void (T::*)(Params...), T*, const Args&...>
  void Subscribe(Owner* owner, void (T::*method)(Params...))
  {
    T* self = owner;
    SubscribeWhile(*self, self, method);
  }
  // As long as something lives that doesn't outlive the listener.
  template <class T, class... Params>
  void SubscribeWhile(Tracked& life, T* listener, void (T::*method)(Params...))
  {
    Change().push_back({&life, listener, std::bit_cast<Method>(method), &Call<T, Params...>});
  }

  // Ends one subscription, the latest of this method.
  template <class T, class Owner, class... Params>
  void Unsubscribe(Owner* owner, void (T::*method)(Params...))
  {
    T* self = owner;
    auto& listeners = Change();
    const auto last = std::find_if(listeners.rbegin(), listeners.rend(), [&](const Listener& listener) {
      return listener.self == self && listener.method == std::bit_cast<Method>(method);
    });
    if (last != listeners.rend())
      listeners.erase(std::next(last).base());
  }

  void Raise(const Args&... args) const
  {
    const auto listeners = m_listeners;  // keeps this raise's list while listeners change the event
    if (!listeners)
      return;
    for (const Listener& listener : *listeners) {
      if (listener.owner)
        listener.call(listener, args...);
    }
  }

  void Clear() { m_listeners = nullptr; }
  int CountListeners() const { return m_listeners ? m_listeners->CountLiving() : 0; }

private:
  using Method = std::array<std::byte, sizeof(void (Tracked::*)())>;  // only Call knows its type
  struct Listener {
    Ref<Tracked> owner;
    void* self;
    Method method;
    void (*call)(const Listener&, const Args&...);
  };
  struct Listeners : ListenerList, std::vector<Listener> {
    void Clear() override { this->clear(); }
    int CountLiving() const override
    {
      return int(std::ranges::count_if(*this, [](const Listener& listener) { return bool(listener.owner); }));
    }
  };

  template <class T, class... Params>
  static void Call(const Listener& listener, const Args&... args)
  {
    const auto method = std::bit_cast<void (T::*)(Params...)>(listener.method);
    (static_cast<T*>(listener.self)->*method)(args...);
  }

  // The list to change: a copy while a raise still reads the present one. Drops the dead when it would grow.
  Listeners& Change()
  {
    if (!m_listeners)
      m_listeners = std::make_shared<Listeners>();
    else if (m_listeners.use_count() > 1)
      m_listeners = std::make_shared<Listeners>(*m_listeners);
    if (m_listeners->size() == m_listeners->capacity())
      std::erase_if(*m_listeners, [](const Listener& listener) { return !listener.owner; });
    return *m_listeners;
  }

  std::shared_ptr<Listeners> m_listeners;
};

}  // namespace engine
