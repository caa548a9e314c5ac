#include "account/CloudFields.h"

#include "account/PlayerDataSyncMerge.h"
#include "engine/base/PerRun.h"

namespace vessa {

static PerRun<std::vector<CloudFields::Field>> fields;

void CloudFields::Add(Field field)
{
  fields->push_back(std::move(field));
}

const std::vector<CloudFields::Field>& CloudFields::GetAll()
{
  return *fields;
}

void CloudFields::Upload(const std::string& name)
{
  if (PlayerDataSyncMerge* const sync = PlayerDataSyncMerge::InstanceNotAutoCreate())
    sync->Upload(name);
}

}  // namespace vessa
