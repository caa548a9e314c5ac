#include "framework/pools/ObjPool.h"

#include <algorithm>

#include "engine/scene/Scenes.h"
#include "framework/tools/BaseExtension.h"

namespace vessa {

ObjPool::SinglePool* ObjPool::Find(const SceneObject* templateObject)
{
  const auto pool = std::ranges::find_if(
      m_bigPool, [&](const SinglePool& pool) { return pool.templateObject.Get() == templateObject; });
  return pool == m_bigPool.end() ? nullptr : &*pool;
}

// Takes the copy that was released last. If parent isn't null, only copies below this parent count.
Ref<SceneObject> ObjPool::TakeIdle(const SceneObject* templateObject, const SceneObject* parent)
{
  SinglePool* const pool = Find(templateObject);
  if (!pool)
    return {};
  std::erase_if(pool->idle, [](const Ref<SceneObject>& object) { return !object; });
  const auto found = std::find_if(pool->idle.rbegin(), pool->idle.rend(), [&](const auto& object) {
    return !parent || object->GetParent() == parent;
  });
  if (found == pool->idle.rend())
    return {};
  const Ref<SceneObject> object = *found;
  pool->idle.erase(std::next(found).base());
  return object;
}

SceneObject* ObjPool::Get(SceneObject* templateObject, SceneObject* parent)
{
  return Get(templateObject, parent, nullptr);
}

SceneObject* ObjPool::GetBelow(SceneObject* templateObject, SceneObject& parent)
{
  return Get(templateObject, &parent, &parent);
}

SceneObject* ObjPool::Get(SceneObject* templateObject, SceneObject* parent, const SceneObject* idleBelow)
{
  if (!templateObject)
    return nullptr;
  Ref<SceneObject> object = TakeIdle(templateObject, idleBelow);
  if (!object) {
    object = &templateObject->CopyTo(parent ? *parent : Scenes::Current());
    object->GetOrAdd<ObjectPoolItem>().m_template = templateObject;
  }
  ObjectPoolItem& item = object->GetOrAdd<ObjectPoolItem>();
  item.m_isReleased = false;
  item.OnGet();
  return object.Get();
}

SceneObject* ObjPool::GetAndSetParent(SceneObject* templateObject, SceneObject& parent)
{
  SceneObject* const object = Get(templateObject, &parent);
  return object ? &BaseExtension::SetParentIdentity(*object, parent) : nullptr;
}

bool ObjPool::Release(SceneObject* released)
{
  const Ref<SceneObject> object = released;
  ObjectPoolItem* const item = object ? object->Get<ObjectPoolItem>() : nullptr;
  if (!item || !item->m_template || std::exchange(item->m_isReleased, true))
    return false;
  const Ref<SceneObject> templateObject = item->m_template;
  item->OnRelease();
  if (!object)
    return false;
  if (!Find(templateObject.Get())) {
    std::erase_if(m_bigPool, [](const SinglePool& pool) { return !pool.templateObject; });
    m_bigPool.push_back({templateObject, {}});
  }
  Find(templateObject.Get())->idle.push_back(object);
  return true;
}

bool ObjPool::Exist(const SceneObject& templateObject) const
{
  return std::ranges::any_of(
      m_bigPool, [&](const SinglePool& pool) { return pool.templateObject.Get() == &templateObject; });
}

void ObjPool::Clear()
{
  for (const SinglePool& pool : std::exchange(m_bigPool, {})) {
    for (const Ref<SceneObject>& object : pool.idle) {
      if (object)
        object->DestroyNow();
    }
  }
}

void ObjPool::Clear(const SceneObject& templateObject)
{
  if (SinglePool* const pool = Find(&templateObject)) {
    for (const Ref<SceneObject>& object : std::exchange(pool->idle, {})) {
      if (object)
        object->DestroyNow();
    }
  }
}

}  // namespace vessa
