#pragma once

#include <atomic>
#include <ranges>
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
  static auto GetAll()
  {
    return s_all | std::views::transform([](Listed* one) { return static_cast<T*>(one); });
  }

protected:
  Listed() { s_all.push_back(this); }  // it is no T yet
  Listed(const Listed&) = delete;
  ~Listed() { std::erase(s_all, this); }

private:
  inline static std::vector<Listed*> s_all;
};

}  // namespace engine
