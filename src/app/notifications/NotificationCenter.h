#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/notifications/PushManager.h"

// Schedules notifications that remind the player to return, at the hours that the server sets.
namespace vessa::NotificationCenter {

void Init();

// Parses a schedule such as "|20,Title,Text|12,Title,Text,20,Title,Text". Each part between "|" stands for a
// day, beginning with today. It contains triples of an hour and the keys of two translated texts.
std::vector<NotifInfo> Parse(std::string_view config);

}  // namespace vessa::NotificationCenter
