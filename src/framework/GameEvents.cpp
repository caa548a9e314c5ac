#include "framework/GameEvents.h"

namespace vessa {

void CEventManager::SendEvent(int eventType, const std::any& values) const
{
  if (const auto found = m_eventHandlers.find(eventType); found != m_eventHandlers.end())
    found->second.Raise(values);
}

void CEventManager::RemoveAllEvent(int eventType)
{
  if (const auto found = m_eventHandlers.find(eventType); found != m_eventHandlers.end())
    found->second.Clear();
}

CEventManager* CEventManagerCtrl::GetEventManager(EventManagerType channel)
{
  const auto index = std::size_t(channel);
  return index < std::size(m_eventManagers) ? &m_eventManagers[index] : nullptr;
}

}  // namespace vessa
