#include "net/AskUntilAnswered.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

Routine AskUntilAnswered(std::string name, int wait, AskServer ask)
{
  constexpr int waitForNetwork = 5;
  // Shared, since an answer can arrive after the routine has been stopped.
  const auto result = std::make_shared<NetLoadResponseType>();
  for (;;) {
    *result = NetLoadResponseType::None;
    ask([result](NetLoadResponseType answer) { *result = answer; });
    co_yield Until{[&result] { return *result != NetLoadResponseType::None; }};
    if (*result == NetLoadResponseType::Success || *result == NetLoadResponseType::DataIsEnd)
      co_return;
    if (*result == NetLoadResponseType::Loading) {
      co_yield Seconds{0.2};
      continue;
    }
    const bool hasNoNetwork = *result == NetLoadResponseType::NoNetwork;
    Log::Warning(hasNoNetwork ? Format("{0}请求失败，没有网络，{1}秒后重试", name, waitForNetwork)
                              : Format("{0}请求失败，{1}秒后重试, reason = {2}", name, wait,
                                       ZephTools::GetEnumName(*result)));
    do {
      co_yield Seconds{double(hasNoNetwork ? waitForNetwork : wait)};
    } while (hasNoNetwork && !GameUtil::IsNetworkAvailable());
  }
}

}  // namespace vessa
