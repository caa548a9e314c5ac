#pragma once

#include <atomic>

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

}  // namespace engine
