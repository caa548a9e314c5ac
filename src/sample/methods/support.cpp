#include "sample/SampleMethod.h"

namespace vessa::methods {

std::vector<SampleMethod> support()
{
  return {
      {"faq", "POST", "v1", {"language_key"}},
      {"guideComment", "GET", "v1", {"sdk_version", "version_code"}},
      {"userCampaign", "GET", "v1"},
  };
}

}  // namespace vessa::methods
