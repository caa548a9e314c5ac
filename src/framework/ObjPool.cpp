#include "framework/ObjPool.h"

#include <algorithm>

#include "engine/Scenes.h"
#include "framework/BaseExtension.h"

namespace vessa {

ObjPool::SinglePool* ObjPool::Find(const SceneObject* templateObject)
{
  const auto pool = std::ranges::find_if(
      m_bigPool, [&](const SinglePool& pool) { return pool.templateObject.Get() == templateObject; });
  return pool == m_bigPool.end() ? nullptr : &*pool;
}

SceneObject* ObjPool::Get(SceneObject* templateObject, SceneObject* parent)
{
  if (!templateObject)
    return nullptr;
  Ref<SceneObject> object;
  if (SinglePool* const pool = Find(templateObject)) {
    while (!object && !pool->idle.empty()) {
      object = pool->idle.back();
      pool->idle.pop_back();
    }
  }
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
