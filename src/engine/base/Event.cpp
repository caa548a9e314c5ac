#include "engine/base/Event.h"

#include <mutex>

namespace engine {

// Never destroyed, since static events still lock this mutex when the process ends.
static std::mutex& eventMutex = *new std::mutex;
static ListenerList* first = nullptr;

ListenerList::ListenerList()
{
  const std::lock_guard lock(eventMutex);
  m_next = first;
  if (first)
    first->m_previous = this;
  first = this;
}

ListenerList::~ListenerList()
{
  const std::lock_guard lock(eventMutex);
  (m_previous ? m_previous->m_next : first) = m_next;
  if (m_next)
    m_next->m_previous = m_previous;
}

void ListenerList::ClearAll()
{
  const std::lock_guard lock(eventMutex);
  for (ListenerList* list = first; list; list = list->m_next)
    list->Clear();
}

int ListenerList::CountAll()
{
  const std::lock_guard lock(eventMutex);
  int count = 0;
  for (const ListenerList* list = first; list; list = list->m_next)
    count += list->CountLiving();
  return count;
}

}  // namespace engine
