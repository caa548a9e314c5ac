#include "analytics/AdEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_ShowAd(const std::string&, Action_ShowAd, Object_ShowAd, Scenes_ShowAd, const std::string&) {}

}  // namespace vessa::StatisticsHelper
