/*
 * Stores values together with their expiry time and removes old ones on each tick, so an expired
 * value is still found until the next Tick().
 */
#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"
#include "framework/Itick.h"
#include "framework/Singleton.h"

namespace vessa {

// Not a template, so that lists of different value types register with the same controller.
class ExpiredListCtrl : public TickCtrl<ExpiredListCtrl> {};

// A list whose values are removed automatically after a number of seconds in game time.
template <class T>
class ExpiredList : public Singleton<ExpiredList<T>>, public Itick {
public:
  // Adding an equal value again creates a second entry with its own time; Contains() stays true
  // until both are gone.
  void Add(T item, float seconds) { m_items.push_back({std::move(item), Clock::GameTime() + seconds}); }
  bool Contains(const T& item) const
  {
    return std::ranges::find(m_items, item, &ExpiredItem::item) != m_items.end();
  }

  void Tick() override
  {
    std::erase_if(m_items, [](const ExpiredItem& entry) { return entry.expireTime < Clock::GameTime(); });
  }

protected:
  void OnInit() override
  {
    if (auto* const ctrl = ExpiredListCtrl::Instance())
      ctrl->Add(this);
  }

private:
  struct ExpiredItem {
    T item;
    double expireTime;
  };
  std::vector<ExpiredItem> m_items;
};

}  // namespace vessa
