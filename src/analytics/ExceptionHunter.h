#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "analytics/ExceptionInfo.h"
#include "engine/base/Log.h"
#include "framework/SceneSingleton.h"

namespace vessa::GameException {

// Reports what is logged as an error. Every few seconds it sends those that have come meanwhile, equal ones
// together, half a second apart. What a report itself logs is not reported.
class ExceptionHunter : public SceneSingleton<ExceptionHunter> {
public:
  static constexpr std::size_t maxKinds = 200;    // of a period; further ones are not kept
  static constexpr std::size_t maxLength = 8192;  // bytes of a text; the rest is cut off

protected:
  void OnInit() override;

private:
  struct ExceptionSendInfo {
    ExceptionInfo exceptionInfo;
    int exceptionCount = 0;
  };
  void OnLine(const LogLevel& level, const std::string& text);
  Routine Send();
  void SendOne(const ExceptionSendInfo& info);

  std::vector<ExceptionSendInfo> m_found;                 // in this period
  std::unordered_map<std::string, std::size_t> m_places;  // by their stacks
  bool m_isSending = false;
};

}  // namespace vessa::GameException
