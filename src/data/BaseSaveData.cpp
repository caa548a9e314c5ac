#include "data/BaseSaveData.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/TypeName.h"

namespace vessa {

void BaseSaveData::Check()
{
  for (version = std::max(1, version); version < m_targetVersion; ++version) {
    const std::string step =
        Format("{0} update from {1} to {2} ", TypeName(typeid(*this)), version, version + 1);
    if (!DoPatch(version, version + 1))
      return Log::Error(step + "failed");
    Log::Info("<color=#FFFF00>" + step + "success</color>");
  }
}

}  // namespace vessa
