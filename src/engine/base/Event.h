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

// Base class for the list of an event's listeners. All these lists are linked, so that CountAll() and
// ClearAll() reach the listeners of every event.
class ListenerList {
public:
  static int CountAll();
  // Removes all listeners at the end of a run, so that the next run starts without them.
  static void ClearAll();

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

// Calls its listeners on the calling thread, in the order of their subscription. If listeners subscribe or
// unsubscribe during Raise(), this takes effect at the next call, but destroyed listeners are skipped at
// once. An exception of a listener skips the remaining listeners and reaches the caller of Raise(). Declare
// events with plain types, as in Event<PaintRoomArgs>. Listeners take all arguments or none.
template <class... Args>
class Event {
public:
  constexpr Event() = default;
  Event(const Event&) = delete;
  Event& operator=(const Event&) = delete;

  template <class T, class Owner, class... Params>
  requires std::is_invocable_v<void (T::*)(Params...), T*> ||
      std::is_invocable_v<void (T::*)(Params...), T*, const Args&...>
  void Subscribe(Owner* owner, void (T::*method)(Params...))
  {
    T* self = owner;
    SubscribeWhile(*self, self, method);
  }
  // Subscribes a listener until "life" is destroyed. "life" must not outlive the listener.
  template <class T, class... Params>
  void SubscribeWhile(Tracked& life, T* listener, void (T::*method)(Params...))
  {
    Change().push_back({&life, listener, std::bit_cast<Method>(method), &Call<T, Params...>});
  }

  // Removes the latest subscription of this method.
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
    // Holds a second reference to the list, so that a listener that subscribes or unsubscribes changes a
    // copy.
    const auto listeners = m_listeners;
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
  // Bytes of a pointer to a member function, whose type only Call() knows.
  using Method = std::array<std::byte, sizeof(void (Tracked::*)())>;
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
    T* const self = static_cast<T*>(listener.self);
    if constexpr (sizeof...(Params) == 0)
      (self->*method)();
    else
      (self->*method)(args...);
  }

  // Returns the list so that the caller can change it. While Raise() uses the current list, this is a copy.
  // Removes destroyed listeners before the list would have to grow.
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
