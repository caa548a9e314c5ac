#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "sdk/PushManager.h"

// Reminds players to come back, at the hours that the server names. The phone shows the notices.
namespace vessa::NotificationCenter {

void Init();

// Groups for the following days, beginning with today, each with triples of an hour and the keys of two
// texts:
// "|20,Title,Text|12,Title,Text,20,Title,Text".
std::vector<NotifInfo> Parse(std::string_view config);

}  // namespace vessa::NotificationCenter
