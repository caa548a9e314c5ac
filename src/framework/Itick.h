#pragma once

#include <vector>

#include "framework/SceneSingleton.h"

namespace vessa {

class Itick {
public:
  virtual ~Itick() = default;
  virtual void Tick() = 0;
};

// Ticks plain singletons in each frame, the last added first.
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
