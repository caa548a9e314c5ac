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

struct ComponentClass {
  std::string_view name;
  const std::type_info& type;
  std::span<const Field> fields;
  std::unique_ptr<Component> (*make)();  // null for classes that only others derive from
  mutable int kinds = -1;                // see ComponentKinds.h
};
template <class T>
const ComponentClass& ClassOf();

// What an object of a scene can do. Everything that a component starts here ends with it.
class Component : public Tracked, public Counted<Component> {
public:
  SceneObject& GetObject() const { return *m_object; }
  bool HasObject() const { return m_object != nullptr; }  // from the moment it is added to one
  void SetEnabled(bool enabled);
  bool IsEnabled() const { return m_enabled; }
  bool IsActive() const;  // enabled, with an active object

  // The first activation; the fields of a template are filled by then.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnFirstFrame() {}
  // Overrides don't call these two: the base's own tells the engine that nobody needs them.
  virtual void OnFrame() { m_needsFrame = false; }
  virtual void OnLateFrame() { m_needsLateFrame = false; }
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  using Reflected = Component;  // the last of its classes that has REFLECT_FIELDS
  static constexpr std::string_view className = "Component";
  static std::span<const Field> Fields() { return {}; }
  const ComponentClass& GetClass() const { return *m_class; }  // from the moment it is added to an object

  void EndShowing() { m_showing = nullptr; }  // see SubscribeWhileShown

protected:
  template <class T, class... Args, class... Params>
  void Subscribe(Event<Args...>& event, void (T::*method)(Params...))
  {
    event.Subscribe(static_cast<T*>(this), method);
  }
  // Until the object is deactivated; windows and what listens to them end it when they begin to hide.
  template <class T, class... Args, class... Params>
  void SubscribeWhileShown(Event<Args...>& event, void (T::*method)(Params...))
  {
    if (!m_showing)
      m_showing = std::make_unique<Tracked>();
    event.SubscribeWhile(*m_showing, static_cast<T*>(this), method);
  }
  // Also ends when the object is deactivated.
  Routine Run(Routine routine);
  void After(float seconds, std::function<void()> function);
  void NextFrame(std::function<void()> function);
  // An empty sequence that ends with this component.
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
  std::unique_ptr<Tracked> m_activity;  // owns the routines; gone when the object is deactivated
  bool m_enabled = true;
  bool m_created = false;
  bool m_active = false;  // as its hooks have heard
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
