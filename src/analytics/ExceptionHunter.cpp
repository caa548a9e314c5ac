#include "analytics/ExceptionHunter.h"

#include "engine/base/Codec.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

namespace vessa::GameException {

void ExceptionHunter::OnInit()
{
  Subscribe(Log::onLine, &ExceptionHunter::OnLine);
  Run(Send());
}

void ExceptionHunter::OnLine(const LogLevel& level, const std::string& text)
{
  if (level != LogLevel::Error || text.empty() || m_isSending)
    return;
  ExceptionInfo info = ParseException(LogType::Error, text.substr(0, maxLength), "");
  if (info.stack.empty())
    info.stack = "abstract stack: " + info.reason;
  if (const auto place = m_places.find(info.stack); place != m_places.end()) {
    ++m_found[place->second].exceptionCount;
  } else if (m_found.size() < maxKinds) {
    m_places.emplace(info.stack, m_found.size());
    m_found.push_back({std::move(info), 1});
  }
}

Routine ExceptionHunter::Send()
{
  while (true) {
    co_yield Seconds{5.5};
    m_places.clear();
    const std::vector<ExceptionSendInfo> found = std::exchange(m_found, {});
    for (const ExceptionSendInfo& info : found) {
      SendOne(info);
      co_yield Seconds{0.5};
    }
  }
}

void ExceptionHunter::SendOne(const ExceptionSendInfo& info)
{
  SDKManager* const sdk = SDKManager::Instance();
  if (!sdk)
    return;
  const auto& [name, reason, stack] = info.exceptionInfo;
  const std::string version = sdk->GetAppVersion();
  m_isSending = true;
  Log::Guard("Can't send an error report", [&] {
    sdk->SendErrorExceptionEvent("act_error", JsonValue::Object{{"e_object", Md5::Hex(Md5::Digest(stack))},
                                                                {"e_action", name},
                                                                {"e_source", reason},
                                                                {"e_scenes", stack},
                                                                {"e_type", GameUtil::GetPlatformForServer()},
                                                                {"e_status", version},
                                                                {"e_number", TransVersionToInt(version)},
                                                                {"e_count", info.exceptionCount}});
  });
  m_isSending = false;
}

}  // namespace vessa::GameException
