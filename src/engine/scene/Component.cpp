/*
 * Turns changes of a component's enabled state and its object's activity into calls of its hooks.
 * Settle() compares the present state with the one last reported in m_active and calls what is
 * due; the frame functions serve only components reported as active. Hooks go through Call(), so a
 * standard exception in one doesn't stop its caller.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/Scenes.h"

namespace engine {

bool Component::IsActive() const
{
  return m_enabled && m_object && m_object->IsActiveInTree();
}

void Component::SetEnabled(bool enabled)
{
  // A real change makes DrawnScene list the scene again, since its list leaves out disabled
  // components.
  if (std::exchange(m_enabled, enabled) != enabled)
    ++SceneObject::s_treeVersion;
  if (m_object)
    Settle();
}

Routine Component::Run(Routine routine)
{
  if (!m_object->IsActiveInTree()) {
    Log::Error("No routine can run on '" + m_object->name + "', which is not active");
    return {};
  }
  if (!m_activity)
    m_activity = std::make_unique<Tracked>();
  return routine.Start(m_activity.get());
}

static Routine CallLater(double seconds, std::function<void()> function)
{
  co_yield Seconds{seconds};
  function();
}

void Component::After(float seconds, std::function<void()> function)
{
  CallLater(seconds, std::move(function)).Start(this);
}

void Component::NextFrame(std::function<void()> function)
{
  After(0, std::move(function));
}

Sequence Component::Tween()
{
  return Sequence(this);
}

Sequence Component::Tween(float from, float to, float seconds, std::function<void(float)> set)
{
  return Tween().Append(NumberTo(from, to, seconds, std::move(set)));
}

// Calls a hook such as OnFrame(). An exception is logged and ends only this hook.
void Component::Call(const char* name, void (Component::*hook)())
{
  try {
    (this->*hook)();
  } catch (const std::exception& error) {
    Log::Error("'" + m_object->name + "' has failed in " + std::string(GetClass().name) + "::" + name + ": " +
               error.what());
  }
}

// Calls OnCreated(), OnEnabled() or OnDisabled() if the component's state has changed. These functions may
// change the state again.
void Component::Settle()
{
  const bool objectIsActive = m_object->IsActiveInTree();
  if (!objectIsActive)
    m_activity = nullptr;
  if (objectIsActive && !m_created) {
    // Set before the hook, which may call SetEnabled() and so enter Settle() again; otherwise
    // OnCreated() would run twice.
    m_created = true;
    Call("OnCreated", &Component::OnCreated);
  }
  const bool active = m_created && IsActive();
  if (active == m_active)
    return;
  // Also set before the hooks: if OnEnabled() disables the component, the inner Settle() sees the
  // difference and calls OnDisabled().
  m_active = active;
  if (active) {
    Scenes::Step(*m_object);
    Call("OnEnabled", &Component::OnEnabled);
  } else {
    EndShowing();
    Call("OnDisabled", &Component::OnDisabled);
  }
}

void Component::End()
{
  // OnDestroyed() is called only if OnCreated() was, and not a second time if End() is repeated.
  if (std::exchange(m_created, false))
    Call("OnDestroyed", &Component::OnDestroyed);
  EndLife();
}

void Component::RunFrame()
{
  // An inactive component keeps its first frame for later. The next condition tests m_active
  // again, since OnFirstFrame() may disable the component.
  if (m_active && !std::exchange(m_started, true))
    Call("OnFirstFrame", &Component::OnFirstFrame);
  if (m_active && m_needsFrame)
    Call("OnFrame", &Component::OnFrame);
}

void Component::RunLateFrame()
{
  if (m_active && m_needsLateFrame)
    Call("OnLateFrame", &Component::OnLateFrame);
}

}  // namespace engine
