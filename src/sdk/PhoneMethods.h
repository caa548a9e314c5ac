#pragma once

#include <string>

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

}  // namespace vessa
