#include "analytics/ActivityEvents.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper {

void Send_Easter2025_Activity(Action_Easter2025_Activity, Source_Easter2025_Activity, int, const std::string&)
{
}

}  // namespace vessa::StatisticsHelper
