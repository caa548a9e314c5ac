#include "framework/Opener.h"

#include <stdexcept>
#include <string>

namespace vessa {

void StopAtSecondOwner(const char* what, const std::source_location& first,
                       const std::source_location& second)
{
  throw std::logic_error(std::string("Two modules register ") + what + ": " + first.function_name() +
                         " and " + second.function_name());
}

}  // namespace vessa
