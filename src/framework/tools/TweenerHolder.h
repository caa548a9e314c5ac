#pragma once

#include <algorithm>
#include <vector>

#include "engine/scene/Sequence.h"
#include "framework/Itick.h"
#include "framework/Singleton.h"

namespace vessa {

class TweenerHolderCtrl : public TickCtrl<TweenerHolderCtrl> {};

// Keeps the running animations of one class T, so that they can be stopped together or one by one.
template <class T>
class TweenerHolder : public Singleton<TweenerHolder<T>>, public Itick {
public:
  int Add(Sequence tween)
  {
    m_items.push_back({m_nextId, std::move(tween)});
    return m_nextId++;
  }
  void KillAnimation(int id)
  {
    const auto found = std::ranges::find(m_items, id, &TweenerItem::id);
    if (found == m_items.end())
      return;
    found->ani.Kill();
    m_items.erase(found);
  }
  void KillAnimations()
  {
    for (TweenerItem& item : std::exchange(m_items, {}))
      item.ani.Kill();
  }

  void Tick() override
  {
    std::erase_if(m_items, [](const TweenerItem& item) { return !item.ani.IsActive(); });
  }

protected:
  void OnInit() override
  {
    if (auto* const ctrl = TweenerHolderCtrl::Instance())
      ctrl->Add(this);
  }

private:
  struct TweenerItem {
    int id;
    Sequence ani;
  };
  std::vector<TweenerItem> m_items;
  int m_nextId = 0;
};

}  // namespace vessa
