#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

struct RefreshNetGlobalConfigArgs;

// The hosts that have the files of the CDN: those that the server has named last, also in an earlier run, or
// else those of the settings.
class CDNTestManager : public Singleton<CDNTestManager> {
public:
  static std::vector<std::string> GetHosts();  // at least one

protected:
  void OnInit() override;

private:
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);

  std::vector<std::string> m_hosts;  // empty: the server has named none
};

}  // namespace vessa
