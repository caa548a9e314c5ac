#pragma once

#include "engine/app/Application.h"
#include "engine/scene/Scenes.h"
#include "framework/Engine.h"
#include "framework/TypeName.h"

namespace vessa {

// Base class of managers that are called in each frame or run routines. Each has its own scene object.
// Instance() finds the manager in the scene or creates it. Once the manager is destroyed, Instance() returns
// null for the rest of the run, so that no manager is created again while the program ends. Main thread only.
//
//   class TimeManager : public SceneSingleton<TimeManager> { ... };
template <class T>
class SceneSingleton : public Component {
public:
  static T* Instance();
  static T* InstanceNotAutoCreate() { return s_instance.Get(); }

  void Init();

  void OnCreated() final;
  void OnDestroyed() final;

protected:
  virtual void OnInit() = 0;
  virtual void OnSingletonDestroyed() {}
  virtual bool ShouldKeepAcrossSceneLoads() const { return true; }

private:
  static T* FindInScenes();

  static inline Ref<T> s_instance;
  static inline int s_endedInRun = -1;

  bool m_isInit = false;
};

template <class T>
T* SceneSingleton<T>::Instance()
{
  if (T* const instance = s_instance.Get())
    return instance;
  if (s_endedInRun == Application::GetRunNumber())
    return nullptr;
  if (T* const found = FindInScenes()) {
    s_instance = found;
    found->Init();
  } else {
    Scenes::Current().AddChild("[" + TypeName(typeid(T)) + "]").template Add<T>();
  }
  return s_instance.Get();
}

template <class T>
T* SceneSingleton<T>::FindInScenes()
{
  for (T* const found : Scenes::Root().GetAllBelow<T>()) {
    if (found->GetObject().IsActiveInTree())
      return found;
  }
  return nullptr;
}

template <class T>
void SceneSingleton<T>::Init()
{
  if (std::exchange(m_isInit, true))
    return;
  if (ShouldKeepAcrossSceneLoads() && GetObject().GetParent() != &Scenes::Root())
    GetObject().SetParent(Scenes::Root());
  OnInit();
}

template <class T>
void SceneSingleton<T>::OnCreated()
{
  if (s_instance)
    return;
  s_instance = static_cast<T*>(this);
  Init();
}

template <class T>
void SceneSingleton<T>::OnDestroyed()
{
  s_endedInRun = Application::GetRunNumber();
  s_instance = {};
  OnSingletonDestroyed();
}

}  // namespace vessa
