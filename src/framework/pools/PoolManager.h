#pragma once

#include "framework/SceneSingleton.h"
#include "framework/pools/PoolSet.h"

namespace vessa {

// Pools of effects that are kept when the scene changes. Each pool is named by the path of its template.
// Windows use their own PoolSet for their small elements.
class PoolManager : public SceneSingleton<PoolManager> {
public:
  void PreInitPool(const std::string& path) { m_pools->PreInitPool(path); }
  // Returns null if there is no such template, the template has no IPoolObject, or all copies are in use.
  IPoolObject* TakeOut(const std::string& path) { return m_pools->TakeOut(path); }
  bool PutBack(IPoolObject& object) { return m_pools->PutBack(object); }

private:
  void OnInit() override { m_pools = std::make_unique<PoolSet>(GetObject()); }

  std::unique_ptr<PoolSet> m_pools;

  REFLECT_FIELDS(PoolManager)
};

}  // namespace vessa
