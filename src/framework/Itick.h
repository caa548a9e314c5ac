#pragma once

#include <vector>

#include "framework/SceneSingleton.h"

namespace vessa {

// Interface of objects that a TickCtrl calls in each frame.
class Itick {
public:
  virtual ~Itick() = default;
  virtual void Tick() = 0;
};

// Calls Tick() on registered objects in each frame, starting with the one that was added last. Used by
// singletons that are no components.
template <class T>
class TickCtrl : public SceneSingleton<T> {
public:
  void Add(Ref<Itick> item) { m_items.push_back(std::move(item)); }

  void OnFrame() override
  {
    for (std::size_t i = m_items.size(); i-- > 0;) {
      if (Itick* const item = m_items[i].Get())
        item->Tick();
    }
  }

protected:
  void OnInit() override {}

private:
  std::vector<Ref<Itick>> m_items;
};

}  // namespace vessa
