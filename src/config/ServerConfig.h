#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "framework/Singleton.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;

// The switches as the server sent them in this run, by their keys. Later answers add to the earlier ones of
// their day.
class ServerConfig : public Singleton<ServerConfig> {
public:
  bool isReceivedConfig() const { return m_isReceivedConfig; }
  std::optional<std::string> GetConfig(const std::string& key) const;

protected:
  void OnInit() override;

private:
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);

  std::map<std::string, std::string> m_configDic;
  DateTime m_day;  // on which they came
  bool m_isReceivedConfig = false;
};

}  // namespace vessa
