#pragma once

#include <functional>
#include <memory>
#include <typeinfo>

#include "engine/base/Counted.h"
#include "engine/base/Event.h"
#include "engine/base/Reflect.h"
#include "engine/base/Routine.h"
#include "engine/scene/Sequence.h"

namespace engine {

class Component;
class SceneObject;

// Describes a class of components, so that templates can create one and fill its fields by name.
struct ComponentClass {
  std::string_view name;
  const std::type_info& type;
  std::span<const Field> fields;
  std::unique_ptr<Component> (*make)();  // null for base classes, which templates can't create
  mutable int kinds = -1;                // cached result of KindsOf(); -1: not calculated yet
};
template <class T>
const ComponentClass& ClassOf();

// Base class of everything that a SceneObject can do. The subscriptions, routines and sequences that a
// component starts end when it is destroyed.
class Component : public Tracked, public Counted<Component> {
public:
  SceneObject& GetObject() const { return *m_object; }
  bool HasObject() const { return m_object != nullptr; }  // false until the component is added to an object
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return m_enabled; }
  bool IsActive() const;  // whether the component is enabled and its object active

  // Called once, as soon as the object is active, even if the component is disabled. The fields from a
  // template are already filled.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnFirstFrame() {}
  // Called in each frame while the component is active. Overrides must not call the base version, which ends
  // these calls.
  virtual void OnFrame() { m_needsFrame = false; }
  virtual void OnLateFrame() { m_needsLateFrame = false; }
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  using Reflected = Component;  // the most derived class that has REFLECT_FIELDS
  static constexpr std::string_view className = "Component";
  static std::span<const Field> Fields() { return {}; }
  // Class of the component; valid once it is added to an object.
  const ComponentClass& GetClass() const { return *m_class; }

  void EndShowing() { m_showing = nullptr; }  // ends the subscriptions of SubscribeWhileShown()

protected:
  template <class T, class... Args, class... Params>
  void Subscribe(Event<Args...>& event, void (T::*method)(Params...))
  {
    event.Subscribe(static_cast<T*>(this), method);
  }
  // Subscribes until the component is disabled or its object deactivated. In a BaseWindow or WindowListener,
  // the subscription already ends when the window begins to hide.
  template <class T, class... Args, class... Params>
  void SubscribeWhileShown(Event<Args...>& event, void (T::*method)(Params...))
  {
    if (!m_showing)
      m_showing = std::make_unique<Tracked>();
    event.SubscribeWhile(*m_showing, static_cast<T*>(this), method);
  }
  // Starts a routine, which also ends when the object is deactivated. If the object isn't active, logs an
  // error and starts nothing.
  Routine Run(Routine routine);
  void After(float seconds, std::function<void()> function);
  void NextFrame(std::function<void()> function);
  // Returns an empty sequence, which ends when this component is destroyed.
  Sequence Tween();
  Sequence Tween(float from, float to, float seconds, std::function<void(float)> set);

private:
  friend class SceneObject;
  friend class Scenes;

  void Call(const char* name, void (Component::*hook)());
  void Settle();
  void End();
  void RunFrame();
  void RunLateFrame();
  bool NeedsFrames() const { return m_active && (!m_started || m_needsFrame || m_needsLateFrame); }

  SceneObject* m_object = nullptr;
  const ComponentClass* m_class = nullptr;
  std::unique_ptr<Tracked> m_showing;
  // Owner of the running routines; destroyed when the object is deactivated.
  std::unique_ptr<Tracked> m_activity;
  bool m_enabled = true;
  bool m_created = false;
  bool m_active = false;  // whether OnEnabled() was called after the last OnDisabled()
  bool m_started = false;
  bool m_needsFrame = true;
  bool m_needsLateFrame = true;
};

template <class T>
const ComponentClass& ClassOf()
{
  static const ComponentClass type{T::className, typeid(T), T::Fields(), [] {
                                     if constexpr (!std::is_default_constructible_v<T>)
                                       return nullptr;
                                     else
                                       return []() -> std::unique_ptr<Component> {
                                         return std::make_unique<T>();
                                       };
                                   }()};
  return type;
}

}  // namespace engine
