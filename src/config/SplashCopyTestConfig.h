#pragma once

#include <string>

#include "framework/Singleton.h"

namespace vessa {

// Decides which title the splash screen shows: "A", "B" or "C". The splash screen appears before the server
// answers, so a new setting applies from the next start on.
class SplashCopyTestConfig : public Singleton<SplashCopyTestConfig> {
public:
  static std::string GetCachedMode();

protected:
  void OnInit() override;

private:
  void OnRefreshNetGlobalConfig();
};

}  // namespace vessa
