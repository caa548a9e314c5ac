#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "framework/Engine.h"

namespace vessa {

// Calls a getter of a manager and returns its result, or a default value (false, 0, empty) while the manager
// doesn't exist: early at the start, and when the program ends.
//
//   return Ask(&NetPictureDataProxy::GetListRevision, classId);
//   return Ask<NetPictureDataProxy>([&](auto& proxy) { return proxy.GetClasses().Find(classId); });
template <class Manager, class Question, class... Args>
auto Ask(Question question, Args&&... args)
{
  Manager* const manager = [] {
    if constexpr (requires { Manager::Get(); })
      return Manager::Get();
    else if constexpr (requires { Manager::InstanceNotAutoCreate(); })
      return Manager::InstanceNotAutoCreate();
    else
      return Manager::Instance();
  }();
  using Answer = std::decay_t<std::invoke_result_t<Question, Manager&, Args...>>;
  return manager ? Answer(std::invoke(question, *manager, std::forward<Args>(args)...)) : Answer();
}

template <class Answer, class Manager, class... Params, class... Args>
auto Ask(Answer (Manager::*question)(Params...) const, Args&&... args)
{
  return Ask<Manager>(question, std::forward<Args>(args)...);
}
template <class Answer, class Manager, class... Params, class... Args>
auto Ask(Answer (Manager::*question)(Params...), Args&&... args)
{
  return Ask<Manager>(question, std::forward<Args>(args)...);
}

}  // namespace vessa
