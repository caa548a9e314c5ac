#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "framework/Engine.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Asks the phone which kinds of ads are ready. Other classes learn of changes through onAdReadyChanged.
class ADStateChecker {
public:
  bool IsReady(UICustomAdType type);
  // Raises onAdReadyChanged if the state has changed, or in any case if "always" is true.
  void Check(UICustomAdType type, bool always = false);

private:
  // Whether each kind of ad was ready in its last onAdReadyChanged. Empty if IsReady() has returned something
  // else since then, so that the next Check() raises the event.
  std::map<UICustomAdType, std::optional<bool>> m_announced;
};

}  // namespace vessa
