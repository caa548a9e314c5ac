#include "activities/common/ActivityKinds.h"

#include "activities/common/CommonActivityDataProxy.h"

namespace vessa {

void ActivityKinds::Add(ActivityKind) {}

ActivityMemoryData* ActivityKinds::Find(CommonActivityType)
{
  return nullptr;
}

ActivityMemoryData* ActivityKinds::Find(bool (*)(const ActivityMemoryData& data))
{
  return nullptr;
}

int ActivityKinds::GetBadge(CommonActivityType type)
{
  const ActivityMemoryData* const data = Find(type);
  return data ? data->GetBadge() : 0;
}

const ActivityKind* ActivityKinds::GetKind(CommonActivityType)
{
  return nullptr;
}

const ActivityKind* ActivityKinds::GetKindOfWindow(std::string_view)
{
  return nullptr;
}

void ActivityKinds::Open(CommonActivityType) {}

bool DataHelper_Activity::IsActivityOpen(int activityId)
{
  const auto runs = [&](CommonActivityType type) {
    const ActivityMemoryData* const data = ActivityKinds::Find(type);
    return data && data->id == activityId;
  };
  return runs(CommonActivityType::dig) || runs(CommonActivityType::egg);
}

}  // namespace vessa
