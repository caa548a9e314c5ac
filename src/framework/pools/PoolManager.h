#pragma once

#include "framework/SceneSingleton.h"
#include "framework/pools/PoolSet.h"

namespace vessa {

// The pools that outlive scenes: effects and labels by the paths of their templates. A window's own small
// elements belong in a PoolSet of its own.
class PoolManager : public SceneSingleton<PoolManager> {
public:
  void PreInitPool(const std::string& path) { m_pools->PreInitPool(path); }
  // Null: there is no such template, it can't be pooled, or all of its copies are in use.
  IPoolObject* TakeOut(const std::string& path) { return m_pools->TakeOut(path); }
  bool PutBack(IPoolObject& object) { return m_pools->PutBack(object); }

private:
  void OnInit() override { m_pools = std::make_unique<PoolSet>(GetObject()); }

  std::unique_ptr<PoolSet> m_pools;

  REFLECT_FIELDS(PoolManager)
};

}  // namespace vessa
