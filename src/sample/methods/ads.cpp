#include "sample/SampleMethod.h"

namespace vessa::methods {

std::vector<SampleMethod> ads()
{
  return {
      {"adStrategy", "POST", "v1"},
  };
}

}  // namespace vessa::methods
