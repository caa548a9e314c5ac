#include "framework/ObjectPool.h"

#include <algorithm>

#include "engine/Log.h"

namespace vessa {

ObjectPool::ObjectPool(SceneObject& templateObject, int increaseCount, SceneObject& idleParent, int maxCount)
    : m_Template(&templateObject),
      m_IncreaseCount(std::max(increaseCount, 0)),
      m_MaxCount(std::max(maxCount, 0)),
      m_IdleParent(&idleParent)
{
}

void ObjectPool::Alloc(int count)
{
  if (m_MaxCount > 0)
    count = std::min(count, m_MaxCount - Count());
  for (; count > 0 && m_Template && m_IdleParent; --count) {
    SceneObject& copy = m_Template->CopyTo(*m_IdleParent);
    copy.SetActive(false);
    IPoolObject* const object = copy.Get<IPoolObject>();
    if (!object) {
      copy.DestroyNow();
      return Log::Error("'" + copy.name + "' can't be pooled: no component of it is an IPoolObject");
    }
    m_IdleStack.push_back(object);
  }
}

IPoolObject* ObjectPool::Pop()
{
  DropDead();
  if (m_IdleStack.empty())
    Alloc(m_IncreaseCount);
  if (m_IdleStack.empty())
    return nullptr;
  const Ref<IPoolObject> object = std::move(m_IdleStack.back());
  m_IdleStack.pop_back();
  m_UsingList.push_back(object);
  object->OnSpawn();
  if (object)
    object->AttachedSceneObject().SetActive(true);
  return object.Get();
}

bool ObjectPool::Push(IPoolObject& pushed)
{
  const Ref<IPoolObject> object = &pushed;
  const auto place = std::ranges::find(m_UsingList, object);
  if (!object || place == m_UsingList.end())  // the dead all look alike
    return false;
  m_UsingList.erase(place);
  object->OnUnspawn();
  if (!object || !m_IdleParent)
    return true;
  SceneObject& scene = object->AttachedSceneObject();
  scene.SetActive(false);
  if (!object)
    return true;
  scene.SetParent(*m_IdleParent);
  scene.SetLocalPosition({});
  scene.SetRotation({});
  if (m_Template)
    scene.SetScale(m_Template->GetScale());
  m_IdleStack.push_back(object);
  return true;
}

void ObjectPool::PushAll(const std::function<void(IPoolObject&)>& onBeforePush)
{
  const auto all = m_UsingList;  // the calls can change it
  for (auto object = all.rbegin(); object != all.rend(); ++object) {
    if (*object && onBeforePush)
      onBeforePush(**object);
    if (*object)
      Push(**object);
  }
}

void ObjectPool::Clear(bool deleteHolderObject)
{
  for (auto* list : {&m_IdleStack, &m_UsingList}) {
    for (const auto& object : std::exchange(*list, {})) {
      if (object)
        object->AttachedSceneObject().DestroyNow();
    }
  }
  if (deleteHolderObject && m_IdleParent)
    m_IdleParent->DestroyNow();
}

int ObjectPool::Count()
{
  DropDead();
  return int(m_IdleStack.size() + m_UsingList.size());
}

void ObjectPool::DropDead()
{
  const auto isDead = [](const Ref<IPoolObject>& object) { return !object; };
  std::erase_if(m_IdleStack, isDead);
  std::erase_if(m_UsingList, isDead);
}

}  // namespace vessa
