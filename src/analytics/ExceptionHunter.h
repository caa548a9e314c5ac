#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "analytics/ExceptionInfo.h"
#include "engine/base/Log.h"
#include "framework/SceneSingleton.h"

namespace vessa::GameException {

// Sends logged errors to the analytics server. Errors are collected for 5.5 seconds, then sent half a second
// apart. Errors with the same stack trace, or the same text if they have none, are sent once, with their
// count. Errors that sending itself logs are ignored.
class ExceptionHunter : public SceneSingleton<ExceptionHunter> {
public:
  // maximum number of different errors that are collected before they are sent; further ones are dropped
  static constexpr std::size_t maxKinds = 200;
  // maximum length of an error text in bytes; the rest is cut off
  static constexpr std::size_t maxLength = 8192;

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

  std::vector<ExceptionSendInfo> m_found;                 // errors collected since the last sending
  std::unordered_map<std::string, std::size_t> m_places;  // indices in m_found, by stack trace
  bool m_isSending = false;
};

}  // namespace vessa::GameException
