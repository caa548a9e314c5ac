#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/pools/ObjectPool.h"

namespace vessa {

// Pools of several templates below one holder object. A template is an object in the scene or a template file
// given by its path.
class PoolSet : public PoolContext {
public:
  explicit PoolSet(SceneObject& holder) : m_poolsHolder(&holder) {}

  // Creates the pool with as many copies as the template's PreInitCountInPool().
  void PreInitPool(SceneObject& templateObject);
  void PreInitPool(const std::string& path);
  // Returns null if there is no such template, the template has no IPoolObject, or all copies are in use.
  IPoolObject* TakeOut(SceneObject& templateObject);
  IPoolObject* TakeOut(const std::string& path);
  bool PutBack(IPoolObject& object) override;
  void PutBackAll();
  void Clear();

private:
  struct Entry {
    std::string path;  // path of the template file; empty for a template in the scene
    // shared, so that the pool survives a Clear() that one of its own callbacks calls
    std::shared_ptr<ObjectPool> pool;
  };

  using Pool = std::shared_ptr<ObjectPool>;
  Pool Find(const std::string& path) const;
  Pool Find(const SceneObject& templateObject) const;
  Pool CreateNewPool(const std::string& path);
  Pool CreateNewPool(SceneObject& templateObject, const std::string& path);
  IPoolObject* TakeOut(const Pool& pool);

  Ref<SceneObject> m_poolsHolder;
  // parent of the loaded templates; inactive, so that their components never start
  Ref<SceneObject> m_templates;
  std::vector<Entry> m_pools;
};

}  // namespace vessa
