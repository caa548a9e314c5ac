#include "activities/common/CommonActivityDataProxy.h"

namespace vessa {

CommonActivityDataProxy* CommonActivityDataProxy::Get()
{
  return DataSets<LocalData>::Get<CommonActivityDataProxy>(LocalData::CommonActivity);
}

void CommonActivityDataProxy::Load()
{
  SetDone();
}

void CommonActivityDataProxy::MergeData(const JsonValue&) {}

}  // namespace vessa
