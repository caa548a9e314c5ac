#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;

// Settings that the server has sent in this run, by key. Answers of the same day are merged; the first answer
// of a new day replaces all settings.
class ServerConfig : public Singleton<ServerConfig> {
public:
  bool isReceivedConfig() const { return m_isReceivedConfig; }
  std::optional<std::string> GetConfig(const std::string& key) const;

protected:
  void OnInit() override;

private:
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);

  std::map<std::string, std::string> m_configDic;
  DateTime m_day;  // day on which the settings were received
  bool m_isReceivedConfig = false;
};

}  // namespace vessa
