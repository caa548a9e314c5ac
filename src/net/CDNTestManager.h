#pragma once

#include <string>
#include <vector>

#include "framework/Singleton.h"

namespace vessa {

// Returns the hosts of the CDN, from which pictures and other files are downloaded. The hosts in the server's
// latest switches are used, also in later runs. If these switches name none, the hosts from the settings are
// used.
class CDNTestManager : public Singleton<CDNTestManager> {
public:
  static std::vector<std::string> GetHosts();  // never empty

protected:
  void OnInit() override;

private:
  void OnRefreshNetGlobalConfig();

  std::vector<std::string> m_hosts;  // empty if the server hasn't named any
};

}  // namespace vessa
