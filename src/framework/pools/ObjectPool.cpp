#include "framework/pools/ObjectPool.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

ObjectPool::ObjectPool(SceneObject& templateObject, int increaseCount, SceneObject& idleParent, int maxCount)
    : m_template(&templateObject),
      m_increaseCount(std::max(increaseCount, 0)),
      m_maxCount(std::max(maxCount, 0)),
      m_idleParent(&idleParent)
{
}

void ObjectPool::Alloc(int count)
{
  if (m_maxCount > 0)
    count = std::min(count, m_maxCount - Count());
  for (; count > 0 && m_template && m_idleParent; --count) {
    SceneObject& copy = m_template->CopyTo(*m_idleParent);
    copy.SetActive(false);
    IPoolObject* const object = copy.Get<IPoolObject>();
    if (!object) {
      copy.DestroyNow();
      return Log::Error("'" + copy.name + "' can't be pooled: no component of it is an IPoolObject");
    }
    m_idleStack.push_back(object);
  }
}

IPoolObject* ObjectPool::Pop()
{
  DropDead();
  if (m_idleStack.empty())
    Alloc(m_increaseCount);
  if (m_idleStack.empty())
    return nullptr;
  const Ref<IPoolObject> object = std::move(m_idleStack.back());
  m_idleStack.pop_back();
  m_usingList.push_back(object);
  object->OnSpawn();
  if (object)
    object->AttachedSceneObject().SetActive(true);
  return object.Get();
}

bool ObjectPool::Push(IPoolObject& pushed)
{
  const Ref<IPoolObject> object = &pushed;
  const auto place = std::ranges::find(m_usingList, object);
  // All references to destroyed objects are equal, so without the first check they could match each other.
  if (!object || place == m_usingList.end())
    return false;
  m_usingList.erase(place);
  object->OnUnspawn();
  if (!object || !m_idleParent)
    return true;
  SceneObject& scene = object->AttachedSceneObject();
  scene.SetActive(false);
  if (!object)
    return true;
  scene.SetParent(*m_idleParent);
  scene.SetLocalPosition({});
  scene.SetRotation({});
  if (m_template)
    scene.SetScale(m_template->GetScale());
  m_idleStack.push_back(object);
  return true;
}

void ObjectPool::PushAll(const std::function<void(IPoolObject&)>& onBeforePush)
{
  const auto all = m_usingList;  // copied because the callbacks can change m_usingList
  for (auto object = all.rbegin(); object != all.rend(); ++object) {
    if (*object && onBeforePush)
      onBeforePush(**object);
    if (*object)
      Push(**object);
  }
}

void ObjectPool::Clear(bool deleteHolderObject)
{
  for (auto* list : {&m_idleStack, &m_usingList}) {
    for (const auto& object : std::exchange(*list, {})) {
      if (object)
        object->AttachedSceneObject().DestroyNow();
    }
  }
  if (deleteHolderObject && m_idleParent)
    m_idleParent->DestroyNow();
}

int ObjectPool::Count()
{
  DropDead();
  return int(m_idleStack.size() + m_usingList.size());
}

void ObjectPool::DropDead()
{
  const auto isDead = [](const Ref<IPoolObject>& object) { return !object; };
  std::erase_if(m_idleStack, isDead);
  std::erase_if(m_usingList, isDead);
}

}  // namespace vessa
