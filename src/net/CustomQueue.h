#pragma once

#include <algorithm>
#include <deque>

namespace vessa {

// A queue whose elements can also be searched. Peek, Dequeue, Find and FindAndRemove return a default value
// if there is no such element.
template <class T>
class CustomQueue {
public:
  int Count() const { return int(m_list.size()); }
  T& operator[](int index) { return m_list[index]; }
  const T& operator[](int index) const { return m_list[index]; }

  void Enqueue(T item) { m_list.push_back(std::move(item)); }
  void InsertToFirst(T item) { m_list.push_front(std::move(item)); }
  void Insert(int index, T item) { m_list.insert(m_list.begin() + index, std::move(item)); }

  T Peek() const { return m_list.empty() ? T() : m_list.front(); }
  T Dequeue() { return m_list.empty() ? T() : Take(m_list.begin()); }
  void Clear() { m_list.clear(); }

  template <class Predicate>
  bool Exist(Predicate predicate) const
  {
    return std::ranges::any_of(m_list, predicate);
  }
  template <class Predicate>
  T Find(Predicate predicate) const
  {
    const auto found = std::ranges::find_if(m_list, predicate);
    return found == m_list.end() ? T() : *found;
  }
  template <class Predicate>
  T FindAndRemove(Predicate predicate)
  {
    const auto found = std::ranges::find_if(m_list, predicate);
    return found == m_list.end() ? T() : Take(found);
  }

private:
  T Take(typename std::deque<T>::iterator place)
  {
    T item = std::move(*place);
    m_list.erase(place);
    return item;
  }

  std::deque<T> m_list;
};

}  // namespace vessa
