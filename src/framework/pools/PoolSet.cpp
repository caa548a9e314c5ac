#include "framework/pools/PoolSet.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Templates.h"

namespace vessa {

static void PreInit(const std::shared_ptr<ObjectPool>& pool)
{
  if (pool)
    pool->Alloc(pool->GetTemplate()->Get<IPoolObject>()->PreInitCountInPool());
}

void PoolSet::PreInitPool(SceneObject& templateObject)
{
  if (!Find(templateObject))
    PreInit(CreateNewPool(templateObject, ""));
}

void PoolSet::PreInitPool(const std::string& path)
{
  if (!Find(path))
    PreInit(CreateNewPool(path));
}

IPoolObject* PoolSet::TakeOut(SceneObject& templateObject)
{
  const Pool pool = Find(templateObject);
  return TakeOut(pool ? pool : CreateNewPool(templateObject, ""));
}

IPoolObject* PoolSet::TakeOut(const std::string& path)
{
  const Pool pool = Find(path);
  return TakeOut(pool ? pool : CreateNewPool(path));
}

IPoolObject* PoolSet::TakeOut(const Pool& pool)
{
  IPoolObject* const object = pool ? pool->Pop() : nullptr;
  if (object)
    object->poolContext = this;
  return object;
}

bool PoolSet::PutBack(IPoolObject& pushed)
{
  const Ref<IPoolObject> object = &pushed;
  for (std::size_t i = 0; i < m_pools.size(); ++i) {
    const Pool pool = m_pools[i].pool;
    if (pool->Push(pushed)) {
      if (object)
        object->poolContext = {};
      return true;
    }
  }
  return false;
}

void PoolSet::PutBackAll()
{
  for (std::size_t i = 0; i < m_pools.size(); ++i) {
    const Pool pool = m_pools[i].pool;
    pool->PushAll([](IPoolObject& object) { object.poolContext = {}; });
  }
}

void PoolSet::Clear()
{
  for (const Entry& entry : std::exchange(m_pools, {}))
    entry.pool->Clear(true);
}

PoolSet::Pool PoolSet::Find(const std::string& path) const
{
  const auto entry = std::ranges::find(m_pools, path, &Entry::path);
  return entry == m_pools.end() || path.empty() ? nullptr : entry->pool;
}

PoolSet::Pool PoolSet::Find(const SceneObject& templateObject) const
{
  const auto entry = std::ranges::find_if(
      m_pools, [&](const Entry& entry) { return entry.pool->GetTemplate() == &templateObject; });
  return entry == m_pools.end() ? nullptr : entry->pool;
}

PoolSet::Pool PoolSet::CreateNewPool(const std::string& path)
{
  if (!m_poolsHolder)
    return nullptr;
  if (!m_templates) {
    m_templates = &m_poolsHolder->AddChild("templates");
    m_templates->SetActive(false);
  }
  SceneObject* const made = Templates::Make(path, *m_templates);
  const Pool pool = made ? CreateNewPool(*made, path) : nullptr;
  if (made && !pool)
    made->DestroyNow();
  return pool;
}

PoolSet::Pool PoolSet::CreateNewPool(SceneObject& templateObject, const std::string& path)
{
  const IPoolObject* const asked = templateObject.Get<IPoolObject>();
  if (!asked || !m_poolsHolder) {
    Log::Error("'" + templateObject.name + "' can't be pooled: no component of it is an IPoolObject");
    return nullptr;
  }
  SceneObject& holder = m_poolsHolder->AddChild("pool_" + templateObject.name);
  m_pools.push_back({path, std::make_shared<ObjectPool>(templateObject, asked->IncreaseCountInPool(), holder,
                                                        asked->MaxCountInPool())});
  return m_pools.back().pool;
}

}  // namespace vessa
