#pragma once

#include <string>

#include "framework/Singleton.h"

namespace vessa {

struct RefreshNetGlobalConfigArgs;

// Which title the splash shows, "A", "B" or "C". The splash comes before any answer of the server, so that
// what the server says counts from the next start on.
class SplashCopyTestConfig : public Singleton<SplashCopyTestConfig> {
public:
  static std::string GetCachedMode();

protected:
  void OnInit() override;

private:
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);
};

}  // namespace vessa
