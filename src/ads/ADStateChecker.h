#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "framework/Engine.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// What the phone has ready. It is asked each time; all others hear of changes by onAdReadyChanged.
class ADStateChecker {
public:
  bool IsReady(UICustomAdType type);
  // Tells when it has changed; with "always" in any case.
  void Check(UICustomAdType type, bool always = false);

private:
  // As the last event said. Nothing: somebody has seen another state since, so that the next one is news.
  std::map<UICustomAdType, std::optional<bool>> m_announced;
};

}  // namespace vessa
