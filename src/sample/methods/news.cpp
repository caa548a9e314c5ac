#include "sample/SampleMethod.h"

namespace vessa::methods {

std::vector<SampleMethod> news()
{
  return {{"getNewsConfig", "GET", "v1"}};
}

}  // namespace vessa::methods
