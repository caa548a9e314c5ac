#pragma once

#include <string>
#include <type_traits>

#include "sdk/LocalPhone.h"

// For the sources that say what the phone can do.
namespace vessa {

inline const std::string& Text(const NativeArguments& arguments, std::size_t index)
{
  return std::get<std::string>(arguments[index]);
}

inline std::string Choose(PhoneAnswer answer, const char* finished, const char* failed, const char* cancelled)
{
  return answer == PhoneAnswer::Finished ? finished : answer == PhoneAnswer::Failed ? failed : cancelled;
}

template <class Function>
void LocalPhone::Add(const std::string& signature, Function function)
{
  m_methods[signature] = [function](const NativeArguments& arguments) -> NativeValue {
    if constexpr (std::is_void_v<std::invoke_result_t<Function, const NativeArguments&>>) {
      function(arguments);
      return {};
    } else {
      return function(arguments);
    }
  };
}

}  // namespace vessa
