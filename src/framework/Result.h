#pragma once

#include <optional>
#include <string>
#include <utility>

namespace vessa {

// A value, or the reason why it couldn't be made. If both are missing, there was no input.
template <class T>
struct Result : std::optional<T> {
  using std::optional<T>::optional;

  std::string error;

  static Result Failed(std::string reason)
  {
    Result result;
    result.error = std::move(reason);
    return result;
  }
};

}  // namespace vessa
