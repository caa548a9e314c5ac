#pragma once

#include <atomic>
#include <vector>

namespace engine {

// Derived from, it tells how many objects of a kind live now: tests look there for what was left behind.
template <class T>
class Counted {
public:
  static int CountLiving() { return s_living; }

protected:
  Counted() { ++s_living; }
  Counted(const Counted&) : Counted() {}
  Counted& operator=(const Counted&) = default;
  ~Counted() { --s_living; }

private:
  inline static std::atomic<int> s_living = 0;
};

// The same with a list of them, in the order in which they were made. For the main thread.
template <class T>
class Listed {
public:
  static const std::vector<T*>& GetAll() { return s_all; }

protected:
  Listed() { s_all.push_back(static_cast<T*>(this)); }
  Listed(const Listed&) = delete;
  ~Listed() { std::erase(s_all, static_cast<T*>(this)); }

private:
  inline static std::vector<T*> s_all;
};

}  // namespace engine
