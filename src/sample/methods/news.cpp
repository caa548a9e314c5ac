#include "sample/SampleMethod.h"

namespace vessa::methods {

std::vector<SampleMethod> news()
{
  return {
      {"getNewsConfig", "GET", "v1"},
      {"flip", "POST", "v1", {"time_zone"}},
  };
}

}  // namespace vessa::methods
