#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/pools/ObjectPool.h"

namespace vessa {

// Pools of many templates, below one holder object. A template is an object of the scene, or a file named by
// its path.
class PoolSet : public PoolContext {
public:
  explicit PoolSet(SceneObject& holder) : m_poolsHolder(&holder) {}

  // Makes the pool, and as many copies as the template asks for.
  void PreInitPool(SceneObject& templateObject);
  void PreInitPool(const std::string& path);
  // Null: there is no such template, it can't be pooled, or all of its copies are in use.
  IPoolObject* TakeOut(SceneObject& templateObject);
  IPoolObject* TakeOut(const std::string& path);
  bool PutBack(IPoolObject& object) override;
  void PutBackAll();
  void Clear();

private:
  struct Entry {
    std::string path;                  // empty for a template in the scene
    std::shared_ptr<ObjectPool> pool;  // a call into it survives Clear
  };

  using Pool = std::shared_ptr<ObjectPool>;
  Pool Find(const std::string& path) const;
  Pool Find(const SceneObject& templateObject) const;
  Pool CreateNewPool(const std::string& path);
  Pool CreateNewPool(SceneObject& templateObject, const std::string& path);
  IPoolObject* TakeOut(const Pool& pool);

  Ref<SceneObject> m_poolsHolder;
  Ref<SceneObject> m_templates;  // inactive, so that what lies below it never wakes up
  std::vector<Entry> m_pools;
};

}  // namespace vessa
