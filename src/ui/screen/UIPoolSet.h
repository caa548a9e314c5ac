#pragma once

#include <memory>

#include "framework/pools/PoolSet.h"

namespace vessa {

// Object pools of one window, for small elements that it shows again and again. They are destroyed with the
// owner.
class UIPoolSet : public PoolSet {
public:
  explicit UIPoolSet(SceneObject& owner) : PoolSet(owner.AddChild("[UIPoolSet]")) {}
};

// Object pools for a part of a window. If m_target is set, its pool is filled at the start.
class UIPoolSetAgent : public Component {
public:
  UIPoolSet& GetPoolSet();
  void OnCreated() override { GetPoolSet(); }

private:
  Maybe<SceneObject> m_target;
  std::unique_ptr<UIPoolSet> m_poolSet;

  REFLECT_FIELDS(UIPoolSetAgent, m_target)
};

inline UIPoolSet& UIPoolSetAgent::GetPoolSet()
{
  if (!m_poolSet) {
    m_poolSet = std::make_unique<UIPoolSet>(GetObject());
    if (m_target)
      m_poolSet->PreInitPool(*m_target);
  }
  return *m_poolSet;
}

}  // namespace vessa
