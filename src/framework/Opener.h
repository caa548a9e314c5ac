#pragma once

#include <source_location>

#include "engine/base/PerRun.h"
#include "framework/Engine.h"

namespace vessa {

// Ends the program at its start because two modules register the same thing. The message names both places.
[[noreturn]] void StopAtSecondOwner(const char* what, const std::source_location& first,
                                    const std::source_location& second);

// A function that a higher folder provides and lower folders can call. The Module.cpp of the higher folder
// sets it with Fill(). Until then a call runs the fallback given to the constructor, or returns false, null,
// 0 or nothing.
template <class Signature>
class Opener;

template <class Result, class... Args>
class Opener<Result(Args...)> {
public:
  using Function = Result (*)(Args...);

  constexpr Opener() = default;
  constexpr explicit Opener(Function whileEmpty) : m_whileEmpty(whileEmpty) {}

  void Fill(Function function, const std::source_location& by = std::source_location::current())
  {
    if (m_function)
      StopAtSecondOwner("the same opener", m_by, by);
    m_function = function;
    m_by = by;
    AtRunEnd([this] { m_function = nullptr; });
  }
  // Replaces the function, for tests.
  void Replace(Function function)
  {
    m_function = nullptr;
    Fill(function);
  }
  bool IsFilled() const { return m_function != nullptr; }

  Result operator()(Args... args) const
  {
    const Function function = m_function ? m_function : m_whileEmpty;
    return function ? function(std::forward<Args>(args)...) : Result();
  }

private:
  Function m_function = nullptr;
  Function m_whileEmpty = nullptr;
  std::source_location m_by;
};

}  // namespace vessa
