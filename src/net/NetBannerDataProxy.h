#pragma once

#include <vector>

#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/NetBannerConfig.h"
#include "net/ServerDataProxy.h"

namespace vessa {

// Keeps the slides of the gallery's banner strip. An answer without usable slides doesn't replace the old
// ones.
class NetBannerDataProxy : public ServerDataProxy {
public:
  NetBannerDataProxy() : ServerDataProxy("NetBannerDataProxy") {}

  static NetBannerDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetBannerDataProxy>(ServerData::Banner);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const std::vector<NetBannerConfig>* GetNetBannerConfigList() const;  // null if there are none

private:
  void OnFinishLoadBannerConfig(const FinishLoadBannerConfigArgs& args);

  std::vector<NetBannerConfig> m_banners;
  DailyQuestion m_question;
};

}  // namespace vessa
