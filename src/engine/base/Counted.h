#pragma once

#include <atomic>
#include <ranges>
#include <vector>

namespace engine {

// Base class that counts the living objects of type T. Tests use the count to find leaked objects.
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

// Base class that lists all living objects of type T in the order of their creation. Only for the main
// thread.
template <class T>
class Listed {
public:
  static auto GetAll()
  {
    return s_all | std::views::transform([](Listed* one) { return static_cast<T*>(one); });
  }

protected:
  // Stores a Listed*, since the T part of the object isn't constructed yet.
  Listed() { s_all.push_back(this); }
  Listed(const Listed&) = delete;
  ~Listed() { std::erase(s_all, this); }

private:
  inline static std::vector<Listed*> s_all;
};

}  // namespace engine
