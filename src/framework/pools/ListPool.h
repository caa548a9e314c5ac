#pragma once

#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "framework/pools/CSObjectPool.h"

namespace vessa {

// An empty collection from a pool. The destructor returns it to the pool, which keeps its memory, so that
// code that runs in each frame allocates nothing:
//
//   const auto rooms = ListPool<Room*>::Pop();
//   rooms->push_back(room);
template <class Collection>
class Pooled {
public:
  Pooled() : m_collection(Pool().Pop()) {}
  Pooled(Pooled&&) = default;
  Pooled& operator=(Pooled&& other)
  {
    std::swap(m_collection, other.m_collection);
    return *this;
  }
  ~Pooled() { Pool().Push(std::move(m_collection)); }

  Collection& operator*() const { return *m_collection; }
  Collection* operator->() const { return m_collection.get(); }

private:
  static CSObjectPool<Collection>& Pool()
  {
    static CSObjectPool<Collection> pool({}, [](Collection& used) { used.clear(); });
    return pool;
  }

  std::unique_ptr<Collection> m_collection;
};

template <class T>
struct ListPool {
  static Pooled<std::vector<T>> Pop() { return {}; }
};

template <class T>
struct HashSetPool {
  static Pooled<std::unordered_set<T>> Pop() { return {}; }
};

template <class Key, class Value>
struct DictionaryPool {
  static Pooled<std::unordered_map<Key, Value>> Pop() { return {}; }
};

template <class T>
using ClassPool_List = ListPool<T>;
template <class Key, class Value>
using ClassPool_Dictionary = DictionaryPool<Key, Value>;

}  // namespace vessa
